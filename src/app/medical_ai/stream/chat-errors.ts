import { errorTexts } from '../texts';

/** Why an answer ended before its end. */
export type AbortReason =
  | 'stop'
  /** It took too long. */
  | 'limit'
  /** The page was left, or another question took its place. */
  | 'leaving'
  | 'another person';

/** In the form of the platform's own abort errors. */
export class StreamAbortError extends DOMException {
  constructor(readonly reason: AbortReason) {
    super('Medical AI chat stream aborted.', 'AbortError');
  }
}

export const createStreamAbortError = (reason: AbortReason = 'stop') => new StreamAbortError(reason);

export const isStreamAborted = (error: unknown): boolean => (error as Error | null)?.name === 'AbortError';

/** Persian is written with blanks, half-spaces or nothing between the same words. */
const squeezed = (text: string) => text.replace(/[\s\u200c]+/g, '').toLowerCase();

const has =
  (...words: string[]) =>
  (message: string) =>
    words.some((word) => message.includes(squeezed(word)));

/** What the server, the platform and our own code say, and what the reader is told; the first that fits. */
const rules: readonly (readonly [says: (message: string) => boolean, told: string | null])[] = [
  [has('پاسخی از سرور دریافت نشد'), null],
  [has('token is not valid', 'token missing', 'user not found', 'نشست شما منقضی شده'), errorTexts.sessionExpired],
  [(message) => /openaipool/.test(message) && /exhausted|ratelimit/.test(message), errorTexts.busy],
  [has('openai_api_key', 'openai api key'), errorTexts.misconfigured],
  [has('timeout', 'timed out'), errorTexts.tookTooLong],
  [has('image is too large', 'too large for ai analysis'), errorTexts.imageTooLarge],
  [has('fetch failed', 'networkerror', 'failed to fetch'), errorTexts.noConnection],
  [has('medical ai chat stream failed', 'medical ai chat stream is unavailable'), errorTexts.noChat],
  [has('file format', 'unsupported file', 'unrecognized file', 'invalid file format'), errorTexts.audioFormat],
  [has('audio-unsupported', 'voice-decode-failed'), errorTexts.recordingUnsupported],
];

export function chatErrorText(error: unknown): string {
  // Every browser has words of its own for a connection that was lost.
  if (error instanceof TypeError) return errorTexts.noConnection;
  const message = error instanceof Error ? error.message.trim() : '';
  if (!message) return errorTexts.audioFailed;
  const rule = rules.find(([says]) => says(squeezed(message)));
  return rule?.[1] ?? message;
}

const longestErrorText = 600;
const gap = '[\\s\\u200c]*';
const errorWords = new RegExp(
  [
    `خطای?${gap}اتصال`,
    `اتصال${gap}(?:به${gap})?(?:سایت|سرور)`,
    `برقرار${gap}نشد`,
    `ارتباط${gap}با${gap}سرور`,
    `پاسخی${gap}از${gap}سرور`,
    `HTTP${gap}\\d{3}`,
    'failed',
    'error',
    `نا${gap}موفق`,
  ].join('|'),
  'i',
);

/** Whether an answer only reports a failure: nobody wants that as a document. */
export function looksLikeErrorText(text: string): boolean {
  const trimmed = text.trim();
  return !!trimmed && trimmed.length <= longestErrorText && errorWords.test(trimmed);
}
