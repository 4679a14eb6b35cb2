import { inject, Injectable } from '@angular/core';
import { ConnectivityService } from '../transport/connectivity.service';

const limitMs = 3000;

/**
 * Last work of a session: what only its user may still send to the server. It runs before the server is told
 * of the sign-out, online only; neither a failure nor a slow answer holds the sign-out up.
 */
@Injectable({ providedIn: 'root' })
export class BeforeSignOutService {
  private readonly connectivity = inject(ConnectivityService);
  private readonly registered = new Set<() => Promise<unknown>>();

  /** Registers work for every later sign-out; the returned function takes it back. */
  register(work: () => Promise<unknown>): () => void {
    this.registered.add(work);
    return () => this.registered.delete(work);
  }

  async run(): Promise<void> {
    if (!this.registered.size || !this.connectivity.isOnline) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const limit = new Promise<void>((resolve) => (timer = setTimeout(resolve, limitMs)));
    const work = Promise.allSettled([...this.registered].map(async (piece) => piece()));
    await Promise.race([work, limit]);
    clearTimeout(timer);
  }
}
