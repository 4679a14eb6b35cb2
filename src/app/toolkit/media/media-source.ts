import { toBase64 } from '../../core/transport/base64';

export interface FetchedMedia {
  base64: string;
  mimeType: string;
}

/** The parts of a data URL, read without a request; nothing when it is not one or its payload is broken. */
export function readDataUrl(address: string): FetchedMedia | null {
  const parts = /^data:([^,;]*)([^,]*),(.*)$/is.exec(address);
  if (!parts) return null;
  const [, type, parameters, payload] = parts;
  const mimeType = type.trim().toLowerCase() || 'text/plain';
  try {
    const text = decodeURIComponent(payload.replace(/%(?![0-9a-f]{2})/gi, '%25'));
    const isBase64 = /;\s*base64\s*$/i.test(parameters);
    return { mimeType, base64: isBase64 ? text.replace(/\s+/g, '') : toBase64(new TextEncoder().encode(text)) };
  } catch {
    return null;
  }
}

/** Requests go out without the user's cookies: pictures come from other origins than the app. */
export async function requestMedia(address: string): Promise<Blob | null> {
  const reply = await fetch(address, { mode: 'cors', credentials: 'omit' });
  return reply.ok ? reply.blob() : null;
}

/** Media as the phones' plug-ins take them, or nothing when they cannot be had. */
export async function fetchMedia(address: string, typeOtherwise: string): Promise<FetchedMedia | null> {
  if (/^data:/i.test(address)) return readDataUrl(address);
  try {
    const blob = await requestMedia(address);
    if (!blob) return null;
    const base64 = toBase64(new Uint8Array(await blob.arrayBuffer()));
    return { base64, mimeType: blob.type || typeOtherwise };
  } catch {
    return null;
  }
}
