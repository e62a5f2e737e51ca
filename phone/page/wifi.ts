import { listenToHost } from './events';
import { callHost } from './host';

let on = true;
const listeners = new Set<(on: boolean) => void>();

function update(state: boolean): void {
  if (state === on) return;
  on = state;
  for (const listener of listeners) listener(on);
}

export function startWifi(state: boolean): void {
  on = state;
  listenToHost((event) => {
    if (event.name === 'wifi') update(event.on);
  });
}

export function isWifiOn(): boolean {
  return on;
}

/** Tells each change, not the present state. */
export function listenToWifi(listener: (on: boolean) => void): void {
  listeners.add(listener);
}

export async function switchWifi(state: boolean): Promise<void> {
  await callHost('setWifi', state);
  update(state);
}
