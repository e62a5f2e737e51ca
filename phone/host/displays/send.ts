import { createHash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import type { ClientRequest } from 'node:http';
import { FILE_UPLOAD_ERROR } from '../../contract/codes';
import { digestLength } from '../../contract/displayProtocol';
import type { DisplayTarget, UploadLists } from '../../contract/displays';
import type { AppFolders } from '../appFolders';
import type { DataFolder } from '../dataFolder';
import { TaskError } from '../taskTalk';
import { ask, type Link } from './link';
import { type Displays, over, reach } from './reach';
import { findUploadFiles } from './uploadList';

const pieceSize = 512 * 1024;

/** Waits until a request takes more, or is over. */
function drained(request: ClientRequest): Promise<void> {
  return new Promise((resolve) => {
    const goOn = () => {
      request.off('drain', goOn).off('close', goOn);
      resolve();
    };
    if (request.destroyed) resolve();
    else request.on('drain', goOn).on('close', goOn);
  });
}

/** Writes a file, and after it the digest by which the display checks it. */
export async function sendContent(
  request: ClientRequest,
  { place, size }: { place: string; size: number },
  sent: (bytes: number) => void,
): Promise<void> {
  const hash = createHash('sha256');
  let length = 0;
  for await (const piece of createReadStream(place, { highWaterMark: pieceSize }) as AsyncIterable<Buffer>) {
    length += piece.length;
    if (length > size) break;
    hash.update(piece);
    if (!request.write(piece)) await drained(request);
    // A broken connection is told by the request itself.
    if (request.destroyed) return;
    sent(piece.length);
  }
  if (length !== size) throw new TaskError(FILE_UPLOAD_ERROR, 'A file has changed while it was sent.');
  request.write(hash.digest());
}

function sendJson(link: Link, path: string, body: unknown): Promise<unknown> {
  const text = Buffer.from(JSON.stringify(body));
  return ask(link, 'POST', path, text.length, (request) => void request.write(text));
}

/** Sends a display the files of its generation; it plays them once all are there. */
export async function sendFiles(
  displays: Displays,
  data: DataFolder,
  app: AppFolders,
  target: DisplayTarget,
  lists: UploadLists,
  signal: AbortSignal,
  report: (progress: number) => void,
): Promise<void> {
  const { link, facts } = await reach(displays, target, signal);
  await over(link, async () => {
    const files = await findUploadFiles(data, app, lists, facts.model);
    const list = files.map(({ kind, id, name, size }) => ({ kind, id, name, size }));
    await sendJson(link, '/transfer', list);
    const total = files.reduce((sum, { size }) => sum + size, 0) || 1;
    let sent = 0;
    for (const [position, file] of files.entries()) {
      await ask(link, 'PUT', `/transfer/${position}`, file.size + digestLength, (request) =>
        sendContent(request, file, (bytes) => {
          sent += bytes;
          report(Math.floor((sent / total) * 100));
        }),
      );
    }
    await ask(link, 'POST', '/transfer/finish');
  });
}

/** Hands a display its times for switching on and off. */
export async function sendTimer(
  displays: Displays,
  target: DisplayTarget,
  command: string,
  signal: AbortSignal,
): Promise<void> {
  const { link } = await reach(displays, target, signal);
  const bytes = Buffer.from(command);
  await over(link, () => ask(link, 'PUT', '/timer', bytes.length, (request) => void request.write(bytes)));
}
