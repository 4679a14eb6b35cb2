import { inject, Injectable } from '@angular/core';
import { from, of, ReplaySubject, switchMap, type Observable } from 'rxjs';
import { ApiClient, type ApiCallOptions } from './api-client';

/** An answer that nobody took by then is not needed, or no longer fresh. */
const keptMs = 60_000;

/** What the host page asked for while the app was on its way. */
interface HostPageCall {
  call: string;
  /** Null when none came. */
  answer: Promise<unknown>;
}

/** One call that leaves before the page that needs its answer has been loaded. */
@Injectable({ providedIn: 'root' })
export class EarlyCall {
  private readonly api = inject(ApiClient);
  private sent: { call: string; answer: Observable<unknown> } | null = null;

  send(path: string, body: unknown, options?: ApiCallOptions): void {
    const answer = new ReplaySubject<unknown>(1);
    const sent = { call: JSON.stringify([path, body]), answer };
    this.sent = sent;
    const ask = () => this.api.postPlain(path, body, options);
    const hostPage = window as { talvoraEarlyCall?: HostPageCall };
    const { talvoraEarlyCall: asked } = hostPage;
    // A long article would stay in memory with it.
    delete hostPage.talvoraEarlyCall;
    const isAsked = asked?.call === sent.call;
    (isAsked ? from(asked.answer).pipe(switchMap((reply) => (reply ? of(reply) : ask()))) : ask()).subscribe(answer);
    setTimeout(() => this.sent === sent && (this.sent = null), keptMs);
  }

  /**
   * The answer to the very same call, sent for the same person and session. It is given once: whoever asks again wants
   * a new one.
   */
  take<T>(path: string, body: unknown): Observable<T> | null {
    if (this.sent?.call !== JSON.stringify([path, body])) return null;
    const { answer } = this.sent;
    this.sent = null;
    return answer as Observable<T>;
  }
}
