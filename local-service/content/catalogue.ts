import type { FastifyRequest } from 'fastify';
import type { Book } from './book.ts';

export const pageSize = 20;
const iconFile = 'cover.svg';

export const downloadServerOf = ({ protocol, host }: FastifyRequest) => `${protocol}://${host}/files`;

/** Where a book's cover and package lie on the download server. */
export const folderOf = ({ kind, folderName }: Pick<Book, 'kind' | 'folderName'>) => `books/${kind}/${folderName}`;

/** A book as the app's catalogue knows it. */
export function catalogueRecord(book: Book, downloadServer: string) {
  const { id, title, kind: type, folderName, version, about: descriptions, categories, publisher, specialty } = book;
  return {
    id,
    title,
    type,
    folderName,
    version,
    descriptions,
    categories,
    publisher,
    specialty,
    ...(!book.hasNoIcon && { iconFile }),
    url: `${downloadServer}/${folderOf(book)}/${folderName}.zip`,
    hasTranslatedToc: book.hasPersianContents ?? false,
  };
}

/** Letters that look alike are one, and half-spaces make no difference. */
const fold = (text: string) =>
  text
    .normalize('NFKC')
    .toLowerCase()
    .replace(/\u200c/g, '')
    .replace(/ي/g, 'ی')
    .replace(/ك/g, 'ک');

/** Every word of the query stands in the title, the description or a category. Books with it in the title come first. */
export function search(books: readonly Book[], query = ''): Book[] {
  const words = fold(query).split(/\s+/).filter(Boolean);
  if (!words.length) return [...books];
  const isIn = (text: string) => words.every((word) => fold(text).includes(word));
  const found = books.filter(({ title, about, categories }) => isIn([title, about, ...categories].join(' ')));
  return [...found.filter(({ title }) => isIn(title)), ...found.filter(({ title }) => !isIn(title))];
}

export interface PageQuery {
  query?: string;
  page?: string;
}

export function pageOf<T>(items: readonly T[], asked: string | undefined, size = pageSize) {
  const page = Math.max(0, Math.floor(Number(asked)) || 0);
  const start = page * size;
  return {
    result: items.slice(start, start + size),
    page,
    pageSize: size,
    total: items.length,
    hasMore: start + size < items.length,
  };
}
