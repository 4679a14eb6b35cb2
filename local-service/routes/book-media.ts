import { readFile } from 'node:fs/promises';
import type { Area } from '../service.ts';
import { sendFileBytes } from '../transport/download.ts';

const mostImages = 500;
/** A name as the content writes it; nothing else becomes part of a path. */
const safeName = /^[\w-]+(\.[\w-]+)*$/;

/** A file of the written content, or null when there is none of that name. */
async function contentFile(folder: 'images' | 'videos', name: string): Promise<Buffer | null> {
  if (!safeName.test(name)) return null;
  return readFile(new URL(`../content/${folder}/${name}`, import.meta.url)).catch(() => null);
}

async function imageWith(id: string) {
  const drawing = await contentFile('images', `${id}.svg`);
  if (!drawing) return [];
  const [, text = ''] = /<title>([^<]*)</.exec(drawing.toString('utf8')) ?? [];
  return [{ id, base64: drawing.toString('base64'), type: 'svg', text }];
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
