import { inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { latestRequest } from '../../core/state/latest-request';
import { openPage, type Destination } from './open-page';

/**
 * What was tapped last in the lists of a page, until its own page is there. The list stays meanwhile and marks the entry;
 * whoever taps another one, or leaves, gets that instead. Each page with such lists has its own (`providers: [Opening]`).
 */
@Injectable()
export class Opening {
  private readonly router = inject(Router);
  private readonly requests = latestRequest();
  private readonly tapped = signal<unknown>(null);
  private isOnItsWay = false;
  readonly entry = this.tapped.asReadonly();

  constructor() {
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (event instanceof NavigationStart && !this.isOnItsWay) this.forget();
    });
  }

  /**
   * `findWay` ends with nothing where the entry opens by itself, or cannot. What goes wrong is told only while the entry is
   * still wanted. The second of two quick taps on one entry asks for nothing new.
   */
  async open(entry: unknown, findWay: () => Promise<Destination | null>): Promise<void> {
    if (entry === this.tapped()) return;
    this.takeBack();
    const isCurrent = this.requests.begin();
    this.tapped.set(entry);
    try {
      const way = await findWay();
      if (!way || !isCurrent()) return;
      this.isOnItsWay = true;
      await openPage(this.router, way);
    } catch (error) {
      if (isCurrent()) throw error;
    } finally {
      if (isCurrent()) this.forget();
    }
  }

  /** Something else was chosen on the page, and its address stays the same. */
  takeBack(): void {
    if (this.isOnItsWay) this.router.currentNavigation()?.abort();
    this.forget();
  }

  private forget(): void {
    this.requests.cancel();
    this.tapped.set(null);
    this.isOnItsWay = false;
  }
}
