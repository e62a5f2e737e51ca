import type { FastifyInstance } from 'fastify';
import { failure } from './failures';
import { readPhoto } from './webPages';

const querystring = {
  type: 'object',
  properties: { address: { type: 'string', pattern: '^https?://' } },
  required: ['address'],
};

/** Serves photos of the web as the app's own: pictures of a design leave out what comes from elsewhere. */
export function servePhotos(host: FastifyInstance): void {
  host.get<{ Querystring: { address: string } }>(
    '/phone/photo',
    { schema: { querystring } },
    async ({ headers, query }, reply) => {
      // A page of another site can show pictures from anywhere: it would have the phone ask in its place.
      if ((headers['sec-fetch-site'] ?? 'same-origin') !== 'same-origin')
        throw failure(403, 'The phone answers its own pages only.');
      return reply.type('image/jpeg').send(await readPhoto(query.address));
    },
  );
}
