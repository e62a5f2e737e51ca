import type { HostEvent } from '../contract/host';

type Listener = (event: HostEvent) => void;

const listeners = new Set<Listener>();

/** Opens the host's event stream; the browser opens it again by itself when it breaks. */
export function openEvents(): void {
  const source = new EventSource('/phone/events');
  source.onmessage = ({ data }) => {
    const event = JSON.parse(data) as HostEvent;
    for (const listener of listeners) listener(event);
  };
}

export function listenToHost(listener: Listener): void {
  listeners.add(listener);
}
