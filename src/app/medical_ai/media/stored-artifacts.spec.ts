/*
 * Checks how generated files find their answer, are taken away from it again, and get the name
 * they are saved under. Small builders make an answer, a question and a stored record around one
 * fixed start time, so the age of a record is a plain count of minutes. The table rows and single
 * tests run the real functions on these values, with nothing mocked.
 */
import { generatedFileName } from '../exports/save-file';
import type { MedicalAiMessage } from '../threads/thread-records';
import { applyArtifactToMessage, messageHasGeneratedMedia } from './artifacts';
import { messageMediaBlocks } from './media-blocks';
import { withDeckSummary } from './slide-deck';
import { applyStoredArtifactsToMessages, reconcileGeneratedImage, type MedicalAiStoredArtifact } from './stored-artifacts';
import { isPlaceholderFileUrl } from './stored-files';

const minute = 60_000;
const start = Date.parse('2026-01-01T10:00:00Z');
const answer = (fields: Partial<MedicalAiMessage> = {}): MedicalAiMessage => ({
  id: 'a',
  role: 'assistant',
  content: 'x',
  createdAt: start,
  ...fields,
});
/**
 * With a filename the question carries one image attachment, which is what reconcileGeneratedImage
 * looks for; without one the attachments field is absent.
 */
const question = (content: string, filename?: string): MedicalAiMessage => ({
  id: 'q',
  role: 'user',
  content,
  createdAt: start,
  ...(filename && { attachments: [{ kind: 'image', filename }] }),
});
/**
 * The address is built from kind and minutes, so an expected address such as /files/image-2.png
 * tells which record was taken. Negative minutes place a file before the answer began.
 */
const stored = (kind: string, minutes: number, fields: Partial<MedicalAiStoredArtifact> = {}): MedicalAiStoredArtifact => ({
  kind,
  publicUrl: `/files/${kind}-${minutes}.png`,
  storedAt: new Date(start + minutes * minute).toISOString(),
  ...fields,
});

describe('addresses of stored files', () => {
  // Two rows need care. The fourth decodes to Persian letters alone, so no Latin letter or digit
  // is left and it counts as a placeholder. The fifth is a broken escape that cannot be decoded:
  // its raw text is judged instead, and the letters and digits in it make it a real name.
  const addresses: [string, boolean][] = [
    ['', true],
    ['/files/.png', true],
    ['/files/---.png', true],
    ['/files/%D9%82%D9%84%D8%A8.png', true],
    ['/files/%E0%A4%A.png', false],
    ['https://x.org/files/heart-1.png?token=1', false],
    ['data:image/png;base64,/', false],
  ];
  it.each(addresses)('"%s"', (address, isPlaceholder) => expect(isPlaceholderFileUrl(address)).toBe(isPlaceholder));
});

describe('files that the server keeps', () => {
  // In the first row the file of minute 12 falls outside the 600,000 ms (10 minutes) an answer may
  // claim, so the one of minute 2 wins. The third row shows that a message id overrides this
  // window: 99 minutes do no harm there.
  const given: [name: string, records: MedicalAiStoredArtifact[], url: string | undefined][] = [
    ['go to the answer during which they were made', [stored('image', 12), stored('image', 2)], '/files/image-2.png'],
    ['are not given to a later answer', [stored('image', -1)], undefined],
    ['go to the message that they name', [stored('image', 99, { messageId: 'a' })], '/files/image-99.png'],
    ['stay away when they name another', [stored('image', 1, { messageId: 'b' })], undefined],
    ['need a real address', [stored('image', 1, { publicUrl: '/files/.png' })], undefined],
    ['are never the user’s own', [stored('image-upload', 1)], undefined],
  ];
  it.each(given)('%s', (_name, records, url) => {
    expect(applyStoredArtifactsToMessages([answer()], records)[0].generatedImageUrl).toBe(url);
  });

  // The builder gives the upload record the very address that the answer holds as its generated
  // picture, and that match is what takes the picture away.
  it('take back a picture that is only the user’s own', () => {
    const messages = [answer({ generatedImage: { title: 'x' }, generatedImageUrl: '/files/image-upload-1.png' })];
    expect(messageHasGeneratedMedia(applyStoredArtifactsToMessages(messages, [stored('image-upload', 1)])[0])).toBe(false);
  });

  // Rows two and three differ in the wording of the question: with a photo attached, a picture
  // stays only if one was asked for. In the last row one was asked for, but the names match once
  // case is ignored, so it is the user's own photo.
  const pictures: [question: MedicalAiMessage, made: string, stays: boolean][] = [
    [question('یک تصویر از قلب بساز'), 'heart.png', true],
    [question('درباره این تصویر توضیح بده', 'ecg.jpg'), 'made.png', false],
    [question('یک تصویر از قلب بساز', 'ecg.jpg'), 'made.png', true],
    [question('یک تصویر از قلب بساز', 'ECG.jpg'), 'ecg.JPG', false],
  ];
  it.each(pictures)('a picture for %#', (asked, filename, stays) => {
    const held = answer({ generatedImage: { title: 'x', filename }, generatedImageBase64: 'AA' });
    expect(messageHasGeneratedMedia(reconcileGeneratedImage(held, asked, { filename, base64: 'AA' }))).toBe(stays);
  });
});

describe('files that come with an answer', () => {
  it('are held until they have a real address', () => {
    // The address is trimmed, and once it is real the bytes are no longer held.
    const kept = applyArtifactToMessage(answer(), 'pdf', { base64: 'AA', publicUrl: ' /files/a.pdf ' });
    expect([kept.generatedPdfUrl, kept.generatedPdfBase64]).toEqual(['/files/a.pdf', undefined]);
    const held = applyArtifactToMessage(answer(), 'image', { base64: 'AA', publicUrl: '/files/%D9%82.png' });
    expect(messageMediaBlocks(held)[0].previewUrl).toBe('data:image/png;base64,AA');
    // A blank base64 counts as no file at all, and toBe demands the same object back, not an equal
    // copy.
    const unchanged = answer();
    expect(applyArtifactToMessage(unchanged, 'image', { base64: ' ' })).toBe(unchanged);
  });

  it('a deck is known by its plan, and a stored one keeps what is known of it', () => {
    const plan = (text: string) => `x\n\`\`\`pptx-json\n${text}\n\`\`\``;
    const planned = withDeckSummary(answer({ content: plan('{"title":" Sepsis ","slides":[1,2]}') }));
    expect(planned.pptxDeck).toEqual({ title: 'Sepsis', slideCount: 2 });
    expect(messageMediaBlocks(planned)).toMatchObject([{ kind: 'pptx', title: 'Sepsis', slideCount: 2 }]);
    // No slides, JSON that breaks off, a bare null and a title that is no string: none is a usable
    // plan. The old summary has no file behind it, so it must not produce a block either.
    for (const text of ['{"title":"x","slides":[]}', '{"title":', 'null', '{"title":7,"slides":[1]}']) {
      expect(messageMediaBlocks(answer({ content: plan(text), pptxDeck: { title: 'old', slideCount: 3 } }))).toEqual([]);
    }
    // Here a file address is present, so the summary stays although the text holds no plan.
    const deck = { title: 'Kept', slideCount: 5 };
    expect(withDeckSummary(answer({ pptxUrl: '/files/a.pptx', pptxDeck: deck })).pptxDeck).toEqual(deck);
  });

  // A filename is cut to its last path part, while a title keeps its parts and loses the
  // separators: "../a/b" becomes "ab". A name that is only a hidden-file name gives way to the
  // title, and a stem of 200 characters is cut to 80.
  const names: [filename: string, title: string, saved: string][] = [
    ['../../etc/passwd.pdf', '', 'passwd.pdf'],
    ['..\\..\\x\u0000y.pdf', '', 'xy.pdf'],
    ['.hidden', 'قلب و عروق', 'قلب و عروق.pdf'],
    ['', '../a/b', 'ab.pdf'],
    ['report', '', 'report.pdf'],
    ['', '', 'medical-document.pdf'],
    [`${'x'.repeat(200)}.pdf`, '', `${'x'.repeat(80)}.pdf`],
  ];
  it.each(names)('"%s" of "%s" is saved as %s', (filename, title, saved) => {
    expect(generatedFileName({ kind: 'pdf', info: { title, filename } })).toBe(saved);
  });
});
