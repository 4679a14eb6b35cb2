import { audioMimeTypeFromFileName, normalizeAudioMimeType } from '../../toolkit/voice/voice-recording';
import type { AttachmentKind } from '../threads/thread-records';

const images = 'jpeg jpg pjpeg png webp gif bmp x-ms-bmp heic heif';
const sounds = 'webm ogg mpeg mp3 wav x-wav mp4 aac x-m4a flac 3gpp amr x-caf caf';
const typesOf = (group: string, names: string) => names.split(' ').map((name) => `${group}/${name}`);

export const imageMimeTypes: ReadonlySet<string> = new Set(typesOf('image', images));
export const audioMimeTypes: ReadonlySet<string> = new Set([...typesOf('audio', sounds), 'video/webm']);

const office = 'application/vnd.openxmlformats-officedocument';

/** PDF is missing on purpose: it is known by its own type alone. */
export const extensionMimeTypes: Readonly<Record<string, string>> = {
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  webp: 'image/webp',
  gif: 'image/gif',
  bmp: 'image/bmp',
  heic: 'image/heic',
  heif: 'image/heif',
  txt: 'text/plain',
  md: 'text/markdown',
  csv: 'text/csv',
  json: 'application/json',
  xml: 'application/xml',
  html: 'text/html',
  htm: 'text/html',
  rtf: 'application/rtf',
  docx: `${office}.wordprocessingml.document`,
  xlsx: `${office}.spreadsheetml.sheet`,
  pptx: `${office}.presentationml.presentation`,
  odt: 'application/vnd.oasis.opendocument.text',
  doc: 'application/msword',
  xls: 'application/vnd.ms-excel',
  ppt: 'application/vnd.ms-powerpoint',
  zip: 'application/zip',
};

/** What systems say of a file that they do not know. */
export const unknownType = 'application/octet-stream';

export function normalizeMimeType(type: string): string {
  const bare = type.toLowerCase().split(';')[0].trim();
  return bare === 'image/jpg' || bare === 'image/pjpeg' ? 'image/jpeg' : bare;
}

/** The type of a file by what it says of itself, else by its name; empty when neither tells. */
export function fileMimeType({ name, type }: Pick<File, 'name' | 'type'>): string {
  const own = normalizeMimeType(type);
  if (own && own !== unknownType) return own;
  const dot = name.lastIndexOf('.');
  if (dot < 0) return '';
  return extensionMimeTypes[name.slice(dot + 1).toLowerCase()] ?? audioMimeTypeFromFileName(name) ?? '';
}

export function attachmentKindOfMime(type: string): AttachmentKind {
  const bare = normalizeMimeType(type);
  const known = bare && normalizeMimeType(normalizeAudioMimeType(bare));
  if (imageMimeTypes.has(known) || (known.startsWith('image/') && known !== 'image/svg+xml')) return 'image';
  if (audioMimeTypes.has(known) || known.startsWith('audio/')) return 'audio';
  return known === 'application/pdf' ? 'pdf' : 'file';
}

const ascii = (text: string) => [...text].map((letter) => letter.charCodeAt(0));

/** How pictures begin: type, bytes, where they stand, and how many bytes there must be. */
const signatures: readonly (readonly [type: string, least: number, ...parts: (readonly [at: number, bytes: number[]])[]])[] = [
  ['image/jpeg', 3, [0, [0xff, 0xd8, 0xff]]],
  ['image/png', 8, [0, [0x89, 0x50, 0x4e, 0x47]]],
  ['image/webp', 12, [0, ascii('RIFF')], [8, ascii('WEBP')]],
  ['image/gif', 6, [0, ascii('GIF')]],
  ['image/bmp', 2, [0, ascii('BM')]],
];

/** The type of a picture that hides its own, or nothing. */
export async function sniffImageMimeType(file: Blob): Promise<string> {
  try {
    const head = new Uint8Array(await file.slice(0, 16).arrayBuffer());
    const fits = ([at, bytes]: readonly [number, number[]]) => bytes.every((byte, place) => head[at + place] === byte);
    return signatures.find(([, least, ...parts]) => head.length >= least && parts.every(fits))?.[0] ?? '';
  } catch {
    return '';
  }
}
