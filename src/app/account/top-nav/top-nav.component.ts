/*
 * Shows the theme switch and the account in the top bar, and carries out what is chosen in the
 * account menu. Each session value makes the bar ask the shared balance service for the wallet's
 * amount, and the captions follow from signals. The menu gets the bar itself as an input and
 * closes with the name of one of the bar's methods, which openUserMenu then calls. The menu, the
 * download panel and the storage dialogs are imported on demand to keep them out of the first
 * load.
 */
import { ChangeDetectionStrategy, Component, computed, inject, Injector, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router, RouterLink } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonRouterLinkWithHref } from '@ionic/angular/ion-router-link';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { chevronDownOutline, moonOutline, personOutline, sunnyOutline } from 'ionicons/icons';
import { environment } from '../../../environments/environment';
import { openSiteDashboard } from './site-dashboard';
import { openReferFriends, referFriends } from '../referral/open-refer-friends';
import { formatToman } from '../../core/text/persian-format';
import { WalletBalanceService } from '../referral/wallet-balance.service';
import { BookStoragePathService } from '../../library/storage/book-storage-path.service';
import { AuthApiService } from '../../core/session/auth-api.service';
import { AuthService } from '../../core/session/auth.service';
import { topNavTexts } from '../texts';
import { ThemeService } from '../../core/ui/theme.service';
import { DialogsService } from '../../core/ui/dialogs.service';
import { loadAhead } from '../../core/ui/load-ahead';
import type { UserMenuAction } from './user-menu-rows';

/**
 * One loader for loading ahead and for opening: the module is fetched once, and later calls get
 * the same one.
 */
const userMenu = () => import('./user-menu.component').then((m) => m.UserMenuComponent);

/** The strip at the top of every page but the sign-in ones: theme, account, the way home. */
@Component({
  selector: 'app-top-nav',
  imports: [IonIcon, IonRouterLinkWithHref, RouterLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './top-nav.component.html',
  styleUrl: './top-nav.component.css',
})
export class TopNavComponent {
  /** Pages that were left stay alive behind the new one, so several bars exist at a time. */
  private static instanceCounter = 0;

  private readonly auth = inject(AuthService);
  private readonly authApi = inject(AuthApiService);
  private readonly theme = inject(ThemeService);
  private readonly wallet = inject(WalletBalanceService);
  private readonly storagePaths = inject(BookStoragePathService);
  private readonly dialogs = inject(DialogsService);
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly navigation = inject(NavController);

  /** Shows the "Offline" badge. */
  readonly offline = input(false);

  /**
   * The menu finds its button by this id, so two living bars must not share it. The counter is
   * static and gives each bar the next number: 0, then 1.
   */
  readonly userMenuTriggerId = `top-nav-user-menu-${TopNavComponent.instanceCounter++}`;
  readonly appVersion = environment.appVersion;
  readonly showStoragePathMenu = this.storagePaths.isSupported();
  readonly showAndroidLegacyBooksMenu = Capacitor.getPlatform() === 'android';

  readonly isDark = this.theme.isDark;
  readonly username = computed(() => this.auth.sessionSignal()?.user.username ?? '');
  /**
   * Needs both a name and a token; with either one empty the bar counts as signed out.
   */
  readonly isAuthenticated = computed(() => !!(this.username() && this.auth.sessionSignal()?.user.token));
  /** In toman; null while it is not known. */
  readonly walletBalance = this.wallet.balance;
  /**
   * Only null counts as unknown: a balance of 0 is shown as an amount.
   */
  readonly walletBalanceCaption = computed(() => {
    const balance = this.walletBalance();
    return balance === null ? topNavTexts.balanceUnknown : topNavTexts.balance(formatToman(balance));
  });

  protected readonly texts = topNavTexts;
  protected readonly isMenuOpen = signal(false);
  protected readonly isSigningOut = signal(false);
  /**
   * Names the mode that a tap leads to, not the present one: in the dark it offers the day.
   */
  protected readonly themeLabel = computed(() => (this.isDark() ? topNavTexts.day : topNavTexts.night));
  protected readonly logoSrc = computed(() => `assets/icons/talvora-logo${this.isDark() ? '-dark' : ''}.svg`);

  constructor() {
    addIcons({ chevronDownOutline, moonOutline, personOutline, sunnyOutline });
    // Runs in the constructor because takeUntilDestroyed without an argument needs the injection
    // context. Several living bars may ask for the same token; the service lets only the first
    // request through while it runs or once the balance is known.
    this.auth.session$.pipe(takeUntilDestroyed()).subscribe(() => this.loadWalletBalance(this.token));
    // Takes the loaders, not their results, so loadAhead decides when they run.
    loadAhead(userMenu, referFriends);
    // Brings the state up to date; a failure matters only when a storage dialog asks again.
    this.storagePaths.refresh().catch(() => {});
  }

  toggleTheme(): void {
    this.theme.toggle();
  }

  async openUserMenu(): Promise<void> {
    const component = await userMenu();
    // By now the menu may stand, or another page.
    if (this.isMenuOpen() || !document.getElementById(this.userMenuTriggerId)?.getClientRects().length) return;
    // Set before the popover is created. Of two quick taps that both waited for the import, the
    // second finds the flag set and stops.
    this.isMenuOpen.set(true);
    const menu = this.dialogs.popover({
      component,
      componentProps: { bar: this },
      trigger: this.userMenuTriggerId,
      side: 'bottom',
      alignment: 'start',
      cssClass: 'user-menu',
    });
    // Listens for the start of the closing, so the chosen operation does not wait for the end of
    // the animation.
    const chosen = menu.then((popover) => popover.onWillDismiss<UserMenuAction>());
    // Also resets the flag when the popover could not be created; otherwise the menu would not
    // open again.
    const { data } = await chosen.finally(() => this.isMenuOpen.set(false));
    // There is no data when the menu was closed without a choice. Otherwise it is a method name
    // from UserMenuAction, so renaming such a method means renaming the action too.
    if (data) await this[data]();
  }

  async goToProfile(): Promise<void> {
    await this.router.navigate(['/profile']);
  }

  openUserPanel(): Promise<void> {
    return openSiteDashboard(this.token);
  }

  async openWallet(): Promise<void> {
    await openReferFriends(this.dialogs, 'wallet');
    // The balance may have changed in the meantime; without force a known one would not be asked
    // for again.
    this.loadWalletBalance(this.token, true);
  }

  async contactSupport(): Promise<void> {
    await this.router.navigate(['/support']);
  }

  async openDownloadManager(): Promise<void> {
    // The promise is handed on without waiting, so the dialog service is called at once and the
    // import is awaited there.
    const component = import('../../library/downloads/panel/download-manager-panel.component').then(
      (m) => m.DownloadManagerPanelComponent,
    );
    await this.dialogs.modal({ component, cssClass: ['download-manager-modal', 't-sheet'] });
  }

  async openStoragePathSettings(): Promise<void> {
    await (await this.bookStorage()).openStoragePathSettings();
  }

  async transferAndroidLegacyBooks(): Promise<void> {
    // Checks the platform itself, so the transfer does not depend on the menu having hidden its
    // row.
    if (this.showAndroidLegacyBooksMenu) await (await this.bookStorage()).transferAndroidLegacyBooks();
  }

  /** Ends signed out on the home page, whether the server could be told or not. */
  async logout(): Promise<void> {
    this.isSigningOut.set(true);
    await this.authApi.signOut();
    this.isSigningOut.set(false);
    // The profile page leads to the sign-in page by itself.
    if (!/^\/profile\b/.test(this.router.url)) await this.navigation.navigateRoot('/home');
  }

  loadWalletBalance(token: string, force = false): void {
    this.wallet.load(token, force);
  }

  private get token(): string {
    // Empty unless the bar counts as signed in, and the balance service takes an empty token as
    // nobody: it clears the amount and asks for nothing.
    return this.isAuthenticated() ? (this.auth.session?.user.token ?? '') : '';
  }

  private async bookStorage() {
    // The class comes with the import, so it cannot be injected as a field; the stored injector
    // supplies it afterwards.
    const { BookStorageDialogs } = await import('../../library/storage/book-storage-dialogs');
    return this.injector.get(BookStorageDialogs);
  }
}
