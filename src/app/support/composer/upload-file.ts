export type AttachmentKind = 'image' | 'voice';

const imageName = /\.(jpe?g|png|gif|webp|bmp|heic)$/i;

/** Some systems name no type, so the ending of the name counts too. */
export const isImageFile = ({ name, type }: File): boolean => type.startsWith('image/') || imageName.test(name);

const defaultNames: Record<AttachmentKind, string> = { image: 'photo.jpg', voice: 'voice.webm' };

/** By the ending of a name; the last row of each kind fits every other. */
const typesByName: Record<AttachmentKind, readonly [RegExp, string][]> = {
  image: [
    [/\.png$/i, 'image/png'],
    [/\.webp$/i, 'image/webp'],
    [/\.gif$/i, 'image/gif'],
    [/$/, 'image/jpeg'],
  ],
  voice: [
    [/\.(mp3|mpeg)$/i, 'audio/mpeg'],
    [/$/, 'audio/webm'],
  ],
};

/** The file with a name and a type, which the server asks for; null for an empty one. */
export function toUploadFile(file: File | null, kind: AttachmentKind): File | null {
  if (!file || file.size <= 0) return null;
  const name = file.name.trim() || defaultNames[kind];
  const type = file.type.trim() || typesByName[kind].find(([ending]) => ending.test(name))![1];
  if (name === file.name && type === file.type) return file;
  return new File([file], name, { type, lastModified: file.lastModified });
}
