/** One image or video of a book as the server or a package delivers it. */
export interface BookImageRecord {
  /** The id that article HTML uses as the image's source. */
  id: string;
  /** Base64 text, or already a data URL. */
  base64?: string;
  /** The bytes as hexadecimal text; preferred to `base64`. */
  binary?: string;
  /** A word such as "png", or a MIME type. */
  type?: string;
  /** Caption. */
  text?: string;
}

const mimeTypes: Record<string, string> = {
  '': 'application/octet-stream',
  jpg: 'image/jpeg',
  svg: 'image/svg+xml',
  mp4: 'video/mp4',
  m4v: 'video/mp4',
  webm: 'video/webm',
  quicktime: 'video/quicktime',
  mov: 'video/quicktime',
};

export function mimeTypeForImageType(type: string | null | undefined): string {
  const word = (type ?? '').trim().toLowerCase();
  return mimeTypes[word] ?? (word.includes('/') ? word : `image/${word}`);
}

export function imageRecordToDataUrl(record: BookImageRecord): string | null {
  if (record.binary?.trim()) return hexToDataUrl(record.binary, record.type);
  const base64 = record.base64?.trim();
  if (!base64 || base64.startsWith('data:')) return base64 || null;
  const afterPrefix = base64.slice(base64.lastIndexOf(',') + 1) || base64;
  return `data:${mimeTypeForImageType(record.type || 'jpeg')};base64,${afterPrefix}`;
}

export function hexToDataUrl(hex: string, type: string | null | undefined): string {
  const digits = hex.replace(/\s+/g, '');
  const bytes = new Uint8Array(Math.ceil(digits.length / 2));
  for (let i = 0; i < bytes.length; i++) bytes[i] = parseInt(digits.slice(2 * i, 2 * i + 2), 16);
  return `data:${mimeTypeForImageType(type)};base64,${toBase64(bytes)}`;
}

/** In pieces, since a call takes only so many arguments. */
function toBase64(bytes: Uint8Array): string {
  const piece = 0x8000;
  let text = '';
  for (let start = 0; start < bytes.length; start += piece) {
    text += String.fromCharCode(...bytes.subarray(start, start + piece));
  }
  return btoa(text);
}
