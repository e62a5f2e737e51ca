import type { ServerResponse } from 'node:http';
import type { FastifyInstance } from 'fastify';
import type { HostEvent } from '../contract/host';

export interface Events {
  wifi: boolean;
  /** the streams to the open pages */
  pages: Set<ServerResponse>;
}

/** A stream that stays silent for longer may be cut on its way. */
const longestSilence = 25_000;

function tell(pages: Iterable<ServerResponse>, event: HostEvent): void {
  for (const page of pages) page.write(`data: ${JSON.stringify(event)}\n\n`);
}

export function setWifi(events: Events, on: boolean): void {
  events.wifi = on;
  tell(events.pages, { name: 'wifi', on });
}

export function serveEvents(host: FastifyInstance, events: Events): void {
  host.get('/phone/events', (_request, reply) => {
    reply.hijack();
    const page = reply.raw;
    page.writeHead(200, {
      ...(reply.getHeaders() as Record<string, string>),
      'content-type': 'text/event-stream',
      'cache-control': 'no-store',
    });
    events.pages.add(page);
    page.on('close', () => events.pages.delete(page));
    // A page that comes back after a break may have missed a change.
    tell([page], { name: 'wifi', on: events.wifi });
  });

  const beat = setInterval(() => {
    for (const page of events.pages) page.write(': still here\n\n');
  }, longestSilence);
  host.addHook('onClose', async () => clearInterval(beat));
}
