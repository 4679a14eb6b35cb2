/*
 * Puts a tour over the app and tells the caller how it ended. A started tour is kept in running
 * together with the resolve of its promise, and its endings, whether from the component or from
 * stop, meet in finish. There the view is destroyed, the tour is marked as seen and the promise is
 * settled.
 */
import { ApplicationRef, createComponent, inject, Injectable, type ComponentRef } from '@angular/core';
import { spotlightTourDonePrefix } from '../../core/settings/storage-keys';
import { readText, removeText, tryWriteText } from '../../core/storage/local-store';
import type { SpotlightStep, SpotlightTourOptions } from './spotlight-tour';
import { isUpdateAsking, SpotlightTourComponent } from './spotlight-tour.component';

interface RunningTour {
  view: ComponentRef<SpotlightTourComponent>;
  id?: string;
  resolve: (isCompleted: boolean) => void;
}

/** Leads the reader over a page, one lit element after the other; at most one tour is on screen. */
@Injectable({ providedIn: 'root' })
export class SpotlightTourService {
  private readonly app = inject(ApplicationRef);
  private running: RunningTour | null = null;

  get isActive(): boolean {
    return !!this.running;
  }

  /**
   * Also true after a skipped or stopped tour, since the mark says that it was seen, not that its
   * last step was reached.
   */
  isCompleted(id: string): boolean {
    return readText(spotlightTourDonePrefix + id) === '1';
  }

  reset(id: string): void {
    removeText(spotlightTourDonePrefix + id);
  }

  /** Ends with the tour: true when the reader went past the last step. */
  start(steps: SpotlightStep[], options: SpotlightTourOptions = {}): Promise<boolean> {
    const { id, force } = options;
    // Refusals resolve to false and leave no mark, so the tour can be offered again later.
    if (!steps.length || this.isActive || isUpdateAsking() || (id && !force && this.isCompleted(id)))
      return Promise.resolve(false);
    return new Promise((resolve) => {
      const view = createComponent(SpotlightTourComponent, { environmentInjector: this.app.injector });
      // The inputs are set before the view is attached: steps is required, and reading it unset
      // during rendering would throw.
      view.setInput('steps', steps);
      view.setInput('options', options);
      view.instance.finished.subscribe((isCompleted) => this.finish(isCompleted));
      view.instance.gaveWay.subscribe(() => this.finish(false, { isSeen: false }));
      document.body.append(view.location.nativeElement);
      this.app.attachView(view.hostView);
      this.running = { view, id, resolve };
    });
  }

  stop(): void {
    this.finish(false);
  }

  /**
   * Escape gives false and yet leaves the mark; only giving way to an update leaves none.
   */
  private finish(isCompleted: boolean, { isSeen = true } = {}): void {
    if (!this.running) return;
    const { view, id, resolve } = this.running;
    // Emptied before the view is destroyed, so that a further call returns at the check above.
    this.running = null;
    view.destroy();
    if (id && isSeen) tryWriteText(spotlightTourDonePrefix + id, '1');
    resolve(isCompleted);
  }
}
