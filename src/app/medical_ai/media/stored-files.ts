import { buildApiUrl } from '../../core/platform/api-address';
import { toBase64 } from '../../core/transport/base64';
import { errorTexts } from '../texts';

function lastSegment(url: string): string {
  let path = url.split(/[?#]/)[0];
  try {
    path = new URL(url, 'http://localhost/').pathname;
  } catch {
    // What is no address still has a last part.
  }
  const segment = path.slice(path.lastIndexOf('/') + 1);
  try {
    return decodeURIComponent(segment).trim();
  } catch {
    return segment;
  }
}

/** Whether an address names no real file: the server makes such names out of titles without Latin letters. */
export function isPlaceholderFileUrl(url: string): boolean {
  if (!url.trim()) return true;
  if (/^(data|blob):/i.test(url.trim())) return false;
  const name = lastSegment(url.trim());
  if (!name || name.startsWith('.')) return true;
  const stem = name.replace(/\.[a-z0-9]{1,8}$/i, '').replace(/^\.+|\.+$/g, '');
  return !/[a-z0-9]/i.test(stem);
}

/** The complete address of a stored file. */
export function resolveStoredFileUrl(url: string): string {
  const address = url.trim();
  if (!address || /^(https?:\/\/|data:|blob:)/i.test(address)) return address;
  return buildApiUrl(address.startsWith('/') ? address : `/${address}`);
}

export async function fetchStoredFileBase64(url: string): Promise<string> {
  const response = await fetch(resolveStoredFileUrl(url));
  if (!response.ok) throw new Error(errorTexts.fileGone);
  return toBase64(new Uint8Array(await response.arrayBuffer()));
}
