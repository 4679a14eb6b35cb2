/*
 * Checks the life of an answer from its last streamed piece to its export: how it ends when broken
 * off, what is shown of it, and which files and documents it may give. Most of the checks are
 * tables of input and expected text that run against pure functions, with messages from the two
 * small builders below. Only the check of table widths needs a real browser layout, since it
 * measures a document inside a frame.
 */
import { answerTitle, buildAnswerExportHtml, isMostlyPersian } from '../exports/answer-document';
import { canExport, canSpeak } from '../exports/answer-exports';
import { StreamAbortError, type AbortReason } from '../stream/chat-errors';
import { errorTexts } from '../texts';
import { threadLastActivityLabel } from '../threads/activity-label';
import type { MedicalAiMessage } from '../threads/thread-records';
import { answerFrom, brokenOffAnswer } from './apply-answer';
import { assistantDisplayContent } from './display-text';
import { exchangesOf } from './exchanges';

/**
 * The content defaults to the id, which suits checks that look only at order and roles; `fields`
 * comes last and overrides any default.
 */
const message = (role: MedicalAiMessage['role'], id: string, fields: Partial<MedicalAiMessage> = {}): MedicalAiMessage => ({
  id,
  role,
  content: id,
  createdAt: 1,
  ...fields,
});
const answer = (content: string, fields = {}) => message('assistant', 'a', { content, ...fields });

describe('answers that end before their end', () => {
  const stopped = '⏹ پاسخ متوقف شد.';
  const aborted = (reason: AbortReason) => new StreamAbortError(reason);
  const lost = new TypeError('Failed to fetch');
  // The placeholder is what the message held before the stream, and the text is what had arrived
  // when the error came. They differ in their effect: with no real text yet, the placeholder
  // decides which stopped notice a user's stop leaves, as in the PDF row.
  const ends: [name: string, placeholder: string, text: string, error: unknown, content: string][] = [
    ['stopped by the user', '', 'half', aborted('stop'), 'half'],
    ['stopped before the first word', '', '', aborted('stop'), stopped],
    [
      'a PDF that was stopped',
      'در حال ساخت PDF…',
      'در حال ساخت PDF…',
      aborted('stop'),
      expect.stringContaining('ساخت PDF متوقف شد'),
    ],
    ['left', '', 'half', aborted('leaving'), `half\n\n${stopped}`],
    ['too long', '', 'half', aborted('limit'), `half\n\n⚠️ ${errorTexts.tookTooLong}`],
    ['a lost line', '', 'half', lost, `half\n\n⚠️ ${errorTexts.noConnection}`],
    ['a lost line before the first word', '', '', lost, `⚠️ ${errorTexts.noConnection}`],
    ['in the middle of a number', '', 'Give 1', lost, `Give 1…\n\n⚠️ ${errorTexts.noConnection}`],
    ['in the middle of a plan', '', 'half\n```pptx-json\n{"ti', lost, `half\n\n⚠️ ${errorTexts.noConnection}`],
  ];
  it.each(ends)('%s', (_name, placeholder, text, error, content) => {
    const ended = brokenOffAnswer(answer(placeholder), text, error);
    // Only a user's stop after real text leaves the bare "half", and only then is `isStopped` set.
    // Every other row either carries its reason in the content or had no text to keep, so the mark
    // must be missing there.
    expect([ended.content, !!ended.isStopped]).toEqual([content, content === 'half']);
  });
});

describe('what an answer shows', () => {
  const image = { generatedImage: { title: 'x' }, generatedImageUrl: '/files/a.png' };
  // The same progress line gives two results: without a file the answer counts as unfinished and
  // reads as stopped, while beside a picture the line is dropped. What remains is then empty, or
  // just the sentence that followed it.
  const shown: [content: string, fields: object, text: string][] = [
    ['', {}, '⏹ پاسخ متوقف شد.'],
    ['در حال ساخت تصویر…', {}, '⏹ پاسخ متوقف شد.'],
    ['در حال ساخت تصویر…', image, ''],
    ['در حال ساخت تصویر…\nتصویر آماده است.', image, 'تصویر آماده است.'],
  ];
  it.each(shown)('"%s" with %j', (content, fields, text) => {
    expect(assistantDisplayContent(answer(content, fields))).toBe(text);
  });

  it('takes a picture only when one was asked for', () => {
    // The same result is applied to both questions, so only the wording of the question can decide
    // whether the picture is kept.
    const result = { success: true as const, message: 'done', imageArtifact: { base64: 'AA', filename: 'x.png' } };
    const asked = (content: string) => answerFrom(answer(''), message('user', 'q', { content }), result).generatedImageBase64;
    expect([asked('یک تصویر بساز'), asked('دوز چقدر است؟')]).toEqual(['AA', undefined]);
  });

  it('offers no document of an error, and no second sound', () => {
    // A warning sign alone does not make an error: the second text is medical advice that begins
    // with one and must stay exportable.
    const passedOn = ['دوز 5 mg', '⚠️ در بارداری ندهید'];
    const keptBack = ['⚠️ HTTP 503', `⚠️ ${errorTexts.tookTooLong}`, '⏹ پاسخ متوقف شد.', ''];
    expect([...passedOn, ...keptBack].map((text) => canExport(answer(text)))).toEqual([true, true, false, false, false, false]);
    expect(canExport(message('user', 'q'))).toBe(false);
    // Nothing had arrived, so `brokenOffAnswer` sets `isReport` on this one. The next call on the
    // same message has "half" as its text, which clears the mark, and the answer can be exported.
    const refused = brokenOffAnswer(answer(''), '', new Error('سهم امروز شما تمام شده است.'));
    expect([refused.content, canExport(refused)]).toEqual(['⚠️ سهم امروز شما تمام شده است.', false]);
    expect(canExport(brokenOffAnswer(refused, 'half', new Error('x')))).toBe(true);
    expect(canSpeak(answer('دوز 5 mg', { generatedAudioUrl: '/files/a.mp3' }))).toBe(false);
  });

  it('stands with its question', () => {
    // Question 1 is followed by another question and stays alone, 3 joins 2, and 4 finds that
    // exchange already answered, so it stands without a question.
    const list = exchangesOf([message('user', '1'), message('user', '2'), message('assistant', '3'), message('assistant', '4')]);
    expect(list.map(({ id }) => id)).toEqual(['1', '2-3', 'prompt-4']);
  });
});

describe('answers as documents', () => {
  // The last long row guards numbers at the limit of 80: 77 letters, a blank and "50" fill it
  // exactly, which would turn 500 mg into 50. The title therefore drops the whole amount and ends
  // after the letters.
  const titles: [string, string][] = [
    ['**Bold**\n\n## The *title*', 'The title'],
    ['---\n\nfirst **line**', 'first line'],
    ['# **HLA-B*57:01** below 50×10**9/L, then 100×10**9/L', 'HLA-B*57:01 below 50×10**9/L, then 100×10**9/L'],
    ['* first item\n* second', 'first item'],
    [`# ${'x'.repeat(90)}`, 'x'.repeat(80)],
    [`# ${'x'.repeat(77)} 500 mg`, 'x'.repeat(77)],
    [' ', 'پاسخ Medical AI'],
  ];
  it.each(titles)('%#', (text, title) => expect(answerTitle(text)).toBe(title));

  it('escape their title, lead from their own side, and are never empty', () => {
    const html = buildAnswerExportHtml('# a < b & c\n\ntext');
    expect(html.match(/a &lt; b &amp; c/g)).toHaveLength(3);
    expect(html).toContain('<html lang="en" dir="ltr">');
    // The text leads from the side of its beginning, whatever most of it is written in.
    const begunInPersian = `${'آ'.repeat(130)}\n${'a '.repeat(300)}`;
    // Here 130 of 430 letters are Persian, so the document is English and runs left to right,
    // while its content still starts from the right. The `[^]*` lets the match run across line
    // breaks.
    expect(buildAnswerExportHtml(begunInPersian)).toMatch(/<html lang="en" dir="ltr">[^]*class="pdf-content" dir="rtl"/);
    // Once as the title and once in the text.
    expect(buildAnswerExportHtml('# مقدار 5–10 mg خوراکی').match(/<bdi dir="ltr" class="measure">5–10 mg</g)).toHaveLength(2);
    // Persian need not be the larger part: 200 of 500 letters are enough.
    expect(isMostlyPersian(`${'آ'.repeat(200)}${'a'.repeat(300)}`)).toBe(true);
    expect(() => buildAnswerExportHtml(' ')).toThrow('خالی');
    expect(() => buildAnswerExportHtml('```pptx-json\n{}```')).toThrow('ناموفق');
  });
});

describe('tables on paper', () => {
  const widthOfPaper = 794;
  const cells = ['Piperacillin-tazobactam', '1,000–2,000 mg/day', 'https://example.org/a/long/address/12', 'CrCl < 30 mL/min'];
  it.each([4, 6, 12])('show the last of %i columns', (columns) => {
    // Each row walks through the four cells from another start, so header and body differ in every
    // column; with 12 columns each cell comes three times.
    const row = (first: number) => Array.from({ length: columns }, (_, place) => cells[(first + place) % cells.length]).join('|');
    const frame = document.createElement('iframe');
    frame.width = String(widthOfPaper);
    // A frame has a document and a layout only once it is attached, so this must come before the
    // writing and measuring.
    document.body.append(frame);
    const paper = frame.contentDocument!;
    paper.write(buildAnswerExportHtml(`Doses\n\n|${row(0)}|\n|${'---|'.repeat(columns)}\n|${row(1)}|`));
    paper.close();
    const page = paper.querySelector('.pdf-content')!.getBoundingClientRect();
    // The last cell must end within the content box; one pixel is left for rounding.
    expect(paper.querySelector('td:last-child')!.getBoundingClientRect().right).toBeLessThanOrEqual(page.right + 1);
    frame.remove();
  });
});

describe('when a conversation was last used', () => {
  const now = Date.parse('2026-01-20T12:00:00Z');
  // Both sides of each limit are tried: 59 and 60 minutes, then an hour short of seven days, which
  // still counts as 6 days, and seven days, which gives a date. A time five minutes ahead reads as
  // now. The expected date is formatted at run time, so it follows the time zone of the machine.
  const ago: [minutes: number, label: string][] = [
    [-5, 'همین الان'],
    [59, '59 دقیقه پیش'],
    [60, '1 ساعت پیش'],
    [7 * 1440 - 60, '6 روز پیش'],
    [
      7 * 1440,
      new Intl.DateTimeFormat('fa-IR', { year: 'numeric', month: 'short', day: 'numeric' }).format(now - 7 * 86_400_000),
    ],
  ];
  it.each(ago)('%i minutes ago', (minutes, label) => {
    const time = now - minutes * 60_000;
    expect(threadLastActivityLabel({ id: 't', title: '', messages: [], updatedAt: time, lastActivity: time }, now)).toBe(label);
  });
});
