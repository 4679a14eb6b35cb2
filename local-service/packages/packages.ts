import { promisify } from 'node:util';
import { zip, type AsyncZippable } from 'fflate';
import type { Book } from '../content/book.ts';
import { writePackage } from './write-package.ts';

const pack = promisify<AsyncZippable, Uint8Array>(zip);

/** Fixed, so that the same book gives the same bytes and a download can go on after the service was restarted. */
const writtenOn = new Date(2026, 0, 1);

/** The archives of books, each built when somebody first asks for it. */
export class Packages {
  private readonly built = new Map<string, Promise<{ archive: Buffer; folderSize: number }>>();

  async archiveOf(book: Book): Promise<Buffer> {
    return (await this.packageOf(book)).archive;
  }

  /** As the catalogue names them. */
  async sizesOf(book: Book): Promise<{ fileSize: number; folderSize: number }> {
    const { archive, folderSize } = await this.packageOf(book);
    return { fileSize: archive.length, folderSize };
  }

  private packageOf(book: Book) {
    const built = this.built.get(book.id) ?? this.build(book);
    this.built.set(book.id, built);
    return built;
  }

  private async build(book: Book) {
    const files = await writePackage(book);
    const folderSize = Object.values(files).reduce((sum, { length }) => sum + length, 0);
    const archive = await pack(
      Object.fromEntries(Object.entries(files).map(([name, bytes]) => [name, [bytes, { mtime: writtenOn }]])),
    );
    return { archive: Buffer.from(archive.buffer, archive.byteOffset, archive.length), folderSize };
  }
}
