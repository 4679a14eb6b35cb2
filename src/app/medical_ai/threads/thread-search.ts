import { cutText } from '../../core/text/cut-text';
import { foldSpaces, foldText, unseenSigns, withoutUnseenSigns } from '../../core/text/fold-text';
import { formatAttachmentLabel } from './attachment-label';
import type { MedicalAiMessage, MedicalAiThread } from './thread-records';

const longestWithoutHit = 72;
const lettersBefore = 18;
const lettersAfter = 42;

/** Finds what was typed in any letter case, with or without half-spaces; null when nothing was typed. */
function patternOf(typed: string): RegExp | null {
  const letters = [...withoutUnseenSigns(foldSpaces(typed))].map((letter) => letter.replace(/[\\^$.*+?()[\]{}|/-]/, '\\$&'));
  return letters.length ? new RegExp(letters.join(`[${unseenSigns}]*`), 'i') : null;
}

const labelsOf = ({ attachments = [] }: MedicalAiMessage) =>
  attachments.map(({ kind, filename }) => formatAttachmentLabel(kind, filename));

function textsOf({ title, messages, conversationSummary }: MedicalAiThread): string[] {
  const said = messages.flatMap((message) => [message.content, ...labelsOf(message)]);
  return [title, ...said, conversationSummary].map((text) => text?.trim() ?? '');
}

const folded = new WeakMap<MedicalAiThread, string>();

/** Whether a conversation says it anywhere; long ones are made comparable once, not with every key. */
function says(thread: MedicalAiThread, typed: string): boolean {
  const text = folded.get(thread) ?? foldText(textsOf(thread).join('\n'));
  folded.set(thread, text);
  return text.includes(foldText(foldSpaces(typed)));
}

/** A few words around the first place where a conversation says what was typed; nothing while nothing was. */
export function threadMatchSnippet(thread: MedicalAiThread, typed: string): string | undefined {
  const pattern = patternOf(typed);
  const text = pattern && textsOf(thread).find((one) => pattern.test(one));
  return text ? snippetAround(text, typed) : undefined;
}

export function snippetAround(source: string, typed: string): string {
  const text = foldSpaces(source);
  const hit = patternOf(typed)?.exec(text);
  if (!hit) return text.length <= longestWithoutHit ? text : `${cutText(text, 0, longestWithoutHit).trim()}…`;
  const start = Math.max(0, hit.index - lettersBefore);
  const end = Math.min(text.length, hit.index + hit[0].length + lettersAfter);
  return `${start ? '…' : ''}${cutText(text, start, end).trim()}${end < text.length ? '…' : ''}`;
}

export const filterThreads = (threads: readonly MedicalAiThread[], typed: string): readonly MedicalAiThread[] =>
  foldSpaces(typed) ? threads.filter((thread) => says(thread, typed)) : threads;
