/*
 * Fills the support desk with invented conversations, so that its inbox has something to show from
 * the start. The same few talks are dealt out in turn to 120 people, and two further people get a
 * thread with every kind of message and a very long one. All times are counted back from a single
 * reading of the clock, and every message goes through one helper that picks the sender and fills
 * in the defaults. The people must be known by their phone numbers before this runs.
 */
import { readFileSync } from 'node:fs';
import { writeTone } from '../documents.ts';
import type { People } from '../people/people.ts';
import type { Person } from '../people/person.ts';
import type { Draft, Past, SupportDesk } from './support-desk.ts';

const minute = 60_000;
const day = 24 * 60 * minute;

type Line = [from: 'user' | 'staff', text: string];

/** Everyday questions to support, each with its answer. The last one waits. */
const talks: Line[][] = [
  [
    ['user', 'سلام، بعد از خرید گوشی جدید چطور کتاب‌های دانلودشده را منتقل کنم؟'],
    ['staff', 'سلام. روی گوشی جدید وارد همان حساب شوید و از «مدیریت دانلود» کتاب‌ها را دوباره بگیرید.'],
    ['user', 'یادداشت‌هایم هم می‌آیند؟'],
    ['staff', 'بله، هایلایت‌ها و یادداشت‌ها روی حساب شما هستند و با اولین ورود دیده می‌شوند.'],
  ],
  [
    ['user', 'فصل ۱۲ کتاب Bedside Cardiology آفلاین باز نمی‌شود.'],
    ['staff', 'روی چند درصد می‌ایستد؟'],
    ['user', 'روی ۸۳ درصد.'],
    ['staff', 'فضای خالی گوشی کم است؛ دست‌کم 2 GB لازم دارد. بعد از خالی کردن، دانلود را ادامه دهید.'],
    ['user', 'درست شد، ممنون 🙏'],
  ],
  [
    ['user', 'Is there an offline package for the drug interactions?'],
    [
      'staff',
      'Yes. Open the drug suite, choose the interactions and tap the download button at the top.\nIt needs about 900 MB.',
    ],
  ],
  [
    ['user', 'کد ورود به شماره‌ام نمی‌رسد.'],
    ['staff', 'لطفاً پیامک‌های تبلیغاتی را با کد ‎*800#‎ فعال کنید و دوباره کد بخواهید.'],
    ['user', 'رسید، ممنون از پیگیری شما.'],
  ],
  [
    ['user', 'در فصل آنتی‌بیوتیک‌ها دوز کودکان برای سفازولین پیدا نمی‌شود.'],
    ['user', 'نسخهٔ برنامه ۷٫۱ است.'],
    ['staff', 'در جستجوی داخل کتاب نام لاتین دارو را بنویسید. راهنما: https://talvora.example/help/search'],
  ],
  [
    ['user', 'حالت شب را از کجا روشن کنم؟'],
    ['staff', 'از منوی بالای صفحه، دکمهٔ ماه.'],
  ],
  [
    ['user', 'می‌خواهم رشتهٔ تخصصی‌ام را در پروفایل عوض کنم.'],
    ['staff', 'در صفحهٔ پروفایل روی «تخصص» بزنید، رشتهٔ جدید را انتخاب و ذخیره کنید.'],
    ['user', 'انجام شد.'],
  ],
];

const peopleInInbox = 120;
/** The first of them wait for an answer. */
const waiting = 14;

/** What filled the desk before the service began: talks of several days with some 120 people. */
export function bringSampleThreads(desk: SupportDesk, people: People): void {
  // The automatic answers in duty.ts are posted under this same number, so old and new replies
  // come from one colleague.
  const [staff] = people.withPhone('09150000001');
  const now = Date.now();

  const bring = (owner: Person, line: Line, at: number, past: Past = {}, draft: Partial<Draft> = {}) => {
    const sender = line[0] === 'staff' ? staff : owner;
    // Messages count as read unless past says otherwise, since it is spread last.
    return desk.bring(owner, sender, { text: line[1], ...draft }, { createdAt: new Date(at), isRead: true, ...past });
  };
  /** Ends at the given time, one line every few minutes. */
  const talk = (owner: Person, lines: Line[], end: number) =>
    lines.forEach((line, place) => bring(owner, line, end - (lines.length - 1 - place) * 4 * minute));

  for (let place = 0; place < peopleInInbox; place++) {
    // The numbers run from 09127001001 to 09127001120, clear of the two used for the special
    // threads below.
    const [owner] = people.withPhone(`0912700${1001 + place}`);
    // Threads end 47 minutes apart: the first 47 minutes ago, the last 5640 minutes, or nearly
    // four days, ago.
    const newest = now - (place + 1) * 47 * minute;
    // One to four older talks come first, the oldest at the start, three days apart.
    for (let earlier = 1 + (place % 4); earlier > 0; earlier--) {
      // At most 4 is added to the place and there are seven talks, so an older talk is never the
      // same as the newest one.
      talk(owner, talks[(place + earlier) % talks.length], newest - earlier * 3 * day);
    }
    const lines = talks[place % talks.length];
    // The first 14 get only the opening question, unread, which shows each of the seven talks
    // waiting twice.
    if (place >= waiting) talk(owner, lines, newest);
    else bring(owner, lines[0], newest, { isRead: false });
  }
  bringRichThread(bring, people.withPhone('09127000001')[0], now);
  bringLongThread(bring, people.withPhone('09127002000')[0], now);
}

type Bring = (owner: Person, line: Line, at: number, past?: Past, draft?: Partial<Draft>) => { id: string };

/** Everything that a message can be: a picture, a recording, an answer, corrected, deleted. */
function bringRichThread(bring: Bring, owner: Person, now: number): void {
  const yesterday = now - day;
  const photo = readFileSync(new URL('../content/images/chest-film.svg', import.meta.url));
  bring(owner, ['user', 'سلام، راهنمای فضای ذخیره‌سازی کجاست؟'], now - 9 * day);
  bring(owner, ['staff', 'راهنما: https://talvora.example/help/storage'], now - 9 * day + 5 * minute);
  const question: Line = ['user', 'سلام. در کتاب Bedside Cardiology از دیشب شکل‌های فصل ۱۲ آفلاین باز نمی‌شوند.'];
  // The id is kept because the answer further down refers to this message.
  const { id } = bring(owner, question, yesterday, { editedAt: new Date(yesterday + minute) });
  // A picture, a recording and a deleted message have no text, but the line still tells who sent
  // them.
  bring(owner, ['user', ''], yesterday + 2 * minute, {}, { media: { kind: 'image', type: 'image/svg+xml', bytes: photo } });
  bring(owner, ['user', ''], yesterday + 3 * minute, { isDeleted: true });
  const answer: Line = ['staff', 'دانلود کتاب نیمه‌کاره مانده؛ از «مدیریت دانلود» ادامه‌اش دهید.'];
  bring(owner, answer, now - 40 * minute, {}, { replyToId: id });
  bring(owner, ['staff', 'روی چند درصد می‌ایستد؟'], now - 39 * minute);
  const voice = { kind: 'voice', type: 'audio/wav', bytes: writeTone() } as const;
  // The only unread message here, and the last, so the thread waits for an answer.
  bring(owner, ['user', ''], now - 34 * minute, { isRead: false }, { media: voice });
}

/** Somebody who has written every day for a year. */
function bringLongThread(bring: Bring, owner: Person, now: number): void {
  const lines = talks.flat();
  const length = 2000;
  // At one message every four hours, 2000 of them reach back 8000 hours, about 333 days, and the
  // last is four hours old.
  for (let place = 0; place < length; place++) {
    const [from, text] = lines[place % lines.length];
    // The texts repeat after all lines have been used, so the number at the end tells them apart
    // and shows gaps or a wrong order.
    bring(owner, [from, `${text} (${place + 1})`], now - (length - place) * 4 * 60 * minute);
  }
}
