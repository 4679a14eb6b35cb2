/*
 * Serves a book's zip archive: the path is matched to a book in the library, the shared packages
 * object supplies the archive and the download helper sends it.
 */
import { Library } from '../content/library.ts';
import { Packages } from '../packages/packages.ts';
import type { Area } from '../service.ts';
import { sendFileBytes } from '../transport/download.ts';

/** The download server: book packages, whole or in pieces. */
export default ((app, state) => {
  const library = state.shared(Library);
  const packages = state.shared(Packages);

  app.get<{ Params: { kind: string; folder: string; file: string } }>(
    '/files/books/:kind/:folder/:file.zip',
    async ({ params }, reply) => {
      const { kind, folder, file } = params;
      // Folder and file name must be equal, so /files/books/a/b/b.zip can match a book and
      // /files/books/a/b/c.zip cannot.
      const book = file === folder ? library.inFolder(kind, folder) : null;
      if (!book || book.state) return reply.callNotFound();
      return sendFileBytes(reply.request, reply, await packages.archiveOf(book), 'application/zip');
    },
  );
}) satisfies Area;
