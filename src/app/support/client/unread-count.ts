import { Watched } from '../../core/state/watched';

/** An unread count as last seen; `previous` is null until a poll of this user has succeeded. */
export class UnreadCount {
  readonly shown = new Watched(0);
  private previous: number | null = null;

  /** Takes the server's count, whatever it wrote there, and answers whether there is something new. */
  take(value: unknown): { isFirst: boolean; hasRisen: boolean } {
    const { previous } = this;
    const count = Math.max(0, Number(value) || 0);
    this.shown.set(count);
    this.previous = count;
    return { isFirst: previous === null, hasRisen: count > (previous ?? 0) };
  }

  forget(): void {
    this.shown.set(0);
    this.previous = null;
  }
}
