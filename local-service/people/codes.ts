import { randomInt } from 'node:crypto';
import type { Outbox } from './outbox.ts';

const waitMs = 2 * 60_000;
const triesPerCode = 5;

interface SentCodes {
  code: string;
  triesLeft: number;
  sentAt: number;
}

/** One-time codes by phone number. */
export class Codes {
  private readonly byPhone = new Map<string, SentCodes>();

  constructor(private readonly outbox: Outbox) {}

  /** False while the last code is still fresh: the next one can be asked for later. */
  send(phone: string): boolean {
    if (Date.now() - (this.byPhone.get(phone)?.sentAt ?? -Infinity) < waitMs) return false;
    const code = String(randomInt(10_000, 100_000));
    this.byPhone.set(phone, { code, triesLeft: triesPerCode, sentAt: Date.now() });
    this.outbox.sendCode(phone, code);
    return true;
  }

  matches(phone: string, code: string): boolean {
    const sent = this.byPhone.get(phone);
    if (!sent || sent.triesLeft === 0) return false;
    if (sent.code === code) return true;
    sent.triesLeft--;
    return false;
  }

  /** A code signs in once. */
  use(phone: string): void {
    this.byPhone.delete(phone);
  }
}
