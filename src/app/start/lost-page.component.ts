import { Location } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, NavigationError, Router } from '@angular/router';
import { commonTexts } from '../core/texts';
import { lostPageTexts } from './texts';
import { PageStateComponent } from '../core/ui/page-state.component';

/**
 * Pages are loaded when they are first opened. One that does not arrive is named here, over the page that the
 * reader wanted to leave, instead of a tap that does nothing.
 */
@Component({
  selector: 'app-lost-page',
  imports: [PageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (lostUrl()) {
      <div class="cover">
        <app-page-state icon="no-connection" tone="offline" [text]="texts.notLoaded" [action]="retry" (act)="tryAgain()" />
        @if (router.navigated) {
          <button type="button" class="t-button t-line" (click)="lostUrl.set('')">{{ texts.stay }}</button>
        }
      </div>
    }
  `,
  styles: `
    .cover {
      position: fixed;
      inset: 0;
      z-index: 10;
      display: flex;
      flex-direction: column;
      align-items: center;
      background: var(--t-page);
    }
    app-page-state {
      padding-bottom: var(--t-3);
    }
  `,
})
export class LostPageComponent {
  protected readonly router = inject(Router);
  private readonly location = inject(Location);
  protected readonly lostUrl = signal('');
  protected readonly texts = lostPageTexts;
  protected readonly retry = commonTexts.retry;

  constructor() {
    this.router.events.pipe(takeUntilDestroyed()).subscribe((event) => {
      if (event instanceof NavigationError) this.lostUrl.set(event.url);
      else if (event instanceof NavigationEnd) this.lostUrl.set('');
    });
  }

  /** Starts the app anew at the wanted page, as a newer version on the server may have replaced its files. */
  protected async tryAgain(): Promise<void> {
    const isReachable = await fetch(document.baseURI, { method: 'HEAD', cache: 'no-store' }).then(
      (reply) => reply.ok,
      () => false,
    );
    if (isReachable) window.location.assign(this.location.prepareExternalUrl(this.lostUrl()));
  }
}
