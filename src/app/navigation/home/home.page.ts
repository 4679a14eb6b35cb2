/*
 * Presents the hub's cards and footer actions and decides where a tap on them leads. The tour and
 * two data services come through dynamic imports and are then resolved through the injector, so
 * their code stays out of the first load. Entering the page begins a quiet time and a timer for
 * the tour; leaving cancels both, and the isShown flag holds back a tour whose code arrives after
 * the reader has left. A tap on a card passes the build switch first, then the sign-in check, then
 * the navigation.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, Injector } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import {
  calculatorOutline,
  chevronForwardOutline,
  flashOutline,
  giftOutline,
  headsetOutline,
  helpCircleOutline,
  libraryOutline,
  medkitOutline,
  newspaperOutline,
  sparklesOutline,
} from 'ionicons/icons';
import { PageMainDirective } from '../../core/ui/page-main.directive';
import { QuietTimeService } from '../../core/ui/quiet-time.service';
import { blurActiveElement, openWhatsNew } from '../../core/back/back-stack';
import { openReferFriends } from '../../account/referral/open-refer-friends';
import { AuthService } from '../../core/session/auth.service';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { SupportChatService } from '../../support/client/support-chat.service';
import { SupportNotifierService } from '../../support/client/support-notifier.service';
import { TopNavComponent } from '../../account/top-nav/top-nav.component';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { loadAhead } from '../../core/ui/load-ahead';
import type { SpotlightTourService } from '../spotlight-tour/spotlight-tour.service';
import { homeTexts } from '../texts';
import { featuredCard, isHubCardEnabled, secondaryCards, type HubCard } from './hub-cards';

/**
 * The id picks the branch in onFooterAction, whose last branch takes whatever is neither 'support'
 * nor 'refer'. A new id would therefore start the tour until it gets a branch of its own.
 */
interface HubFooterAction {
  id: 'support' | 'refer' | 'help';
  label: string;
  icon: string;
}

const footerActions: HubFooterAction[] = [
  { id: 'support', label: homeTexts.support, icon: 'headset-outline' },
  { id: 'refer', label: homeTexts.refer, icon: 'gift-outline' },
  { id: 'help', label: homeTexts.help, icon: 'help-circle-outline' },
];

/** The hub paints first. */
const tourDelayMs = 800;

/** These open only for somebody who is signed in; a guest comes back to them from the sign-in. */
const signedInCards: readonly HubCard['id'][] = ['medical-ai', 'whats-new'];

/** Data services are too heavy for the first load. */
const bookService = () => import('../../library/books/book.service').then((m) => m.BookService);
const dashboardService = () => import('./dashboard.service').then((m) => m.DashboardService);
/**
 * startTour needs the service and the steps at the same time, so both load side by side. Calling
 * this again is cheap, because a repeated import() answers with the module that is already loaded.
 */
const tourParts = () => Promise.all([import('../spotlight-tour/spotlight-tour.service'), import('./home-tour')]);

/** The way from the first page to every part of the library. */
@Component({
  selector: 'app-home',
  imports: [PageMainDirective, IonContent, IonHeader, IonIcon, TopNavComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './home.page.html',
  styleUrl: './home.page.css',
})
export class HomePage {
  private readonly destroyed = inject(DestroyRef);
  /**
   * Resolves the services whose classes arrive by dynamic import, when inject() can no longer be
   * called.
   */
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly auth = inject(AuthService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly support = inject(SupportChatService);
  private readonly supportNotifier = inject(SupportNotifierService);
  private readonly dialogs = inject(DialogsService);

  protected readonly texts = homeTexts;
  protected readonly featured = featuredCard;
  protected readonly cards = secondaryCards;
  protected readonly footerActions = footerActions;
  protected readonly isHubCardEnabled = isHubCardEnabled;
  protected readonly offline = computed(() => !this.connectivity.onlineSignal());
  protected readonly unread = this.supportNotifier.userUnread;
  protected readonly unreadLabel = computed(() => this.supportNotifier.formatBadge(this.unread()));

  private tourTimer?: ReturnType<typeof setTimeout>;
  private tour?: SpotlightTourService;
  /**
   * Does nothing until the first entering replaces it with the function that begin() returns.
   */
  private endQuietTime = () => {};
  /**
   * startTour checks this after its imports, since clearing the timer cannot stop a load that is
   * already under way.
   */
  private isShown = false;

  constructor() {
    addIcons({
      calculatorOutline,
      chevronForwardOutline,
      flashOutline,
      giftOutline,
      headsetOutline,
      helpCircleOutline,
      libraryOutline,
      medkitOutline,
      newspaperOutline,
      sparklesOutline,
    });
    loadAhead(tourParts);
    // What cannot be loaded now is loaded by the page that needs it.
    requestAnimationFrame(() => this.prefetch().catch(() => {}));
  }

  ionViewWillEnter(): void {
    this.isShown = true;
    this.endQuietTime = this.injector.get(QuietTimeService).begin();
    // The quiet time ends in one of two places: in this finally, which also runs when the tour
    // fails to load, or in ionViewWillLeave, which is needed when the timer is cleared before it
    // fires.
    this.tourTimer = setTimeout(() => void this.startTour().finally(this.endQuietTime), tourDelayMs);
  }

  /** The page stays alive behind the next one; a tour over that one would explain the wrong things. */
  ionViewWillLeave(): void {
    this.isShown = false;
    clearTimeout(this.tourTimer);
    this.tour?.stop();
    this.endQuietTime();
  }

  protected labelOf({ title, subtitle }: HubCard): string {
    return `${title} — ${subtitle}`;
  }

  protected footerLabel({ id, label }: HubFooterAction): string {
    // A count of 0 is falsy, so support keeps its plain label while nothing is unread.
    return id === 'support' && this.unread() ? homeTexts.unread(label, this.unread()) : label;
  }

  protected onHubCard(card: HubCard): void {
    // This comes before the sign-in check, so a guest who taps a closed card gets the toast and is
    // not sent to sign in for nothing.
    if (!isHubCardEnabled(card)) return void this.dialogs.toast(homeTexts.notInThisVersion(card.title));
    if (signedInCards.includes(card.id) && !this.auth.isAuthenticated) {
      blurActiveElement();
      // A guest who taps the 'medical-ai' card goes to /login with returnUrl '/ai'.
      void this.router.navigate(['/login'], { queryParams: { returnUrl: card.route } });
    } else if (card.id === 'whats-new') {
      openWhatsNew(this.router);
    } else {
      // Not awaited, so loading the book service does not hold up the navigation.
      if (card.id === 'uptodate') void this.logReferenceVisit(card.title);
      blurActiveElement();
      void this.router.navigateByUrl(card.route);
    }
  }

  /**
   * Help is the last branch. It forces the tour, and begin() runs in that same expression, so the
   * quiet time already covers the loading of the tour's code; what begin() returns is called once
   * the tour has settled.
   */
  protected onFooterAction({ id }: HubFooterAction): void {
    blurActiveElement();
    if (id === 'support') this.support.navigateToSupport();
    else if (id === 'refer') void openReferFriends(this.dialogs);
    else void this.startTour(true).finally(this.injector.get(QuietTimeService).begin());
  }

  private async prefetch(): Promise<void> {
    // If either import fails, neither service is used and the rejection reaches the catch in the
    // constructor.
    const [Dashboard, Books] = await Promise.all([dashboardService(), bookService()]);
    // The page may have been destroyed while the code was loading, and its injector must not be
    // used after that.
    if (this.destroyed.destroyed) return;
    // The DestroyRef is passed by hand because code after an await runs outside an injection
    // context.
    this.injector.get(Dashboard).loadDashboard().pipe(takeUntilDestroyed(this.destroyed)).subscribe();
    this.injector.get(Books).prefetchCalculatorsCatalog(uptodateBookId);
  }

  private async logReferenceVisit(title: string): Promise<void> {
    const books = this.injector.get(await bookService());
    books.logUserActivity({ bookId: uptodateBookId, bookName: 'UpToDate', clickedTitle: title, clickedItemId: uptodateBookId });
  }

  /**
   * The timer leaves force at false, the help action sets it. The promise stays open until start()
   * has settled, which is what the callers' finally waits for.
   */
  private async startTour(force = false): Promise<void> {
    const [{ SpotlightTourService }, { homeTour, homeTourId }] = await tourParts();
    if (!this.isShown) return;
    this.tour = this.injector.get(SpotlightTourService);
    await this.tour.start(homeTour, { id: homeTourId, force });
  }
}
