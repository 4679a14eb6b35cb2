import { Injectable } from '@angular/core';
import type { PreloadingStrategy, Route } from '@angular/router';
import { defer, EMPTY, from, mergeMap, type Observable } from 'rxjs';
import { whenIdle } from '../core/ui/when-idle';
import { keepCompiled } from './keep-compiled';

/** Where most readers go from the page that they are on; the others follow in the order of the route table. */
const likelyFirst = ['home', 'bookhub', 'book-content', 'reference', 'content-outline', 'content-viewer', 'books'];

const rankOf = ({ path = '' }: Route) => (likelyFirst.indexOf(path) + 1 || likelyFirst.length + 1) - 1;

/**
 * Loads the other pages behind the first one, one after the other and while nothing else is to do: all at once they
 * would hold up the very page that the reader waits for.
 */
@Injectable({ providedIn: 'root' })
export class PreloadWhenIdle implements PreloadingStrategy {
  private readonly waiting: { rank: number; load: () => Promise<unknown> }[] = [];
  private isRunning = false;

  preload(route: Route, load: () => Observable<unknown>): Observable<unknown> {
    return defer(() => from(this.inTurn(rankOf(route), load))).pipe(mergeMap(() => EMPTY));
  }

  private inTurn(rank: number, load: () => Observable<unknown>): Promise<void> {
    return new Promise((resolve) => {
      const whole = () => new Promise<void>((done) => load().subscribe({ complete: done, error: () => done() }));
      const place = this.waiting.findIndex((other) => other.rank > rank);
      this.waiting.splice(place < 0 ? this.waiting.length : place, 0, { rank, load: () => whole().then(resolve) });
      void this.run();
    });
  }

  private async run(): Promise<void> {
    if (this.isRunning) return;
    this.isRunning = true;
    await whenIdle();
    await keepCompiled();
    for (let next = this.waiting.shift(); next; next = this.waiting.shift()) {
      await next.load();
      await whenIdle();
    }
    this.isRunning = false;
  }
}
