/*
 * Unpacks a zip archive in two passes: the entry list is read, checked by name and summed up for
 * the space check before the first file is written, then the entries are streamed to disk one
 * after another. The bytes of each pass through a checksum step that also advances the percentage
 * shared by the whole archive. A failure ends the call and leaves what was written so far to the
 * caller.
 */
import { createWriteStream } from 'node:fs';
import { join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { crc32 } from 'node:zlib';
import { openPromise, type Entry, type ZipFile } from 'yauzl';
import { isPlainName } from '../packages/package-folder.ts';
import { ensureSpace } from './free-space.ts';

/** Passes bytes on while it counts them and works out their checksum. */
async function* checked(source: AsyncIterable<Buffer>, entry: Entry, onBytes: (count: number) => void) {
  let sum = 0;
  for await (const bytes of source) {
    sum = crc32(bytes, sum);
    onBytes(bytes.length);
    yield bytes;
  }
  // The sum is complete only after the last byte, so throwing here makes the pipeline reject
  // although the bytes were already passed on.
  if (sum !== entry.crc32) throw new Error(`Bad checksum of ${entry.fileName}`);
}

async function readEntries(archive: ZipFile): Promise<Entry[]> {
  const entries: Entry[] = [];
  for await (const entry of archive.eachEntry()) entries.push(entry);
  const foreign = entries.find(({ fileName }) => !isPlainName(fileName));
  if (foreign) throw new Error(`Unexpected path in the archive: ${foreign.fileName}`);
  return entries;
}

/** Writes the archive's files into an empty folder. Nothing is written when one of them would land elsewhere. */
export async function unpackArchive(
  path: string,
  folder: string,
  onPercent: (percent: number) => void,
  signal?: AbortSignal,
): Promise<void> {
  // By default yauzl closes the archive once its entries are listed, before their contents are
  // read.
  const archive = await openPromise(path, { autoClose: false });
  try {
    const entries = await readEntries(archive);
    const total = entries.reduce((sum, { uncompressedSize }) => sum + uncompressedSize, 0);
    await ensureSpace(folder, total);
    let written = 0;
    const count = (bytes: number) => onPercent(Math.floor((100 * (written += bytes)) / total));
    for (const entry of entries) {
      const source = await archive.openReadStreamPromise(entry);
      // With `wx` a name that the archive lists twice fails instead of overwriting the first file.
      const file = createWriteStream(join(folder, entry.fileName), { flags: 'wx', flush: true });
      await pipeline(source, (bytes) => checked(bytes, entry, count), file, { signal });
    }
  } finally {
    archive.close();
  }
}
