/*
 * Turns the age of a conversation's last activity into a short label, rounding down: 90 minutes
 * count as one hour, and seven full days give a date.
 */
import { activityTexts } from '../texts';
import { threadActivityTime } from './thread-order';
import type { MedicalAiThread } from './thread-records';

const day = new Intl.DateTimeFormat('fa-IR', { year: 'numeric', month: 'short', day: 'numeric' });

/** How long ago something last happened in a conversation; after a week its day. */
export function threadLastActivityLabel(thread: MedicalAiThread, now = Date.now()): string {
  const time = threadActivityTime(thread);
  // Zero, or a time that no Date can hold, gives an empty label; formatting the latter would
  // throw.
  if (!time || Number.isNaN(new Date(time).getTime())) return '';
  const minutes = Math.floor((now - time) / 60_000);
  if (minutes < 1) return activityTexts.now;
  if (minutes < 60) return activityTexts.minutes(minutes);
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return activityTexts.hours(hours);
  const days = Math.floor(hours / 24);
  return days < 7 ? activityTexts.days(days) : day.format(time);
}
