/*
 * Sends pictures in batches as base64 within one JSON reply, and films singly as video files found
 * by their file name.
 */
import { contentFile } from '../content/drawings.ts';
import { pictureOf } from '../content/pictures.ts';
import type { Area } from '../service.ts';
import { sendFileBytes } from '../transport/download.ts';

const mostImages = 500;

async function imageWith(id: string) {
  const picture = await pictureOf(id);
  return picture ? [{ id, base64: picture.bytes.toString('base64'), type: picture.type, text: picture.text }] : [];
}

/** The figures and films that articles name. */
export default ((app, { sessions }) => {
  app.post<{ Body: { bookId?: string; imageIds?: unknown } | null }>('/pwa/book/loadBookImages', async ({ body }) => {
    sessions.personOrGuest(body);
    if (!body?.bookId || !Array.isArray(body.imageIds)) return { error: 'Missing parameters' };
    // An id without a picture yields an empty list, which flat() drops. The reply can therefore be
    // shorter than the request, and a caller must match pictures by id and not by position.
    const found = await Promise.all(body.imageIds.slice(0, mostImages).map((id) => imageWith(String(id))));
    return { images: found.flat() };
  });

  app.get<{ Params: { book: string; file: string } }>('/files/videos/:book/:file', async ({ params }, reply) => {
    const film = await contentFile('videos', params.file);
    return film ? sendFileBytes(reply.request, reply, film, 'video/mp4') : reply.callNotFound();
  });
}) satisfies Area;
