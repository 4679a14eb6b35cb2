/*
 * Draws a book's cover at the first request and serves the compressed copy from memory afterwards.
 */
import { gzipSync } from 'node:zlib';
import { drawCover } from '../content/covers/cover.ts';
import { Library } from '../content/library.ts';
import type { Area } from '../service.ts';

/** The download server: covers of books. */
export default ((app, state) => {
  const library = state.shared(Library);
  const drawn = new Map<string, Buffer>();

  app.get<{ Params: { kind: string; folder: string } }>('/files/books/:kind/:folder/cover.svg', ({ params }, reply) => {
    const book = library.inFolder(params.kind, params.folder);
    if (!book) return reply.callNotFound();
    // Copies are kept by book id and not dropped, so a cover that changes later still shows its
    // first drawing.
    const cover = drawn.get(book.id) ?? gzipSync(drawCover(book.cover));
    drawn.set(book.id, cover);
    // The bytes are already compressed, so without content-encoding a browser could not read them
    // as SVG.
    return reply
      .type('image/svg+xml')
      .header('content-encoding', 'gzip')
      .header('cache-control', 'public, max-age=86400')
      .header('access-control-allow-origin', '*')
      .send(cover);
  });
}) satisfies Area;
