import { drawingOf } from './drawings.ts';

export interface Picture {
  id: string;
  type: string;
  /** What the picture shows, in words. */
  text: string;
  bytes: Buffer;
}

/** A picture that articles name by its id, or null. */
export async function pictureOf(id: string): Promise<Picture | null> {
  // Panels of the clinical reference name pictures by number.
  const drawing = await drawingOf(id.replace(/^7(?=[24]\d{3}$)/, 'course-'));
  if (!drawing) return null;
  const [, text = ''] = /<title>([^<]*)</.exec(drawing) ?? [];
  return { id, type: 'svg', text, bytes: Buffer.from(drawing) };
}
