import { randomInt } from 'node:crypto';
import type { Outbox } from './outbox.ts';

const waitMs = 2 * 60_000;
const codesPerWait = 3;
const triesPerCode = 5;

interface SentCodes {
  code: string;
  triesLeft: number;
  sentAt: number[];
}

/** One-time codes by phone number. */
export class Codes {
  private readonly byPhone = new Map<string, SentCodes>();

  constructor(private readonly outbox: Outbox) {}

  /** False when this number has had its share of codes for now. */
  send(phone: string): boolean {
    const recent = (this.byPhone.get(phone)?.sentAt ?? []).filter((time) => Date.now() - time < waitMs);
    if (recent.length >= codesPerWait) return false;
    const code = String(randomInt(10_000, 100_000));
    this.byPhone.set(phone, { code, triesLeft: triesPerCode, sentAt: [...recent, Date.now()] });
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
    const sent = this.byPhone.get(phone);
    if (sent) sent.triesLeft = 0;
  }
}
