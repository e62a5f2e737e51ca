import { isIPv4 } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import { Bonjour } from 'bonjour-service';
import { serviceType } from '../../contract/displayProtocol';
import type { DisplayRecord } from '../../contract/displays';
import { askFacts, openLink } from './link';
import { type Displays, over, realAddress, recordOf } from './reach';

/** How long displays may take to say that they are there, and then to tell of themselves. */
const searchTime = 1200;
const answerTime = 3000;

/** Finds the displays on the network. One that answers nonsense is left out. */
export async function findDisplays({ settings }: Displays, page: AbortSignal): Promise<DisplayRecord[]> {
  const isLoopback = settings.network === 'loopback';
  const network = new Bonjour({
    ...(isLoopback && { interface: '127.0.0.1' }),
    bind: '0.0.0.0',
    loopback: true,
    // The package's own types name other options than it takes.
  } as ConstructorParameters<typeof Bonjour>[0]);
  const found = new Map<string, DisplayRecord>();
  const ending = new AbortController();
  const signal = AbortSignal.any([page, ending.signal]);
  const asked: Promise<void>[] = [];

  const browser = network.find({ type: serviceType }, ({ txt }) => {
    const { address, secure } = (txt ?? {}) as Record<string, unknown>;
    if (typeof address !== 'string' || !isIPv4(address)) return;
    const learn = async () => {
      const link = openLink(realAddress(settings, address), { signal, isSecure: secure === '1' });
      found.set(address, recordOf(await over(link, askFacts), address));
    };
    asked.push(learn().catch(() => {}));
  });

  try {
    // The first question may get lost, as anything on a radio network.
    await wait(searchTime / 2, undefined, { signal });
    browser.update();
    await wait(searchTime / 2, undefined, { signal });
    await Promise.race([Promise.all(asked), wait(answerTime, undefined, { signal })]);
  } finally {
    ending.abort();
    browser.stop();
    network.destroy();
  }
  return [...found.values()].sort((a, b) => a.device_name.localeCompare(b.device_name));
}
