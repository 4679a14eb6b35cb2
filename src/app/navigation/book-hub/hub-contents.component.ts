/*
 * Connects the general contents card to the state of this hub. The level, its name, loading and
 * errors flow from HubContents into the card, and taps, steps back and retries flow from the card
 * to the same service, so nothing is kept here.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { ContentsCardComponent } from '../../article/contents/contents-card.component';
import { openPage, signInFirst } from '../../article/ways/open-page';
import { HubBook } from './hub-book';
import { HubContents } from './hub-contents';

/** The card with a level of the book's contents. */
@Component({
  selector: 'app-hub-contents',
  imports: [ContentsCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <app-contents-card
      [items]="contents.tocItems()"
      [name]="contents.tocParentName()"
      [canGoUp]="contents.canGoBackInToc()"
      [loading]="contents.loadingToc()"
      [opening]="contents.opening.entry()"
      [error]="contents.tocError()"
      [isPersian]="contents.isPersian()"
      (picked)="contents.onTocItemClick($event)"
      (wentUp)="contents.onTocBack()"
      (retried)="contents.loadTocLevel()"
      (signedIn)="signIn()"
    />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
    }
    app-contents-card {
      min-height: 0;
    }
  `,
})
export class HubContentsComponent {
  private readonly hub = inject(HubBook);
  private readonly router = inject(Router);
  protected readonly contents = inject(HubContents);

  /**
   * Leads to the sign-in with the hub's own address as the way back, so that the reader returns to
   * this book.
   */
  protected signIn(): void {
    void openPage(this.router, signInFirst(this.hub.returnUrl()));
  }
}
