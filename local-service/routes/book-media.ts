import { contentFile, drawingOf } from '../content/drawings.ts';
import type { Area } from '../service.ts';
import { sendFileBytes } from '../transport/download.ts';

const mostImages = 500;
async function imageWith(id: string) {
  const drawing = await drawingOf(id);
  if (!drawing) return [];
  const [, text = ''] = /<title>([^<]*)</.exec(drawing) ?? [];
  return [{ id, base64: Buffer.from(drawing).toString('base64'), type: 'svg', text }];
}

/** The figures and films that articles name. */
export default ((app, { sessions }) => {
  app.post<{ Body: { bookId?: string; imageIds?: unknown } | null }>('/pwa/book/loadBookImages', async ({ body }) => {
    sessions.personOrGuest(body);
    if (!body?.bookId || !Array.isArray(body.imageIds)) return { error: 'Missing parameters' };
    const found = await Promise.all(body.imageIds.slice(0, mostImages).map((id) => imageWith(String(id))));
    return { images: found.flat() };
  });

  app.get<{ Params: { book: string; file: string } }>('/files/videos/:book/:file', async ({ params }, reply) => {
    const film = await contentFile('videos', params.file);
    return film ? sendFileBytes(reply.request, reply, film, 'video/mp4') : reply.callNotFound();
  });
}) satisfies Area;
