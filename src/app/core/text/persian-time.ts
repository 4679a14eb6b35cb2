/**
 * The support team works on Tehran time, so the whole chat does, whatever the device's own zone is. Most pages show no
 * time, and the browser takes a while to make a format.
 */
function inTehran(fields: Intl.DateTimeFormatOptions): () => Intl.DateTimeFormat {
  let made: Intl.DateTimeFormat | undefined;
  return () => (made ??= new Intl.DateTimeFormat('fa-IR-u-ca-persian', { timeZone: 'Asia/Tehran', ...fields }));
}

const clock = inTehran({ hour: '2-digit', minute: '2-digit', hourCycle: 'h23' });
const dayNumber = inTehran({ year: 'numeric', month: '2-digit', day: '2-digit' });
const dayOfMonth = inTehran({ day: 'numeric' });
const monthName = inTehran({ month: 'long' });
const yearParts = inTehran({ year: 'numeric', month: 'numeric' });

export const today = 'امروز';
export const yesterday = 'دیروز';

const dayMs = 86_400_000;

export function toPersianDigits(value: unknown): string {
  return String(value).replace(/[0-9]/g, (digit) => String.fromCharCode(0x06f0 + Number(digit)));
}

/** The moment that a server's text names, or null. */
export function readMoment(value: unknown): Date | null {
  const date = new Date((value as string) || NaN);
  return Number.isNaN(date.getTime()) ? null : date;
}

/** Equal for two moments of the same day. */
export function dayKey(date: Date): string {
  return dayNumber().format(date);
}

/** "today" and "yesterday" where they fit. */
export function relativeDay(key: string): string | null {
  const now = Date.now();
  if (key === dayKey(new Date(now))) return today;
  return key === dayKey(new Date(now - dayMs)) ? yesterday : null;
}

export interface PersianDay {
  day: string;
  month: string;
  /** Left out in the current year. */
  year?: string;
}

/** The year alone is formatted with an era, hence the parts. */
const yearOf = (date: Date) =>
  yearParts()
    .formatToParts(date)
    .find(({ type }) => type === 'year')?.value ?? '';

export function persianDay(date: Date): PersianDay {
  const year = yearOf(date);
  const named = { day: dayOfMonth().format(date), month: monthName().format(date) };
  return year === yearOf(new Date()) ? named : { ...named, year };
}

/** Hour and minute, or nothing for what is no time. */
export function formatPersianTime(value: unknown): string {
  const date = readMoment(value);
  return date ? clock().format(date) : '';
}

/** When a conversation's last message came: the hour today, else the day. */
export function formatConversationTime(value: unknown): string {
  const date = readMoment(value);
  if (!date) return '';
  const relative = relativeDay(dayKey(date));
  if (relative === today) return clock().format(date);
  if (relative) return relative;
  const { day, month, year } = persianDay(date);
  return [day, month, year].filter(Boolean).join(' ');
}
