import { fileAddress } from '../../app/common/model/paths';
import type { FilePath } from '../contract/files';
import type { HostAnswer, HostCall, HostCalls, HostFailure, PhoneFacts } from '../contract/host';

async function ask(address: string, request?: RequestInit): Promise<Response> {
  const response = await fetch(address, request).catch(() => {
    throw new Error('The phone doesn’t answer.');
  });
  if (response.ok) return response;
  const failure = (await response.json().catch(() => ({}))) as Partial<HostFailure>;
  throw new Error(failure.error ?? `The phone answered ${response.status}.`);
}

/** Has the host do what the page can't. */
export async function callHost<Call extends HostCall>(
  call: Call,
  ...values: Parameters<HostCalls[Call]>
): Promise<ReturnType<HostCalls[Call]>> {
  const response = await ask(`/phone/call/${call}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(values),
  });
  return ((await response.json()) as HostAnswer<Call>).answer;
}

export async function fetchFacts(): Promise<PhoneFacts> {
  return (await ask('/phone/facts')).json();
}

function addressOf(path: FilePath): string {
  return fileAddress(path.startsWith('/') ? path : `/storage/${path}`);
}

export async function readFile(path: FilePath): Promise<Response> {
  return ask(addressOf(path), { cache: 'no-cache' });
}

export async function writeFile(path: FilePath, content: string | Blob): Promise<void> {
  await ask(addressOf(path), { method: 'PUT', body: content });
}
