/*
 * Turns stored image records, whose content is either hex or base64, into data URLs with a fitting
 * MIME type.
 */
import type { BookImageRecord } from '../../core/records/book-records';
import { toBase64 } from '../../core/transport/base64';
import { bytesFromHex } from '../../core/transport/hex';

export type { BookImageRecord };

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
  // Hex wins over base64 when both are filled. Here a missing type gives application/octet-stream,
  // whereas the base64 branch below assumes jpeg.
  if (record.binary?.trim()) return hexToDataUrl(record.binary, record.type);
  const base64 = record.base64?.trim();
  if (!base64 || base64.startsWith('data:')) return base64 || null;
  // Without a comma lastIndexOf gives -1, and slicing from 0 keeps the whole text.
  // "image/png;base64,eA==" leaves "eA==".
  const afterPrefix = base64.slice(base64.lastIndexOf(',') + 1) || base64;
  return `data:${mimeTypeForImageType(record.type || 'jpeg')};base64,${afterPrefix}`;
}

export function hexToDataUrl(hex: string, type: string | null | undefined): string {
  return `data:${mimeTypeForImageType(type)};base64,${toBase64(bytesFromHex(hex))}`;
}
