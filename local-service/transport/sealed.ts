import { createCipheriv, createHash, randomBytes } from 'node:crypto';
import { inflateSync } from 'node:zlib';
import { Refusal } from './refusal.ts';

const largestPayload = 64 * 1024 * 1024;

/** The text in a body `{data}`, or null for a body that came plain. */
export function packedText(body: unknown): string | null {
  if (typeof body !== 'object' || body === null) return null;
  const { data, ...others } = body as { data?: unknown };
  return typeof data === 'string' && Object.keys(others).length === 0 ? data : null;
}

/** Base64 of a zlib stream of JSON. */
export function unpack(data: string): Record<string, unknown> {
  try {
    const payload: unknown = JSON.parse(
      inflateSync(Buffer.from(data, 'base64'), { maxOutputLength: largestPayload }).toString('utf8'),
    );
    if (typeof payload === 'object' && payload !== null) return payload as Record<string, unknown>;
  } catch {
    // Answered below, as for any other unreadable body.
  }
  throw new Refusal({ error: 'Missing parameters' });
}

/** Installations whose id is a whole user agent are keyed on its end. */
const passPhrase = (deviceId: string) => (deviceId.startsWith('Mozilla') ? deviceId.slice(-15) : deviceId);

/** OpenSSL's salted pass-phrase format, so that only the device that asked reads the reply. */
export function seal(deviceId: string, text: string): string {
  const phrase = Buffer.from(passPhrase(deviceId));
  const salt = randomBytes(8);
  let block = Buffer.alloc(0);
  let derived = Buffer.alloc(0);
  while (derived.length < 48) {
    block = createHash('md5').update(block).update(phrase).update(salt).digest();
    derived = Buffer.concat([derived, block]);
  }
  const cipher = createCipheriv('aes-256-cbc', derived.subarray(0, 32), derived.subarray(32, 48));
  return Buffer.concat([Buffer.from('Salted__'), salt, cipher.update(text, 'utf8'), cipher.final()]).toString('base64');
}
