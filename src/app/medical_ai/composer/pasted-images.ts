/*
 * Takes the pictures out of a paste, drops repeated ones and gives a name to those without a
 * usable one.
 */
import { attachmentKindOfMime, fileMimeType } from './attachment-types';

const imageName = /\.(png|jpe?g|webp|gif|bmp|heic|heif)$/i;

const isImage = (file: File) => attachmentKindOfMime(fileMimeType(file)) === 'image' || file.type.startsWith('image/');

function extensionFor(type: string): string {
  if (/jpe?g/.test(type)) return 'jpg';
  // So image/webp gives webp, and a type not recognised here gives png.
  return /webp|gif/.exec(type)?.[0] ?? 'png';
}

/** Browsers call every pasted picture the same, or nothing. */
function named(file: File): File {
  if (imageName.test(file.name)) return file;
  const type = fileMimeType(file) || file.type || 'image/png';
  const name = `paste-${Date.now()}.${extensionFor(type)}`;
  return new File([file], name, { type: type.startsWith('image/') ? type : 'image/png' });
}

/** The pictures of a paste, each once. */
export function pastedImages({ items, files }: DataTransfer): File[] {
  const offered = [...items]
    .filter(({ kind, type }) => kind === 'file' && (!type || type.startsWith('image/')))
    .flatMap((item) => item.getAsFile() ?? [])
    .filter(isImage);
  // The second list serves only when the first yields no picture, as browsers may fill both with
  // the same one.
  const images = offered.length ? offered : [...files].filter(isImage);
  const seen = new Set<string>();
  return images
    .filter(({ type, size, lastModified, name }) => {
      const look = [type, size, lastModified, name].join('|');
      // Set.add returns the set, which counts as true, so the first of equal pictures passes.
      return !seen.has(look) && seen.add(look);
    })
    .map(named);
}
