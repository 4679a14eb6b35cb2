/*
 * Checks how saved media are named and where a picture or recording ends up in a browser, on
 * Android and on an iPhone. The platform name, the gallery call, the anchor's click and the share
 * sheet are replaced, so the outcome is read from the returned value, the recorded download names
 * or the calls of the share mock. The list of downloads and the share mock serve all the saving
 * tests and are emptied before each of them.
 */
import { Capacitor } from '@capacitor/core';
import { talvoraBooksWeb } from '../../core/platform/talvora-books-web';
import { mediaFileName, toSafeFileName } from './file-name';
import { imageSavedMessage, saveImageFile, saveMediaFile } from './save-media';

const pixel =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

describe('file names', () => {
  // A control character vanishes without leaving a gap, while a run of blanks, no-break space
  // included, becomes one space. A title of which nothing remains becomes "content". The last row
  // has 82 characters and keeps 80, so the blank at the cut stays: trimming comes before cutting.
  it.each([
    ['Heart: failure / acute', 'Heart failure acute'],
    ['  a\u0007b  \u00a0c  ', 'ab c'],
    ['<>:"/\\|?*', 'content'],
    ['قلب و عروق', 'قلب و عروق'],
    ['x'.repeat(79) + ' yz', 'x'.repeat(79) + ' '],
  ])('%j becomes %j', (title, expected) => expect(toSafeFileName(title)).toBe(expected));

  // An ending found in the address wins over the given type: figure.webp stays .webp although
  // image/png is passed. The type decides only where the address tells nothing, and png or webm
  // stands in when both are silent.
  it.each([
    ['image', 'data:image/jpeg;base64,AA==', 'Chest', '', 'Chest.jpg'],
    ['image', 'data:image/svg+xml,<svg/>', 'Chest', '', 'Chest.svg'],
    ['image', 'https://cdn.example/figure.webp?size=2', 'Chest', 'image/png', 'Chest.webp'],
    ['image', 'https://cdn.example/figure', 'Chest', 'image/gif', 'Chest.gif'],
    ['image', 'https://cdn.example/figure', '', '', 'image.png'],
    ['audio', 'https://cdn.example/voices/17', 'Ward round', 'audio/mpeg', 'Ward round.mp3'],
    ['audio', 'blob:https://app.example/17', undefined, '', 'voice.webm'],
    ['audio', 'https://cdn.example/17', '???', 'audio/ogg', 'image.ogg'],
  ] as const)('names %s %s', (kind, address, title, type, expected) =>
    expect(mediaFileName(kind, address, title, type)).toBe(expected),
  );
});

describe('saving media', () => {
  const downloads: string[] = [];
  const share = vi.fn();

  beforeEach(() => {
    downloads.length = 0;
    share.mockReset().mockResolvedValue(undefined);
    // A plain function is needed here, since `this` has to be the clicked anchor.
    vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
      downloads.push(this.download);
    });
    // A spy needs a method that exists, whereas this works whether or not the test's navigator has
    // `share`. Restoring the mocks does not take it away.
    Object.defineProperty(navigator, 'share', { configurable: true, value: share });
  });
  afterEach(() => vi.restoreAllMocks());

  const onPhone = (platform: 'android' | 'ios') => vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
  const gallery = (answer: { ok: boolean; path?: string }) =>
    vi.spyOn(talvoraBooksWeb, 'saveImageToGallery').mockResolvedValue(answer);

  // The data address is downloaded without a request, so the single 404 answer is left for the
  // second save. The empty address ends before any request, and the one recorded name shows that
  // neither failure clicked an anchor.
  it('downloads in a browser, and says so when the picture cannot be had', async () => {
    expect(await saveImageFile(pixel, 'Chest X-ray')).toEqual({ ok: true });
    vi.spyOn(window, 'fetch').mockResolvedValueOnce(new Response('gone', { status: 404 }));
    expect(await saveImageFile('https://cdn.example/a.png', 'Gone')).toEqual({ ok: false });
    expect(await saveImageFile('', 'Nothing')).toEqual({ ok: false });
    expect(downloads).toEqual(['Chest X-ray.png']);
  });

  it('names the gallery only when the gallery took the picture', async () => {
    onPhone('android');
    const save = gallery({ ok: true, path: ' /Pictures/Talvora ' });
    const saved = await saveImageFile(pixel, 'Chest');
    expect(saved).toEqual({ ok: true, path: '/Pictures/Talvora' });
    expect(save).toHaveBeenCalledWith(
      expect.objectContaining({ filename: 'Chest.png', mimeType: 'image/png', base64: pixel.split(',')[1] }),
    );
    expect(imageSavedMessage(saved.path)).toContain('گالری');
    expect(imageSavedMessage()).toBe('تصویر ذخیره شد');
  });

  // The gallery refuses in each row, which sends the picture on to the share sheet. The last
  // column is the answer for audio, where null means closed by the user. The name x.ogg is ignored
  // on a phone: title and media type give Ward.mp3.
  it.each([
    ['shared', undefined, { ok: true }, true],
    ['closed by the user', new DOMException('Share canceled', 'AbortError'), { ok: false, cancelled: true }, null],
    ['refused', new Error('No app can take this file'), { ok: false }, false],
  ])('reports a share sheet that was %s as such', async (_, failure, image, media) => {
    onPhone('android');
    gallery({ ok: false });
    if (failure) share.mockRejectedValue(failure);
    expect(await saveImageFile(pixel, 'Chest')).toEqual(image);
    expect(await saveMediaFile('data:audio/mpeg;base64,AAAA', { kind: 'audio', title: 'Ward', filename: 'x.ogg' })).toBe(media);
    expect(share).toHaveBeenLastCalledWith(expect.objectContaining({ title: 'Ward.mp3' }));
  });

  // The gallery would accept the picture, so only the platform check can keep it from being
  // called.
  it('asks no gallery on an iPhone', async () => {
    onPhone('ios');
    const save = gallery({ ok: true });
    expect(await saveImageFile(pixel, 'Chest')).toEqual({ ok: true });
    expect(save).not.toHaveBeenCalled();
    expect(share).toHaveBeenCalledOnce();
  });
});
