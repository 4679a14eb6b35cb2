/*
 * Checks both directions of the codec separately, since requests are packed but not encrypted: a
 * packed payload is unpacked again with fflate, and replies sealed by the openssl command line are
 * opened with the matching device id.
 */
import { unzlibSync } from 'fflate/browser';
import { CodecService } from './codec.service';

describe('CodecService', () => {
  const codec = new CodecService();

  it('packs a payload as the server reads it: base64 of a zlib stream of the compact UTF-8 JSON', () => {
    const payload = { username: 'سارا', empty: undefined, list: [1, null] };
    const bytes = Uint8Array.from(atob(codec.encodeRequest(payload)), (char) => char.charCodeAt(0));
    // The zlib header for default compression, which level 6 yields.
    expect([bytes[0], bytes[1]]).toEqual([0x78, 0x9c]);
    expect(new TextDecoder().decode(unzlibSync(bytes))).toBe('{"username":"سارا","list":[1,null]}');
  });

  // Each made with: openssl enc -aes-256-cbc -md md5 -salt -a -A -k <pass phrase>
  const sealed = [
    ['web-1', 'U2FsdGVkX1/ZLlIjYSpUml4wLfDPwMEW298Pig/J0PBuHX+WlDzqfhQxKySQSw2E'],
    ['Mozilla/5.0 (X11; Linux x86_64) like Gecko Firefox', 'U2FsdGVkX18Ep16tBQ15+MSUQjCqil9i/0DZNX1BBm1K3jjBLlIQ9VDdwbAzvJiB'],
    ['Mozilla/5', 'U2FsdGVkX19O2t/TsWtibCPe1jIK5NaTbR3PVUW4WkY/IL5fWknfxOVgqkmMdEFf'],
  ];

  it.each(sealed)('opens what openssl sealed for %s', (deviceId, data) => {
    // A `Mozilla` id is cut to its last 15 characters, here "e Gecko Firefox"; the nine of
    // "Mozilla/5" stay whole.
    expect(codec.decodeEncryptedResponse(deviceId, data)).toEqual({ title: 'قلب', pages: 3 });
  });

  it('refuses what was sealed for another device', () => {
    expect(() => codec.decodeEncryptedResponse('web-other', sealed[0][1])).toThrow();
  });
});
