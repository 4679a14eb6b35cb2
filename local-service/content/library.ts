import type { Book } from './book.ts';
import { fields } from './medicine/conditions.ts';
import { bindBook, bookIdOf, latestEdition } from './shelf/bind-book.ts';
import { books } from './shelf/books.ts';
import { clinicalReference } from './shelf/clinical-reference.ts';
import { hardMarkup } from './shelf/hard-markup.ts';
import { journals } from './shelf/journals.ts';
import { medicineBooks } from './shelf/medicine-books.ts';
import { persianClinic } from './shelf/persian-clinic.ts';
import { pathwayBook } from './shelf/pathways.ts';
import { series } from './shelf/series.ts';

const isReference = ({ kind }: Book) => kind === 'uptodate2';
const isJournal = ({ kind }: Book) => kind === 'journal' || kind === 'abstract';
const isForDrugSuite = ({ kind }: Book) => kind === 'quenzari' || kind === 'pharmasuite';

function volumeOf(book: Book, volume: number): Book {
  const title = `${book.title}, Volume ${volume}`;
  const folderName = book.folderName.replace(/(_\d+)?$/, `_volume_${volume}$1`);
  return { ...book, id: bookIdOf(title), title, folderName, cover: { ...book.cover, foot: `Volume ${volume}` } };
}

/** Everything that can be read here. */
export class Library {
  readonly books: readonly Book[] = [
    clinicalReference(latestEdition),
    ...[...books, persianClinic, ...medicineBooks, pathwayBook, ...series, hardMarkup, ...journals].map(bindBook),
  ];
  readonly journals = this.books.filter(isJournal);
  readonly drugSuite = this.books.filter(isForDrugSuite);
  readonly publisherBooks = this.books.filter(
    (book) => !isReference(book) && !isJournal(book) && !isForDrugSuite(book) && book.kind !== 'lexicomp',
  );
  /** Older editions of the clinical reference. */
  readonly archive: readonly Book[] = [202512, 202506].map((version) => {
    const book = clinicalReference(version);
    // Each is a book of its own in the catalogue.
    return { ...book, id: `${book.id.slice(0, 18)}${version}` };
  });

  /** Further volumes of the publishers' books, bound when somebody asks for a longer shelf. */
  private volumes: Book[] = [];

  find(bookId: unknown): Book | null {
    const id = String(bookId ?? '').trim();
    return this.first((book) => book.id === id);
  }

  private first(isWanted: (book: Book) => boolean): Book | null {
    return [...this.books, ...this.archive, ...this.volumes].find(isWanted) ?? null;
  }

  /** The publishers' books as a shelf of a given length. */
  shelfOf(length: number): readonly Book[] {
    const originals = this.publisherBooks.filter(({ state }) => !state);
    for (let place = this.volumes.length; this.publisherBooks.length + place < length; place++) {
      this.volumes.push(volumeOf(originals[place % originals.length], 2 + Math.floor(place / originals.length)));
    }
    return [...this.publisherBooks, ...this.volumes].slice(0, length);
  }

  /** The book itself, or the older edition in that folder. */
  edition(bookId: unknown, archiveFolder?: string): Book | null {
    const folder = archiveFolder?.trim();
    return folder ? (this.archive.find(({ folderName }) => folderName === folder) ?? null) : this.find(bookId);
  }

  /** By the book's place on the download server. */
  inFolder(kind: string, folderName: string): Book | null {
    // The antimicrobial guide has a place of its own beside that of its kind.
    return this.first((book) => (book.kind === kind || kind === 'sanford') && book.folderName === folderName);
  }

  /** What somebody of this field of work is shown first. */
  forExpertise(expertise: string): Book[] {
    const field = fields.find(({ fa }) => fa === expertise);
    return field ? this.publisherBooks.filter(({ categories }) => categories.includes(field.name)) : [];
  }
}
