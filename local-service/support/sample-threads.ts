import type { People } from '../people/people.ts';
import type { SupportDesk } from './support-desk.ts';

/** What waits for the staff when the service starts: who wrote, and their words. */
const samples: [phone: string, ...texts: string[]][] = [
  ['09120001001', 'سلام، بعد از خرید گوشی جدید چطور کتاب‌های دانلودشده را منتقل کنم؟'],
  ['09120001002', 'در فصل آنتی‌بیوتیک‌ها دوز کودکان برای سفازولین پیدا نمی‌شود.', 'نسخهٔ برنامه ۷٫۱ است.'],
  ['09120001003', 'Is there an offline package for the drug interactions?'],
  ['09120001004', 'رمز عبور جدید رسید، ممنون از پیگیری شما.'],
];

export function bringSampleThreads(desk: SupportDesk, people: People): void {
  for (const [phone, ...texts] of samples) {
    const [sender] = people.withPhone(phone);
    texts.forEach((text) => desk.post(sender, { text }));
  }
}
