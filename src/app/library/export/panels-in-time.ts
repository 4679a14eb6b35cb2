import { catchError, firstValueFrom, of, timeout } from 'rxjs';
import type { GraphicPanel } from '../../core/records/book-records';
import { nextTask } from '../../core/ui/in-pieces';
import type { BookRequestOptions } from '../records/book-request';
import type { BookService } from '../books/book.service';

/** After this a document goes without the figures that are missing rather than keep the reader waiting. */
const panelsLimitMs = 12_000;

/** The figures of a document that came in time. Each is asked for by itself, so that a slow one costs no other. */
export async function loadPanelsInTime(
  books: Pick<BookService, 'loadGraphicPanels'>,
  bookId: string,
  ids: readonly string[],
  options?: BookRequestOptions,
): Promise<GraphicPanel[]> {
  const inTime = (id: string) =>
    books.loadGraphicPanels(bookId, [id], options).pipe(
      timeout(panelsLimitMs),
      catchError(() => of([])),
    );
  const asked: Promise<GraphicPanel[]>[] = [];
  for (const id of ids) {
    asked.push(firstValueFrom(inTime(id)));
    // Hundreds of requests that leave at once would hold up the page.
    await nextTask();
  }
  return (await Promise.all(asked)).flat();
}
