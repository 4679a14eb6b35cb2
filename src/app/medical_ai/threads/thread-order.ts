import { cutText } from '../../core/text/cut-text';
import { foldSpaces } from '../../core/text/fold-text';
import { threadTexts } from '../texts';
import { formatAttachmentLabel } from './attachment-label';
import type { MedicalAiAttachmentRef, MedicalAiMessage, MedicalAiThread } from './thread-records';

const longestTitle = 42;

const positive = (value: unknown): number => (Number(value) > 0 ? Number(value) : 0);

/** When something last happened in a conversation, 0 when nothing tells. */
export function threadActivityTime({ lastActivity, updatedAt, messages }: MedicalAiThread): number {
  return (
    positive(lastActivity) ||
    positive(updatedAt) ||
    positive(messages.findLast(({ createdAt }) => positive(createdAt))?.createdAt)
  );
}

export function withActivityTimes(thread: MedicalAiThread): MedicalAiThread {
  const time = threadActivityTime(thread);
  if (!time) return thread;
  const lastActivity = positive(thread.lastActivity) || time;
  const updatedAt = positive(thread.updatedAt) || time;
  if (lastActivity === thread.lastActivity && updatedAt === thread.updatedAt) return thread;
  return { ...thread, lastActivity, updatedAt };
}

/** Dated after all that was said before, also by a device whose clock is slow: what is older gives way elsewhere. */
export function touchThread(thread: MedicalAiThread, now = Date.now()): MedicalAiThread {
  const last = Math.max(threadActivityTime(thread), positive(thread.messages.at(-1)?.createdAt));
  const time = Math.max(now, last + 1);
  return { ...thread, lastActivity: time, updatedAt: time };
}

/** A question and its answer have one time: what another device says meanwhile never comes between them. */
export function withExchange(thread: MedicalAiThread, exchange: readonly MedicalAiMessage[]): MedicalAiThread {
  const touched = touchThread(thread);
  const time = touched.lastActivity;
  const messages = [...thread.messages, ...exchange.map((message) => ({ ...message, createdAt: time, changedAt: time }))];
  return { ...touched, messages, title: deriveThreadTitle(messages) };
}

/** The most recent first; equal times keep their order. */
export function sortThreadsByActivity(threads: readonly MedicalAiThread[]): MedicalAiThread[] {
  return threads.map(withActivityTimes).sort((one, other) => threadActivityTime(other) - threadActivityTime(one));
}

/** What a store or the server holds, without what is no conversation. */
export function normalizeThreads(threads: unknown): MedicalAiThread[] {
  if (!Array.isArray(threads)) return [];
  const isThread = (one: Partial<MedicalAiThread> | null) => !!one?.id && Array.isArray(one.messages) && !one.isDeleted;
  return sortThreadsByActivity(threads.filter(isThread));
}

export function createId(): string {
  return `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 10)}`;
}

export function createThread(): MedicalAiThread {
  const now = Date.now();
  return { id: createId(), title: threadTexts.newThread, messages: [], updatedAt: now, lastActivity: now };
}

export function createMessage(
  role: MedicalAiMessage['role'],
  content = '',
  attachments: MedicalAiAttachmentRef[] = [],
): MedicalAiMessage {
  const message: MedicalAiMessage = { id: createId(), role, content: content.trim(), createdAt: Date.now() };
  return attachments.length ? { ...message, attachments } : message;
}

/** The first question, as far as it fits. */
export function deriveThreadTitle(messages: readonly MedicalAiMessage[]): string {
  const first = messages.find(({ role, content, attachments }) => role === 'user' && (content?.trim() || attachments?.length));
  const [file] = first?.attachments ?? [];
  const text = foldSpaces(first?.content?.trim() || (file ? formatAttachmentLabel(file.kind || 'pdf', file.filename) : ''));
  if (!text) return threadTexts.newThread;
  return text.length <= longestTitle ? text : `${cutText(text, 0, longestTitle).trim()}…`;
}
