import { foldSpaces, withoutHalfSpaces } from '../../core/text/fold-text';
import { formatAttachmentLabel } from './attachment-label';
import type { MedicalAiMessage, MedicalAiThread } from './thread-records';

const longestWithoutHit = 72;
const lettersBefore = 18;
const lettersAfter = 42;

export interface FoundThread {
  thread: MedicalAiThread;
  /** Where the words stand; empty when nothing was searched. */
  snippet: string;
}

/** Finds what was typed in any letter case, with or without half-spaces; null when nothing was typed. */
function patternOf(typed: string): RegExp | null {
  const letters = [...withoutHalfSpaces(foldSpaces(typed))].map((letter) => letter.replace(/[\\^$.*+?()[\]{}|/-]/, '\\$&'));
  return letters.length ? new RegExp(letters.join('\u200c*'), 'i') : null;
}

const labelsOf = ({ attachments = [] }: MedicalAiMessage) =>
  attachments.map(({ kind, filename }) => formatAttachmentLabel(kind, filename));

function textsOf({ title, messages, conversationSummary }: MedicalAiThread): string[] {
  const said = messages.flatMap((message) => [message.content, ...labelsOf(message)]);
  return [title, ...said, conversationSummary].map((text) => text?.trim() ?? '');
}

/** A few words around the first place where a conversation says what was typed. */
export function threadMatchSnippet(thread: MedicalAiThread, typed: string): string | undefined {
  const pattern = patternOf(typed);
  const text = pattern && textsOf(thread).find((one) => pattern.test(one));
  return text ? snippetAround(text, typed) : undefined;
}

export function snippetAround(source: string, typed: string): string {
  const text = foldSpaces(source);
  const hit = patternOf(typed)?.exec(text);
  if (!hit) return text.length <= longestWithoutHit ? text : `${text.slice(0, longestWithoutHit).trim()}…`;
  const start = Math.max(0, hit.index - lettersBefore);
  const end = Math.min(text.length, hit.index + hit[0].length + lettersAfter);
  return `${start ? '…' : ''}${text.slice(start, end).trim()}${end < text.length ? '…' : ''}`;
}

export function filterThreads(threads: readonly MedicalAiThread[], typed: string): FoundThread[] {
  if (!foldSpaces(typed)) return threads.map((thread) => ({ thread, snippet: '' }));
  return threads.flatMap((thread) => {
    const snippet = threadMatchSnippet(thread, typed);
    return snippet === undefined ? [] : [{ thread, snippet }];
  });
}
