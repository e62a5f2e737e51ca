import { isIPv4 } from 'node:net';
import {
  DEVICE_CONNECTION_FAIL,
  HANDSHAKE_FAIL,
  INTERNAL,
  SDCARD,
  USB,
  WRONG_PIN_CODE,
} from '../../contract/codes';
import type { DisplayFacts } from '../../contract/displayProtocol';
import type { DisplayRecord, DisplayTarget } from '../../contract/displays';
import { keptPins, type Pins, readPin } from '../pins';
import type { Settings } from '../settings';
import { TaskError } from '../taskTalk';
import { type Certificates, knownCertificates, rememberCertificate } from './certificates';
import { ask, askFacts, closeLink, type Link, type LinkOptions, openLink, type Patience } from './link';

/** What the host needs to speak with displays. */
export interface Displays {
  settings: Settings;
  pins: Pins;
  certificates: Certificates;
  patience?: Patience;
}

const storageTypes = { internal: INTERNAL, usb: USB, sdcard: SDCARD };

export function recordOf(facts: DisplayFacts, address: string): DisplayRecord {
  return {
    device_name: facts.name,
    device_ip: address,
    device_type: facts.model,
    connect_status: facts.isLocked ? 2 : 1,
    storage_type: storageTypes[facts.storage],
    total_space: facts.totalSpace,
    available_space: facts.freeSpace,
    firmware_version: facts.firmware ?? '',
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

interface Meeting {
  link: Link;
  facts: DisplayFacts;
}

/** Opens a connection and has the display tell of itself. One that needn't be secure may be all the same. */
async function meet(address: string, options: LinkOptions): Promise<Meeting> {
  const link = openLink(address, options);
  try {
    return { link, facts: await askFacts(link) };
  } catch (error) {
    const wasSilent = link.signal.aborted;
    closeLink(link);
    if (options.isSecure || wasSilent) throw error;
    return meet(address, { ...options, isSecure: true }).catch(() => {
      throw error;
    });
  }
}

export async function askDisplay(
  { settings, patience }: Displays,
  address: string,
  signal: AbortSignal,
): Promise<DisplayRecord> {
  const { link, facts } = await meet(realAddress(settings, address), { signal, isSecure: false, patience });
  closeLink(link);
  return recordOf(facts, address);
}

/**
 * Has a display check a PIN that the user has just typed, and remembers its certificate when the PIN was right. Whoever
 * answers at the address sees the PIN, as at the first time: nothing else can tell a display that was set up anew from
 * one that only claims to be it. So no kept PIN ever comes this way.
 */
export async function checkPin(
  { settings, certificates, patience }: Displays,
  address: string,
  pin: string,
  signal: AbortSignal,
): Promise<DisplayRecord> {
  const { link, facts } = await meet(realAddress(settings, address), { signal, isSecure: true, patience });
  return over(link, async () => {
    link.pin = pin;
    await ask(link, 'GET', '/pin');
    await rememberCertificate(certificates, facts.macAddress, link.certificate ?? '');
    return recordOf(facts, address);
  });
}

/**
 * Opens the connection to a display that the user chose, and makes sure that it is that one: a display whose certificate
 * is known gets nothing without it, neither files nor its PIN.
 */
export async function reach(
  { settings, pins, certificates, patience }: Displays,
  { address, macAddress, keptPin }: DisplayTarget,
  signal: AbortSignal,
): Promise<Meeting> {
  // In this order: a display's certificate is written before its PIN.
  const forms = await keptPins(pins);
  const known = await knownCertificates(certificates);
  // At its address another display may have taken the PIN since the user's list was made.
  const wanted = [...forms].find(([, form]) => form === keptPin)?.[0] ?? macAddress;
  const certificate = known.get(wanted);
  const meeting = await meet(realAddress(settings, address), {
    signal,
    isSecure: certificate !== undefined,
    certificate,
    patience,
  });
  const { link, facts } = meeting;
  try {
    const own = known.get(facts.macAddress);
    const form = forms.get(facts.macAddress);
    const isProven = own ? own === link.certificate : !form;
    if (!isProven || (wanted && facts.macAddress !== wanted)) {
      throw new TaskError(HANDSHAKE_FAIL, 'Another display has taken its place.');
    }
    if (facts.needsPin) {
      link.pin = (form && (await readPin(pins, facts.macAddress, form))) || '';
      if (!link.pin) throw new TaskError(WRONG_PIN_CODE, 'The display’s PIN isn’t known.');
    }
    return meeting;
  } catch (error) {
    closeLink(link);
    throw error;
  }
}
