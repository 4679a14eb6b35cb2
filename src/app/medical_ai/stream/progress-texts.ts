import { foldSpaces } from '../../core/text/fold-text';
import { messageHasGeneratedMedia } from '../media/artifacts';
import { answerTexts } from '../texts';
import type { MedicalAiMessage } from '../threads/thread-records';
import {
  audioRequestPattern,
  htmlRequestPattern,
  imageRequestPattern,
  pdfRequestPattern,
  slidesRequestPattern,
  videoRequestPattern,
} from './request-intents';

/** What stands in an answer while a file is being made, and the requests that lead there, tried in this order. */
const progressOf: readonly (readonly [text: string, request: RegExp | null])[] = [
  ['در حال ساخت ویدئو (ممکن است چند دقیقه طول بکشد)…', videoRequestPattern],
  ['در حال ساخت تصویر…', imageRequestPattern],
  ['در حال ساخت خروجی صوتی…', audioRequestPattern],
  ['در حال ساخت PDF…', pdfRequestPattern],
  ['در حال ساخت فایل HTML…', htmlRequestPattern],
  ['در حال ساخت پاورپوینت…', slidesRequestPattern],
  // Only the server says this.
  ['در حال بررسی تصویر…', null],
];

export const generationProgressTexts: readonly string[] = progressOf.map(([text]) => text);

export function progressTextForRequest(typed: string): string | undefined {
  const text = typed.trim();
  return text ? progressOf.find(([, request]) => request?.test(text))?.[0] : undefined;
}

const folded = (text: string) => foldSpaces(text.replace(/…/g, '...'));
const knownTexts = new Set(generationProgressTexts.map(folded).flatMap((text) => [text, text + text, `${text} ${text}`]));
const longestProgress = 90;
/** "در حال ساخت یک فایل PDF…", in the server's own words. An answer may begin alike: "در حال بررسی درد قفسهٔ سینه، …". */
const fileInTheMaking = new RegExp(
  '^در حال[\\s\\u200c]*(?:ساخت|تولید|تهیه)[\\s\\u200c]*(?:یک[\\s\\u200c]+)?(?:ویدئو|ویدیو|تصویر|عکس|PDF|پی[\\s\\u200c]*دی[\\s\\u200c]*اف|HTML|' +
    'اچ[\\s\\u200c]*تی[\\s\\u200c]*ام[\\s\\u200c]*ال|صدا|صوتی|خروجی[\\s\\u200c]*صوتی|پاورپوینت|فایل).*\\.\\.\\.$',
  'i',
);

/** Whether a text only tells that a file is being made. */
export function isGenerationProgressText(text: string): boolean {
  // Asked with every piece of an answer and for every message of a conversation: long texts are not read through.
  if (!/^\s*در\s+حال\s/.test(text) || text.length > 2 * longestProgress) return false;
  const line = folded(text);
  if (knownTexts.has(line)) return true;
  return line.length < longestProgress && !text.trim().includes('\n') && fileInTheMaking.test(line);
}

/** The answer so far with its next piece: the first real piece takes the place of a progress text. */
export function mergeStreamDelta(answer: string, delta: string): string {
  if (!delta || !isGenerationProgressText(answer)) return answer + delta;
  if (!isGenerationProgressText(delta)) return delta;
  return delta.length >= answer.length ? delta : answer;
}

/** An answer that nobody wrote to its end: empty, or still telling that a file is on its way. */
export function isUnfinishedAnswer(message: MedicalAiMessage): boolean {
  const { role, content } = message;
  return role === 'assistant' && (!content.trim() || isGenerationProgressText(content)) && !messageHasGeneratedMedia(message);
}

/** What an answer says that ended before its first word. */
export function stoppedText(content: string): string {
  return content.includes('PDF') ? answerTexts.stoppedPdf : answerTexts.stopped;
}
