/*
 * Runs the way of a file from its type to what waits in the composer: finding type and kind,
 * preparing, taking from a paste, and the limit on files per message. Real canvases, files and
 * DataTransfer objects are used, so the tests need a browser that can draw and decode pictures.
 */
import { TestBed } from '@angular/core/testing';
import { RuntimeConfigService } from '../../core/settings/runtime-config.service';
import { attachmentKindOfMime, fileMimeType } from './attachment-types';
import { pastedImages } from './pasted-images';
import { largestFile, prepareAttachment } from './prepare-attachment';
import { WaitingFiles } from './waiting-files';

const file = (name: string, type = '', bytes: number[] | string = 'x') =>
  new File([typeof bytes === 'string' ? bytes : new Uint8Array(bytes)], name, { type });

/**
 * Nothing is drawn on the canvas, so a PNG made here is fully transparent. The two dots in the
 * name show that only the last extension is replaced.
 */
function picture(width: number, height: number, type: string): Promise<File> {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  return new Promise((resolve) => canvas.toBlob((blob) => resolve(new File([blob!], 'a.b.png', { type })), type));
}

describe('attachments', () => {
  // The mime column is expected from fileMimeType and then fed to attachmentKindOfMime, so one row
  // checks both. Parameters such as codecs=opus are cut off, video/webm counts as audio, and a
  // file called just webm has no extension to go by.
  const types: [name: string, type: string, mime: string, kind: string][] = [
    ['a.docx', 'application/octet-stream', 'application/vnd.openxmlformats-officedocument.wordprocessingml.document', 'file'],
    ['a.pdf', 'application/octet-stream', '', 'file'],
    ['a', 'application/pdf', 'application/pdf', 'pdf'],
    ['A.JPG', '', 'image/jpeg', 'image'],
    ['a.svg', 'image/svg+xml', 'image/svg+xml', 'file'],
    ['a.m4a', '', 'audio/mp4', 'audio'],
    ['a.webm', 'video/webm;codecs=opus', 'video/webm', 'audio'],
    ['webm', '', '', 'file'],
  ];
  it.each(types)('%s of type "%s"', (name, type, mime, kind) => {
    expect([fileMimeType(file(name, type)), attachmentKindOfMime(mime)]).toEqual([mime, kind]);
  });

  it('are refused above 15 MiB, and nothing is not sent', async () => {
    await expect(prepareAttachment(null)).rejects.toThrow('فایلی انتخاب نشده است.');
    // One byte above 15,728,640 is refused, while exactly that size passes below.
    const large = new File([new Uint8Array(largestFile + 1)], 'a.zip');
    await expect(prepareAttachment(large)).rejects.toThrow('حداکثر ۱۵ مگابایت');
    expect((await prepareAttachment(new File([new Uint8Array(largestFile)], 'a.zip'))).size).toBe(largestFile);
  });

  it('show pictures at most 1600 pixels wide, on white', async () => {
    const { filename, mimetype, previewUrl, data } = await prepareAttachment(await picture(2000, 1000, 'image/png'));
    expect([filename, mimetype, previewUrl]).toEqual(['a.b.jpg', 'image/jpeg', `data:image/jpeg;base64,${data}`]);
    const image = new Image();
    image.src = previewUrl!;
    await image.decode();
    // The longer side sets the scale: 1600 / 2000 is 0.8, which turns 1000 into 800.
    expect([image.naturalWidth, image.naturalHeight]).toEqual([1600, 800]);
    const canvas = document.createElement('canvas').getContext('2d')!;
    canvas.drawImage(image, 0, 0);
    // Shows the white ground: the transparent picture would otherwise have come out black as a
    // JPEG.
    expect([...canvas.getImageData(5, 5, 1, 1).data]).toEqual([255, 255, 255, 255]);
  });

  it('send small JPEG pictures as they are, also those without name and type, and broken ones too', async () => {
    // Neither name nor type tells what this is, so the kind must come from its first bytes. At 4
    // bytes it is far too small to be redrawn.
    const small = file('photo', '', [0xff, 0xd8, 0xff, 1]);
    expect(await prepareAttachment(small)).toMatchObject({ kind: 'image', mimetype: 'image/jpeg', size: 4, filename: 'photo' });
    // Decoding fails here, and the file still goes out with its own type and bytes.
    const broken = file('x.png', 'image/png', 'no picture');
    expect(await prepareAttachment(broken)).toMatchObject({ kind: 'image', mimetype: 'image/png', data: btoa('no picture') });
  });

  it('take pasted pictures once, and give them names', () => {
    const paste = new DataTransfer();
    const shot = file('blob', 'image/png');
    // The same shot twice must count once and gets a made-up name, the scan keeps its own in spite
    // of capital letters, and the text file is left out.
    for (const one of [shot, shot, file('scan.JPEG', 'image/jpeg'), file('a.txt', 'text/plain')]) paste.items.add(one);
    expect(pastedImages(paste).map(({ name }) => name)).toEqual([expect.stringMatching(/^paste-\d+\.png$/), 'scan.JPEG']);
  });
});

describe('WaitingFiles', () => {
  let waiting: WaitingFiles;
  beforeEach(() => {
    const config = { getMedicalAiMaxAttachmentsPerMessage: () => 8 };
    TestBed.configureTestingModule({ providers: [WaitingFiles, { provide: RuntimeConfigService, useValue: config }] });
    waiting = TestBed.inject(WaitingFiles);
  });
  const texts = (count: number) => Array.from({ length: count }, (_, place) => file(`${place}.txt`));

  it('take what there is room for, and say so', async () => {
    expect(await waiting.add(texts(6))).toBe('');
    // With 6 of 8 places taken, 2 of these 3 files are added and the message names that 2.
    expect(await waiting.add(texts(3))).toBe('فقط 2 فایل دیگر قابل افزودن بود (سقف 8).');
    expect(await waiting.add(texts(1))).toBe('حداکثر 8 فایل در هر پیام مجاز است.');
    expect(waiting.files()).toHaveLength(8);
  });

  it('forget what was still being prepared for somebody else', async () => {
    const added = waiting.add(texts(2));
    // Must already hold before add is awaited, since the composer locks itself by it.
    expect(waiting.isPreparing()).toBe(true);
    waiting.clear();
    expect(await added).toBe('');
    expect([waiting.files().length, waiting.isPreparing()]).toEqual([0, false]);
  });
});
