import { nameInUse } from '../../contract/files';
import { newestPlace, sendMedium } from '../gallery/send';
import type { MadeClip } from './encode';

/** The name that was refused last: only that one is replaced, since the user was asked. */
let refused = '';

/**
 * Brings a clip into the gallery. A name that is in use is refused, with that name as the reason; who then says so
 * replaces its video. A name that nobody chose gets a number.
 */
export async function saveClip(
  { film, still, seconds }: MadeClip,
  name: string,
  mayReplace: boolean,
): Promise<void> {
  const wanted = name.trim().replace(/\.mp4$/i, '');
  if (wanted === '') throw new Error('A clip needs a name.');
  const taken = !mayReplace ? 'refuse' : wanted === refused ? 'replace' : undefined;
  const file = new File([film], `${wanted}.mp4`, { type: film.type });
  const facts = {
    kind: 'video',
    width: 1920,
    height: 1080,
    duration: Math.round(seconds * 1000),
    still,
  } as const;
  refused = '';
  await sendMedium(file, facts, newestPlace(), undefined, taken).catch((error: Error) => {
    if (error.message !== nameInUse) throw error;
    refused = wanted;
    throw new Error(name);
  });
}
