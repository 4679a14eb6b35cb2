/*
 * Posts a ready-made staff reply 25 seconds after a message that nobody has read or followed up,
 * taking the replies in turn across all threads.
 */
import type { People } from '../people/people.ts';
import { lastOf, type DeskThread, type SupportDesk } from './support-desk.ts';

const patienceMs = 25_000;

const answers = [
  'پیامتان رسید. لطفاً نسخهٔ برنامه و مدل دستگاه را هم بنویسید تا دقیق‌تر بررسی کنیم.',
  'ممنون که خبر دادید. همکاران فنی در حال بررسی هستند و نتیجه را همین‌جا می‌نویسیم.',
  'بررسی شد. یک بار از برنامه خارج و دوباره وارد شوید؛ اگر درست نشد، یک تصویر از صفحه بفرستید.',
];

/** Answers whom nobody of the staff has read after a while, so that one person alone can try the chat. */
export class Duty {
  private answered = 0;

  constructor(
    private readonly desk: SupportDesk,
    private readonly people: People,
  ) {}

  waitFor(thread: DeskThread): void {
    const question = lastOf(thread);
    const answer = () => {
      // A newer message makes this timer do nothing, so of several questions in quick succession
      // only the last can be answered.
      if (lastOf(thread) !== question || question?.isRead) return;
      this.desk.markRead(thread, true);
      const [colleague] = this.people.withPhone('09150000001');
      this.desk.post(colleague, { text: answers[this.answered++ % answers.length] }, thread.id);
    };
    // Without unref a waiting answer would keep the process alive.
    setTimeout(answer, patienceMs).unref();
  }
}
