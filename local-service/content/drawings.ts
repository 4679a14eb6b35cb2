import { readFile } from 'node:fs/promises';
import { drawBareLines } from './drawings/bare-lines.ts';
import { drawCourse } from './drawings/course.ts';
import { drawVitals } from './drawings/vitals.ts';
import { conditions } from './medicine/conditions.ts';

/** A name as the content writes it; nothing else becomes part of a path. */
const safeName = /^[\w-]+(\.[\w-]+)*$/;

/** The drawing that an article names by its id, as SVG, or null. */
export async function drawingOf(id: string): Promise<string | null> {
  const course = /^course-(\d+)$/.exec(id)?.[1];
  if (course) {
    const condition = conditions.find(({ number }) => String(number) === course);
    return condition ? drawCourse(condition) : null;
  }
  if (id.startsWith('vitals_')) return drawVitals(id);
  const lines = drawBareLines(id);
  if (lines) return lines;
  return (await contentFile('images', `${id}.svg`))?.toString('utf8') ?? null;
}

/** A file of the written content, or null when there is none of that name. */
export async function contentFile(folder: 'images' | 'videos' | 'chapters', name: string): Promise<Buffer | null> {
  if (!safeName.test(name)) return null;
  return readFile(new URL(`${folder}/${name}`, import.meta.url)).catch(() => null);
}
