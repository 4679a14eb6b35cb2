import { contentFile, drawingOf } from './drawings.ts';

export interface Picture {
  id: string;
  type: string;
  /** What the picture shows, in words. */
  text: string;
  bytes: Buffer;
}

/** Panels of the clinical reference name pictures by number. */
const numbered = ['af-rhythm', 'knee-poster', 'chest-film'];

export const pictureNumber = (drawing: string) =>
  numbered.includes(drawing) ? String(7901 + numbered.indexOf(drawing)) : drawing.replace(/^course-/, '7');

const drawingBehind = (id: string) => numbered[Number(id) - 7901] ?? id.replace(/^7(?=[24]\d{3}$)/, 'course-');

/** Short films lie among the pictures of a book too. */
async function filmOf(id: string): Promise<Picture | null> {
  const bytes = await contentFile('videos', `${id}.mp4`);
  return bytes && { id, type: 'mp4', text: '', bytes };
}

/** A picture that articles name by its id, or null. */
export async function pictureOf(id: string): Promise<Picture | null> {
  const drawing = await drawingOf(drawingBehind(id));
  if (!drawing) return filmOf(id);
  const [, text = ''] = /<title>([^<]*)</.exec(drawing) ?? [];
  return { id, type: 'svg', text, bytes: Buffer.from(drawing) };
}
