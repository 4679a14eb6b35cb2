import { Location } from '@angular/common';
import { inject, type ComponentRef } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { findRoute } from '../core/back/back-rules';
import { putAwayWays } from '../core/back/ways-of-person';
import { AuthService } from '../core/session/auth.service';
import { DialogsService } from '../core/ui/dialogs.service';
import { noPage } from './routes';
import { rememberScrolling } from './scrolled-parts';

/** A page as the screen kit keeps it once it was left, to show it again as it was. */
interface KeptPage {
  element: HTMLElement;
  ref: ComponentRef<unknown>;
  unlistenEvents(): void;
}

interface PutAway {
  pages: KeptPage[];
  scrollBack: () => void;
  bringWaysBack: () => void;
  isOwnerHere: () => boolean;
}

const hiddenClass = 'ion-page-hidden';

/** The kit's own record of its pages, the newest last. It has no other way to end some of them. */
interface PageStack {
  containerEl: HTMLElement;
  views: KeptPage[];
  activeView?: KeptPage;
}

export const stackOf = (outlet: IonRouterOutlet) => outlet['stackCtrl'] as PageStack;

const pause = (ms: number) => new Promise((next) => setTimeout(next, ms));

/**
 * Pages hold what somebody read, typed and marked. However a session ends, they go before the next person, or a guest, sees
 * anything, and the one in sight opens anew. They come back as they were when the same person signs in next.
 * What a guest has opened goes on after signing in.
 */
export class PagesOfPerson {
  private readonly auth = inject(AuthService);
  private readonly dialogs = inject(DialogsService);
  private readonly location = inject(Location);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  /** Tells whether the person whose pages are open is still here; nothing while only a guest was. */
  private isOwnerHere?: () => boolean;
  private putAway?: PutAway;

  /** To be made before any page, so that no page hears of the change while it still shows. */
  constructor(private readonly outlet: () => IonRouterOutlet) {
    this.auth.session$.pipe(takeUntilDestroyed()).subscribe(() => this.follow());
  }

  private follow(): void {
    if (this.isOwnerHere && !this.isOwnerHere()) {
      this.forget();
      this.putAway = { ...this.takePages(), bringWaysBack: putAwayWays(), isOwnerHere: this.isOwnerHere };
      this.isOwnerHere = undefined;
      void this.fillScreen();
    }
    if (!this.auth.session || this.isOwnerHere) return;
    this.isOwnerHere = this.auth.whileSameUser();
    if (this.putAway?.isOwnerHere()) this.bringBack();
    else this.forget();
  }

  /** All pages but the one in sight, if that follows the session. */
  private takePages(): Pick<PutAway, 'pages' | 'scrollBack'> {
    const stack = stackOf(this.outlet());
    const shown = stack.activeView;
    const staying = this.isFollowing ? shown : undefined;
    const pages = stack.views.filter((page) => page !== staying);
    if (!staying)
      for (const event of ['ionViewWillLeave', 'ionViewDidLeave']) shown?.element.dispatchEvent(new CustomEvent(event));
    stack.activeView = staying;
    stack.views = staying ? [staying] : [];
    const scrolled = pages.map(({ element, ref }) => {
      ref.changeDetectorRef.detach();
      element.classList.remove(hiddenClass);
      return rememberScrolling(element);
    });
    // The record no longer has a page that is just being left, which a window in the background does not finish; and one
    // that waits for that to end would still come into sight.
    for (const element of [...stack.containerEl.children]) {
      if (element !== staying?.element) element.remove();
    }
    return { pages, scrollBack: () => scrolled.forEach((scrollBack) => scrollBack()) };
  }

  private bringBack(): void {
    const stack = stackOf(this.outlet());
    const { pages, scrollBack, bringWaysBack } = this.putAway!;
    this.putAway = undefined;
    bringWaysBack();
    const elements = pages.map(({ element }) => element);
    // What is hidden does not scroll.
    for (const element of elements) element.classList.remove(hiddenClass);
    stack.containerEl.prepend(...elements);
    scrollBack();
    for (const element of elements) {
      element.classList.add(hiddenClass);
      element.setAttribute('aria-hidden', 'true');
    }
    stack.views = [...pages, ...stack.views];
    if (stack.activeView && !this.isFollowing) void this.openAnew();
  }

  private forget(): void {
    for (const { ref, unlistenEvents } of this.putAway?.pages ?? []) {
      ref.destroy();
      unlistenEvents();
    }
    this.putAway = undefined;
  }

  /** Unless somebody leads elsewhere. */
  private async fillScreen(): Promise<void> {
    await this.dialogs.closeAll();
    do await pause(30);
    while (this.router.currentNavigation());
    if (!stackOf(this.outlet()).activeView) await this.openAnew();
  }

  /** The guards decide anew who may see the page. */
  private async openAnew(): Promise<void> {
    const { url } = this.router;
    const state = this.location.getState() as object;
    await this.router.navigateByUrl(noPage, { skipLocationChange: true });
    this.navigation.setDirection('forward', false);
    await this.router.navigateByUrl(url, { replaceUrl: true, state });
  }

  /** Whether the page in sight changes its person by itself. */
  private get isFollowing(): boolean {
    return !!findRoute(this.router, this.router.url)?.route.data?.['followsSession'];
  }
}
