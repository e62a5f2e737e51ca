import { createWriteStream } from 'node:fs';
import { mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { type Entry, open, type ZipFile } from 'yauzl';

const mostEntries = 10_000;
const largestContent = 2 * 2 ** 30;

const isLink = ({ externalFileAttributes }: Entry) =>
  ((externalFileAttributes >>> 16) & 0o170000) === 0o120000;

function openArchive(place: string): Promise<ZipFile> {
  return new Promise((resolve, reject) =>
    open(place, { lazyEntries: true, autoClose: false }, (error, archive) =>
      error ? reject(error) : resolve(archive),
    ),
  );
}

/** The entries one by one. Names that lead out of the archive's folder are an error of the reader's. */
async function* entriesOf(archive: ZipFile): AsyncGenerator<Entry> {
  for (;;) {
    const entry = await new Promise<Entry | undefined>((resolve, reject) => {
      archive.once('entry', resolve);
      archive.once('end', () => resolve(undefined));
      archive.once('error', reject);
      archive.readEntry();
    });
    archive.removeAllListeners();
    if (!entry) return;
    yield entry;
  }
}

/** Unpacks an archive into a new folder. Links, and more than anyone would pack, are an error. */
export async function unpack(place: string, folder: string, signal: AbortSignal): Promise<void> {
  const archive = await openArchive(place);
  try {
    if (archive.entryCount > mostEntries) throw new Error('There is too much in this archive.');
    let size = 0;
    await mkdir(folder);
    for await (const entry of entriesOf(archive)) {
      signal.throwIfAborted();
      size += entry.uncompressedSize;
      if (isLink(entry) || size > largestContent) throw new Error('This archive isn’t one of ours.');
      const target = join(folder, entry.fileName);
      if (entry.fileName.endsWith('/')) {
        await mkdir(target, { recursive: true });
        continue;
      }
      await mkdir(dirname(target), { recursive: true });
      const content = await new Promise<NodeJS.ReadableStream>((resolve, reject) =>
        archive.openReadStream(entry, (error, stream) => (error ? reject(error) : resolve(stream))),
      );
      await pipeline(content, createWriteStream(target, { flush: true }), { signal });
    }
  } finally {
    archive.close();
  }
}
