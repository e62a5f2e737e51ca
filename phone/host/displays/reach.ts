import { isIPv4 } from 'node:net';
import {
  DEVICE_CONNECTION_FAIL,
  HANDSHAKE_FAIL,
  INTERNAL,
  SDCARD,
  USB,
  WRONG_PIN_CODE,
} from '../../../app/common/model/codes';
import type { DisplayFacts } from '../../contract/displayProtocol';
import type { DisplayRecord, DisplayTarget } from '../../contract/displays';
import { type Pins, readPin } from '../pins';
import type { Settings } from '../settings';
import { TaskError } from '../taskTalk';
import { type Certificates, rememberCertificate } from './certificates';
import { type Answer, ask, askFacts, closeLink, type Link, openLink } from './link';

/** What the host needs to speak with displays. */
export interface Displays {
  settings: Settings;
  pins: Pins;
  certificates: Certificates;
}

const storageTypes = { internal: INTERNAL, usb: USB, sdcard: SDCARD };

export function recordOf(facts: DisplayFacts, address: string): DisplayRecord {
  return {
    device_name: facts.name,
    device_ip: address,
    device_type: facts.model,
    connect_status: facts.isLocked ? 2 : 1,
    storage_type: storageTypes[facts.storage] ?? INTERNAL,
    total_space: facts.totalSpace,
    available_space: facts.freeSpace,
    firmware_version: String(facts.firmware ?? ''),
    mac_address: facts.macAddress,
    tls_required: facts.needsPin ? 1 : 0,
  };
}

/** The address that a display is really reached at. On the loopback network nothing leaves the machine. */
export function realAddress({ network, displayAddresses }: Settings, address: string): string {
  const real = displayAddresses.get(address) ?? address;
  const isLocal = isIPv4(real) && real.startsWith('127.');
  if (network === 'loopback' && !isLocal) {
    throw new TaskError(DEVICE_CONNECTION_FAIL, 'The phone’s network doesn’t lead there.');
  }
  return real;
}

/** Does something over a connection that ends with it. */
export async function over<Result>(link: Link, work: (link: Link) => Promise<Result>): Promise<Result> {
  try {
    return await work(link);
  } finally {
    closeLink(link);
  }
}

/** Asks a display at an address for its facts, whichever way it speaks. */
export async function factsAt(address: string, signal: AbortSignal): Promise<Answer<DisplayFacts>> {
  try {
    return await over(openLink(address, { signal, isSecure: false }), askFacts);
  } catch (error) {
    signal.throwIfAborted();
    return over(openLink(address, { signal, isSecure: true }), askFacts).catch(() => {
      throw error;
    });
  }
}

export async function askDisplay(
  { settings }: Displays,
  address: string,
  signal: AbortSignal,
): Promise<DisplayRecord> {
  const { body } = await factsAt(realAddress(settings, address), signal);
  return recordOf(body, address);
}

/**
 * Has a display check a PIN. It goes only to the display that showed its certificate before, and never to another one
 * than the known one; when it was right, the certificate is remembered.
 */
export async function checkPin(
  { settings, certificates }: Displays,
  address: string,
  pin: string,
  signal: AbortSignal,
): Promise<DisplayRecord> {
  const real = realAddress(settings, address);
  const { body: facts, certificate } = await over(openLink(real, { signal, isSecure: true }), askFacts);
  const known = certificates.known.get(facts.macAddress);
  if (!certificate || (known && known !== certificate)) {
    throw new TaskError(HANDSHAKE_FAIL, 'Another display has taken the place of a known one.');
  }
  await over(openLink(real, { signal, isSecure: true, certificate, pin }), (link) =>
    ask(link, 'GET', '/pin'),
  );
  await rememberCertificate(certificates, facts.macAddress, certificate);
  return recordOf(facts, address);
}

/** Opens the connection to a display that the user chose, and makes sure that it is that one. */
export async function reach(
  { settings, pins, certificates }: Displays,
  { address, macAddress, keptPin }: DisplayTarget,
  signal: AbortSignal,
): Promise<{ link: Link; facts: DisplayFacts }> {
  const pin = keptPin ? await readPin(pins, macAddress, keptPin) : '';
  if (pin === undefined) throw new TaskError(WRONG_PIN_CODE, 'The kept PIN can’t be read.');
  const certificate = certificates.known.get(macAddress);
  if (pin && !certificate)
    throw new TaskError(HANDSHAKE_FAIL, 'This display isn’t known by its certificate.');
  const link = openLink(realAddress(settings, address), {
    signal,
    isSecure: pin !== '',
    ...(pin && certificate && { pin, certificate }),
  });
  try {
    const { body: facts } = await askFacts(link);
    if (macAddress && facts.macAddress !== macAddress) {
      throw new TaskError(HANDSHAKE_FAIL, 'Another display has taken its place.');
    }
    return { link, facts };
  } catch (error) {
    closeLink(link);
    throw error;
  }
}
