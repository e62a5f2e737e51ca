import { failure } from './failures';

const longestWait = 10_000;
/** bytes; a feed is a few pages of text */
const largestFeed = 4 * 2 ** 20;

async function open(address: string): Promise<Response> {
  const signal = AbortSignal.timeout(longestWait);
  const answer = await fetch(address, { signal }).catch(() => {
    throw failure(502, 'The web page can’t be reached.');
  });
  if (!answer.ok) throw failure(502, `The web page answers with the error ${answer.status}.`);
  return answer;
}

/** Its letters may be in any code: the answer's head names it, or the document's first line. */
function decode(bytes: Buffer, contentType: string): string {
  const named =
    /charset="?([\w-]+)/i.exec(contentType) ??
    /^<\?xml[^>]*encoding=["']([\w-]+)/.exec(bytes.toString('latin1', 0, 200));
  try {
    return new TextDecoder(named?.[1]).decode(bytes);
  } catch {
    return bytes.toString();
  }
}

export async function readFeed(address: string): Promise<string> {
  const answer = await open(address);
  const pieces: Uint8Array[] = [];
  let size = 0;
  for await (const piece of answer.body ?? []) {
    pieces.push(piece);
    size += piece.length;
    if (size > largestFeed) throw failure(502, 'The feed is too long.');
  }
  return decode(Buffer.concat(pieces), answer.headers.get('content-type') ?? '');
}

export async function canBeFramed(address: string): Promise<boolean> {
  const { headers, body } = await open(address);
  await body?.cancel();
  const policy = /frame-ancestors([^;,]*)/i.exec(headers.get('content-security-policy') ?? '');
  // Where both are, only the policy counts.
  if (policy) return /(^|\s)(\*|https?:)(\s|$)/.test(policy[1] ?? '');
  return !headers.get('x-frame-options');
}
