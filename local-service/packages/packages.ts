import { promisify } from 'node:util';
import { zip, type AsyncZippable } from 'fflate';
import type { Book } from '../content/book.ts';
import { writePackage } from './write-package.ts';

const pack = promisify<AsyncZippable, Uint8Array>(zip);

/** Fixed, so that the same book gives the same bytes and a download can go on after the service was restarted. */
const writtenOn = new Date(2026, 0, 1);

/** The archives of books, each built when somebody first asks for it. */
export class Packages {
  private readonly archives = new Map<string, Promise<Buffer>>();

  archiveOf(book: Book): Promise<Buffer> {
    const built = this.archives.get(book.id) ?? this.build(book);
    this.archives.set(book.id, built);
    return built;
  }

  private async build(book: Book): Promise<Buffer> {
    const files = await writePackage(book);
    const archive = await pack(Object.fromEntries(Object.entries(files).map(([name, bytes]) => [name, [bytes, { mtime: writtenOn }]])));
    return Buffer.from(archive.buffer, archive.byteOffset, archive.length);
  }
}
