import { createHash } from 'node:crypto';
import { open, readFile } from 'node:fs/promises';
import type { ClientRequest } from 'node:http';
import { FILE_UPLOAD_ERROR } from '../../contract/codes';
import { digestLength } from '../../contract/displayProtocol';
import type { DisplayTarget, UploadLists } from '../../contract/displays';
import type { AppFolders } from '../appFolders';
import type { DataFolder } from '../dataFolder';
import { TaskError } from '../taskTalk';
import { ask, type Link } from './link';
import { type Displays, over, reach } from './reach';
import { findUploadFiles, type UploadFile } from './uploadList';

const pieceSize = 512 * 1024;

const changedFile = () => new TaskError(FILE_UPLOAD_ERROR, 'A file has changed while it was sent.');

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

/**
 * Writes a file, and after it the digest by which the display checks it. While the display takes one piece, the next is
 * read; two buffers are enough for a film of any length.
 */
export async function sendContent(
  request: ClientRequest,
  { place, size }: { place: string; size: number },
  sent: (bytes: number) => void,
): Promise<void> {
  const hash = createHash('sha256');
  const file = await open(place);
  try {
    const buffers = [0, 1].map(() => Buffer.allocUnsafeSlow(Math.min(pieceSize, size + 1)));
    const read = async (turn: number) => {
      const buffer = buffers[turn % 2] as Buffer;
      const { bytesRead } = await file.read(buffer, 0, buffer.length);
      return buffer.subarray(0, bytesRead);
    };
    let length = 0;
    let piece = await read(0);
    for (let turn = 1; piece.length > 0; turn++) {
      const bytes = piece.length;
      length += bytes;
      if (length > size) break;
      const isTaken = request.write(piece);
      const next = read(turn);
      hash.update(piece);
      [piece] = await Promise.all([next, isTaken || drained(request)]);
      // A broken connection is told by the request itself.
      if (request.destroyed) return;
      sent(bytes);
    }
    if (length !== size) throw changedFile();
    request.write(hash.digest());
  } finally {
    await file.close();
  }
}

/** A small file with its digest behind it, or nothing for one that is better read while it is sent. */
async function readSmallFile({ place, size }: UploadFile): Promise<Buffer | undefined> {
  if (size > pieceSize) return undefined;
  const content = await readFile(place);
  if (content.length !== size) throw changedFile();
  return Buffer.concat([content, createHash('sha256').update(content).digest()]);
}

/** Sends the files of a transfer. While the display stores a small one, the next is made ready. */
async function sendAll(link: Link, files: UploadFile[], sent: (bytes: number) => void): Promise<void> {
  const makeReady = (position: number) => {
    const content = Promise.resolve(files[position] && readSmallFile(files[position]));
    // When its turn comes, a failure is told; until then the transfer may have ended otherwise.
    content.catch(() => {});
    return content;
  };
  let next = makeReady(0);
  for (const [position, file] of files.entries()) {
    const content = await next;
    next = makeReady(position + 1);
    await ask(link, 'PUT', `/transfer/${position}`, file.size + digestLength, async (request) => {
      if (!content) return sendContent(request, file, sent);
      if (!request.write(content)) await drained(request);
      if (!request.destroyed) sent(file.size);
    });
  }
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
    await sendAll(link, files, (bytes) => {
      sent += bytes;
      report(Math.floor((sent / total) * 100));
    });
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
