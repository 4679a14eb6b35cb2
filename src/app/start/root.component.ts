import { Location } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  Injector,
  type OnInit,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationCancel, NavigationEnd, NavigationError, NavigationStart, Router } from '@angular/router';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { DownloadNetworkAlertService } from '../library/downloads/download-network-alert.service';
import { sendChatsBeforeSignOut } from './last-chat-sync';
import type { KeyboardPlace } from './keyboard-place';
import { NativeChromeService } from './native-chrome.service';
import { PagesOfPerson, stackOf } from './pages-of-person';
import {
  blurActiveElement,
  installBackStack,
  isGoingAhead,
  isReturning,
  navigateBackWithFallback,
} from '../core/back/back-stack';
import { globalBackFallback } from '../core/back/back-rules';
import { isDesktopShell } from '../core/platform/runtime';
import { AuthService } from '../core/session/auth.service';
import { ThemeService } from '../core/ui/theme.service';
import { loadAhead } from '../core/ui/load-ahead';
import { whenIdle } from '../core/ui/when-idle';
import { VersionCheckService } from './update/version-check.service';
import { WhatsNewNotifierService } from '../reference/whats-new/whats-new-notifier.service';

/** Persian notices appear on English pages just when the connection has gone, and letters with it. */
const persianLetters = () => document.fonts.load('1em Vazirmatn', 'آ');

/** The frame around every page, and what belongs to no page: theme, back button and notices. */
@Component({
  selector: 'app-root',
  standalone: false,
  changeDetection: ChangeDetectionStrategy.OnPush,
  // A swipe would leave by the kit's own page stack and pass by ours.
  template: `
    <ion-app>
      <ion-router-outlet [swipeGesture]="false" (stackWillChange)="beginArriving()" (stackDidChange)="countArriving(-1)" />
      <app-lost-page />
    </ion-app>
  `,
})
export class RootComponent implements OnInit {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly platform = inject(Platform);
  private readonly pages = inject(NavController);
  private readonly versions = inject(VersionCheckService);
  private readonly destroyed = inject(DestroyRef);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly outlet = viewChild.required(IonRouterOutlet);
  private isNavigating = false;
  /** Pages that are coming into sight. */
  private arriving = 0;
  private keyboard?: KeyboardPlace;

  constructor() {
    new PagesOfPerson(this.outlet);
    inject(ThemeService);
    inject(NativeChromeService).initialize();
    inject(DownloadNetworkAlertService);
    sendChatsBeforeSignOut(this.injector);
    const auth = inject(AuthService);
    auth.refused$.pipe(takeUntilDestroyed()).subscribe((reply) => void this.checkSession(reply).catch(() => {}));
    loadAhead(persianLetters);
    // The kit loads it with the first step to another page, and without a connection that page never comes to life.
    loadAhead(async () => {
      const { iosTransitionAnimation } = await import('../core/ui/page-transition');
      this.outlet().animation = iosTransitionAnimation;
    });
  }

  ngOnInit(): void {
    installBackStack(this.router, this.location);
    this.platform.backButton.subscribeWithPriority(0, () => {
      navigateBackWithFallback(this.router, this.resolveGlobalBackFallback());
    });
    requestAnimationFrame(() => void this.versions.presentPendingForceUpdateModal());
    // It begins to ask for news by itself, which can wait until the page is there.
    void this.platform
      .ready()
      .then(whenIdle)
      .then(() => this.injector.get(WhatsNewNotifierService));
    this.leavePagesQuietly();
    void whenIdle()
      .then(() => import('./keyboard-place'))
      .then(({ KeyboardPlace }) => (this.keyboard = new KeyboardPlace(this.router)))
      .catch(() => {});
    this.router.events.pipe(takeUntilDestroyed(this.destroyed)).subscribe((event) => {
      const isOver = [NavigationEnd, NavigationCancel, NavigationError].some((kind) => event instanceof kind);
      if (!isOver && !(event instanceof NavigationStart)) return;
      this.isNavigating = !isOver;
      this.tellOfChange();
    });
    if (isDesktopShell()) document.documentElement.classList.add('desktop-shell');
  }

  resolveGlobalBackFallback(): string {
    return globalBackFallback(this.router, this.router.url);
  }

  protected beginArriving(): void {
    // At each step of the browser the kit drops its newest page, which lies below the next one when it leads ahead.
    const { views } = stackOf(this.outlet());
    if (isGoingAhead(this.router)) views.push(...views.slice(-1));
    this.countArriving(1);
  }

  protected countArriving(pages: 1 | -1): void {
    this.arriving += pages;
    this.tellOfChange();
  }

  private async checkSession(reply: unknown): Promise<void> {
    const { SessionCheckService } = await import('./session-check.service');
    await this.injector.get(SessionCheckService).check(reply);
  }

  /** From the tap that leaves a page until the next one stands: what is there meanwhile is neither read out nor tapped. */
  private tellOfChange(): void {
    const isChanging = this.isNavigating || this.arriving > 0;
    this.host.setAttribute('aria-busy', String(isChanging));
    if (!isChanging) this.keyboard?.arrive();
  }

  /** No page keeps the keyboard focus while another takes its place, and going back looks like it. */
  private leavePagesQuietly(): void {
    this.router.events.pipe(takeUntilDestroyed(this.destroyed)).subscribe((event) => {
      // A step within a page takes no direction, and would leave it to the next one.
      if (event instanceof NavigationEnd) this.pages.setDirection('forward');
      if (!(event instanceof NavigationStart)) return;
      this.keyboard?.leave();
      blurActiveElement();
      // By its own "back" the kit throws all pages away when the one that comes is no longer among them.
      if (isReturning(this.router)) this.pages.setDirection('forward', undefined, isGoingAhead(this.router) ? 'forward' : 'back');
    });
    document.addEventListener('ionRouteWillChange', blurActiveElement);
    this.destroyed.onDestroy(() => document.removeEventListener('ionRouteWillChange', blurActiveElement));
  }
}
