import { Injectable } from '@angular/core';

/** While the reader is being shown around, nothing that can wait asks for attention. */
@Injectable({ providedIn: 'root' })
export class QuietTimeService {
  private over: Promise<void> = Promise.resolve();

  /** Ends with the returned function. */
  begin(): () => void {
    let end!: () => void;
    const ended = new Promise<void>((resolve) => (end = resolve));
    this.over = Promise.all([this.over, ended]).then(() => undefined);
    return end;
  }

  async ended(): Promise<void> {
    for (let seen: Promise<void> | null = null; seen !== this.over;) await (seen = this.over);
  }
}
