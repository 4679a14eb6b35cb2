import { Injectable } from '@angular/core';
import { cbc } from '@noble/ciphers/aes.js';
import { md5 } from '@noble/hashes/legacy.js';
import { zlibSync } from 'fflate/browser';
import { fromBase64, toBase64 } from './base64';

const saltMark = 'Salted__';
const userAgentMark = 'Mozilla';

/** Old installations used the whole user agent as their id; the server then keys on its end. */
const passPhrase = (deviceId: string) => (deviceId.startsWith(userAgentMark) ? deviceId.slice(-15) : deviceId);

function join(...parts: Uint8Array[]): Uint8Array {
  const joined = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let offset = 0;
  for (const part of parts) {
    joined.set(part, offset);
    offset += part.length;
  }
  return joined;
}

/** OpenSSL's EVP_BytesToKey with MD5 and one round: 32 bytes of key, 16 of initialisation vector. */
function deriveKey(phrase: Uint8Array, salt: Uint8Array): { key: Uint8Array; iv: Uint8Array } {
  let derived: Uint8Array = new Uint8Array();
  let block: Uint8Array = new Uint8Array();
  while (derived.length < 48) {
    block = md5(join(block, phrase, salt));
    derived = join(derived, block);
  }
  return { key: derived.subarray(0, 32), iv: derived.subarray(32, 48) };
}

/** The packed form of request bodies and the encrypted form of replies. */
@Injectable({ providedIn: 'root' })
export class CodecService {
  /** Base64 of the zlib-compressed compact JSON: the `data` member of an encoded request. */
  encodeRequest(payload: unknown): string {
    return toBase64(zlibSync(new TextEncoder().encode(JSON.stringify(payload)), { level: 6 }));
  }

  /** Reads the `data` member of an encrypted reply; fails when it was not made for this device id. */
  decodeEncryptedResponse<T = unknown>(deviceId: string, data: string): T {
    const sealed = fromBase64(data);
    const text = new TextDecoder('utf-8', { fatal: true });
    if (text.decode(sealed.subarray(0, 8)) !== saltMark) throw new Error('Unable to decrypt API response');
    const { key, iv } = deriveKey(new TextEncoder().encode(passPhrase(deviceId)), sealed.subarray(8, 16));
    const plain = text.decode(cbc(key, iv).decrypt(sealed.subarray(16)));
    if (!plain) throw new Error('Unable to decrypt API response');
    return JSON.parse(plain) as T;
  }
}
