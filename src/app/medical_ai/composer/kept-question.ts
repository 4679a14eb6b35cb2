import { inject, Injectable } from '@angular/core';
import { isNativeMobile } from '../../core/platform/runtime';
import { medicalAiDraftPrefix, windowNameKey } from '../../core/settings/storage-keys';
import { parseJson, readText, removeText, storedKeys, tryWriteText } from '../../core/storage/local-store';
import { MedicalAiChatService } from '../medical-ai-chat.service';
import { createId } from '../threads/thread-order';

interface WrittenQuestion {
  /** The conversation in which it was being written. */
  threadId: string;
  text: string;
  /** Since when no window shows it. */
  leftAt?: number;
}

/** Earlier versions kept the bare text. */
function readQuestion(key: string): WrittenQuestion | null {
  const text = readText(key);
  const stored = parseJson<Partial<WrittenQuestion>>(text);
  if (typeof stored?.text === 'string') return { threadId: '', text: '', ...stored };
  return text ? { threadId: '', text, leftAt: 1 } : null;
}

/**
 * The question that is being written: it waits for its writer when the page is loaded anew or a phone put the app away.
 * Each window has its own, since two may show two patients; a new one goes on with what a closed one left.
 */
@Injectable({ providedIn: 'root' })
export class KeptQuestion {
  private readonly chat = inject(MedicalAiChatService);
  private isNewWindow = true;
  private windowName = this.nameWindow();

  constructor() {
    window.addEventListener('pagehide', () => this.mark(Date.now()));
    window.addEventListener('pageshow', () => this.mark());
    if ('locks' in navigator && !isNativeMobile()) void this.holdName();
  }

  read(): WrittenQuestion | null {
    const left = this.isNewWindow && !readText(this.key) ? this.lastLeft() : undefined;
    this.isNewWindow = false;
    if (left) {
      const { threadId, text } = readQuestion(left)!;
      removeText(left);
      this.write(threadId, text);
    }
    this.mark();
    return readQuestion(this.key);
  }

  write(threadId: string, text: string): void {
    if (text.trim()) tryWriteText(this.key, JSON.stringify({ threadId, text } satisfies WrittenQuestion));
    else removeText(this.key);
  }

  private get key(): string {
    return `${this.keyOfOwner}:${this.windowName}`;
  }

  private get keyOfOwner(): string {
    return medicalAiDraftPrefix + this.chat.getOwnerKey();
  }

  private mark(leftAt?: number): void {
    const question = readQuestion(this.key);
    if (question && question.leftAt !== leftAt) tryWriteText(this.key, JSON.stringify({ ...question, leftAt }));
  }

  private lastLeft(): string | undefined {
    const isOwn = (key: string) => key === this.keyOfOwner || key.startsWith(`${this.keyOfOwner}:`);
    const leftAt = (key: string) => readQuestion(key)?.leftAt ?? 0;
    const [last] = storedKeys(isOwn).sort((one, other) => leftAt(other) - leftAt(one));
    return last && leftAt(last) ? last : undefined;
  }

  /** A duplicated tab has the name of the first one, too: it takes another, and what it shows along. */
  private async holdName(): Promise<void> {
    const isHeld = (lock: Lock | null) => (lock ? new Promise<never>(() => {}) : true);
    await navigator.locks.request(`${windowNameKey}:${this.windowName}`, { ifAvailable: true }, isHeld);
    const question = readQuestion(this.key);
    sessionStorage.removeItem(windowNameKey);
    this.windowName = this.nameWindow();
    if (question) this.write(question.threadId, question.text);
    await this.holdName();
  }

  private nameWindow(): string {
    try {
      const known = sessionStorage.getItem(windowNameKey);
      this.isNewWindow = !known;
      if (known) return known;
      // A phone has one window, and forgets the names of windows whenever it puts the app away.
      const name = isNativeMobile() ? 'phone' : createId();
      sessionStorage.setItem(windowNameKey, name);
      return name;
    } catch {
      return createId();
    }
  }
}
