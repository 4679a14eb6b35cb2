export interface SentMessage {
  to: string;
  text: string;
  code?: string;
}

/** Text messages that a real service would send to phones. They stay here, on this machine. */
export class Outbox {
  private readonly sent: SentMessage[] = [];

  constructor(private readonly print: (line: string) => void) {}

  sendCode(to: string, code: string): void {
    this.sent.push({ to, code, text: `کد تأیید تالورا: ${code}` });
    this.print(`Code for ${to}: ${code}`);
  }

  /** The console tells where the message lies, not what it says. */
  sendSecret(to: string, text: string): void {
    this.sent.push({ to, text });
    this.print(`A message for ${to} waits at /local/messages?to=${encodeURIComponent(to)}`);
  }

  to(recipient: string): SentMessage[] {
    return this.sent.filter((message) => message.to === recipient);
  }
}
