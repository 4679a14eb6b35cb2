import { inject, Injectable } from '@angular/core';
import { limitMs } from '../stream/chat-stream';
import type { MedicalAiMessage } from '../threads/thread-records';
import { ThreadSync } from '../threads/thread-sync';

/** The written answer may reach this window some moments after its writer has ended. */
const onItsWayMs = 1000;
const askAgainMs = 15_000;

const lockOf = (answerId: string) => `talvora:medical-ai-answer:${answerId}`;

const pause = (ms: number, signal: AbortSignal) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, ms);
    signal.addEventListener('abort', () => (clearTimeout(timer), resolve()), { once: true });
  });

/** No answer is written for longer, whatever the clock of its device says. */
const timeLeft = ({ createdAt }: MedicalAiMessage) => Math.min(limitMs, createdAt + limitMs - Date.now());

/** Whether somebody may still write this answer, in another window or on another device. */
export const mayBeWritten = (answer: MedicalAiMessage) => timeLeft(answer) > 0;

/** Who writes which answer. Other windows see only its beginning, which tells nothing of a writer who is gone. */
@Injectable({ providedIn: 'root' })
export class Writers {
  private readonly sync = inject(ThreadSync);

  /** Other windows know that the answer is being written until the returned function is called, or the page is gone. */
  begin(answerId: string): () => void {
    let end = () => {};
    const isWritten = new Promise<void>((resolve) => (end = resolve));
    if ('locks' in navigator) void navigator.locks.request(lockOf(answerId), () => isWritten).catch(() => {});
    return end;
  }

  /** Ends when nobody writes the answer any more. */
  async gone(answer: MedicalAiMessage, signal: AbortSignal): Promise<void> {
    const isOfThisDevice = !!answer.changedAt;
    // Twice, since the writer may have been about to begin.
    if (isOfThisDevice && 'locks' in navigator) {
      for (let look = 0; look < 2 && !signal.aborted; look++) {
        await navigator.locks.request(lockOf(answer.id), { mode: 'shared', signal }, () => {}).catch(() => {});
        await pause(onItsWayMs, signal);
      }
      return;
    }
    while (mayBeWritten(answer) && !signal.aborted) {
      await pause(Math.min(askAgainMs, timeLeft(answer)), signal);
      if (!signal.aborted && !isOfThisDevice) await this.sync.synchronise();
    }
  }
}
