import { X509Certificate } from 'node:crypto';
import {
  type ClientRequest,
  Agent as HttpAgent,
  request as httpRequest,
  type IncomingMessage,
} from 'node:http';
import { Agent as HttpsAgent, request as httpsRequest } from 'node:https';
import type { TLSSocket } from 'node:tls';
import {
  DEVICE_CONNECTION_FAIL,
  DEVICE_DISCONNECTION_SUCCESS,
  HANDSHAKE_FAIL,
} from '../../../app/common/model/codes';
import {
  type DisplayFacts,
  type DisplayRefusal,
  displayPort,
  pinHeader,
} from '../../contract/displayProtocol';
import { TaskError } from '../taskTalk';

/** A connection to one display; all requests go over the same one. */
export interface Link {
  address: string;
  agent: HttpAgent | HttpsAgent;
  isSecure: boolean;
  pin: string;
  signal: AbortSignal;
}

/** A display that says nothing for longer is gone. */
const longestSilence = 10_000;

export interface LinkOptions {
  signal: AbortSignal;
  /** A display with a PIN speaks HTTPS. */
  isSecure: boolean;
  pin?: string;
  /** the only certificate that the display may have; without one, any */
  certificate?: string;
}

export function openLink(address: string, { signal, isSecure, pin = '', certificate }: LinkOptions): Link {
  const settings = { keepAlive: true, maxSockets: 1, timeout: longestSilence };
  // Displays sign their certificates themselves and go by no name: a known one is compared as a whole.
  const trust = certificate
    ? { ca: certificate, checkServerIdentity: () => undefined }
    : { rejectUnauthorized: false };
  const agent = isSecure ? new HttpsAgent({ ...settings, ...trust }) : new HttpAgent(settings);
  return { address, agent, isSecure, pin, signal };
}

export function closeLink({ agent }: Link): void {
  agent.destroy();
}

/** Whether an error means that the other end has not the certificate that it must have. */
function isWrongCertificate({ code = '' }: NodeJS.ErrnoException): boolean {
  return /CERT|SELF_SIGNED|UNABLE_TO_VERIFY/.test(code);
}

function explain(error: NodeJS.ErrnoException): TaskError {
  if (error instanceof TaskError) return error;
  if (isWrongCertificate(error)) return new TaskError(HANDSHAKE_FAIL, 'Another display has taken its place.');
  const wasConnected = ['ECONNRESET', 'EPIPE'].includes(error.code ?? '');
  return wasConnected
    ? new TaskError(DEVICE_DISCONNECTION_SUCCESS, 'The display has broken off the connection.')
    : new TaskError(DEVICE_CONNECTION_FAIL, 'The display can’t be reached.');
}

export interface Answer<Body> {
  body: Body;
  /** the display's certificate, when it has one */
  certificate?: string;
}

async function readAnswer<Body>(response: IncomingMessage): Promise<Answer<Body>> {
  const socket = response.socket as TLSSocket;
  const raw = 'getPeerCertificate' in socket ? socket.getPeerCertificate().raw : undefined;
  let text = '';
  for await (const part of response.setEncoding('utf8')) {
    text += part;
    if (text.length > 64 * 1024) throw new TaskError(DEVICE_CONNECTION_FAIL, 'The display talks too much.');
  }
  let body: unknown;
  try {
    body = JSON.parse(text);
  } catch {
    throw new TaskError(DEVICE_CONNECTION_FAIL, 'This isn’t a display.');
  }
  if (response.statusCode === 200)
    return { body: body as Body, ...(raw && { certificate: new X509Certificate(raw).toString() }) };
  const { failure } = (body ?? {}) as Partial<DisplayRefusal>;
  throw new TaskError(
    String(failure ?? DEVICE_CONNECTION_FAIL),
    `The display refuses: ${response.statusCode}.`,
  );
}

/** Sends a request; `send` writes its body. Ends when the display has answered. */
export function ask<Body = null>(
  link: Link,
  method: string,
  path: string,
  length = 0,
  send: (request: ClientRequest) => void | Promise<void> = () => {},
): Promise<Answer<Body>> {
  const { address, agent, isSecure, pin, signal } = link;
  return new Promise<Answer<Body>>((resolve, reject) => {
    const fail = (error: Error) => reject(explain(error));
    const request = (isSecure ? httpsRequest : httpRequest)({
      agent,
      signal,
      host: address,
      port: displayPort,
      method,
      path,
      headers: { 'content-length': length, ...(pin && { [pinHeader]: pin }) },
    });
    request.on('timeout', () => request.destroy(new Error('silence')));
    request.on('error', fail);
    request.on('response', (response) => readAnswer<Body>(response).then(resolve, fail));
    Promise.resolve(send(request)).then(
      () => request.end(),
      (error: Error) => {
        request.destroy();
        fail(error);
      },
    );
  });
}

const isCode = (value: unknown) => typeof value === 'string' && /^0x0[1-7]$/i.test(value);
const isMacAddress = (value: unknown) =>
  typeof value === 'string' && /^[0-9a-f]{2}(:[0-9a-f]{2}){5}$/i.test(value);

/** What a display tells of itself; what makes no sense is an error. */
export async function askFacts(link: Link): Promise<Answer<DisplayFacts>> {
  const answer = await ask<DisplayFacts>(link, 'GET', '/facts');
  const { name, model, macAddress, totalSpace, freeSpace } = answer.body ?? {};
  const isRight =
    typeof name === 'string' &&
    isCode(model) &&
    isMacAddress(macAddress) &&
    totalSpace >= -1 &&
    freeSpace >= -1;
  if (!isRight) throw new TaskError(DEVICE_CONNECTION_FAIL, 'This isn’t a display.');
  return answer;
}
