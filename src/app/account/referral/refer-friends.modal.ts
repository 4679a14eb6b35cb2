/*
 * Runs the referral modal: it loads referral and wallet data in one request and switches between
 * three panels. ngOnInit picks the first panel and starts the load; later switches go through
 * show(), which changes the panel only once ensureDataLoaded() confirms the data. A failure ends
 * up in the error signal, and the next switch tries again. Without a signed-in user the modal
 * closes and leads to /login instead.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal, type OnInit } from '@angular/core';
import { Router } from '@angular/router';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { arrowBackOutline, cartOutline, closeOutline, giftOutline, shareSocialOutline, walletOutline } from 'ionicons/icons';
import { firstValueFrom } from 'rxjs';
import { blurActiveElement } from '../../core/back/back-stack';
import { AuthService } from '../../core/session/auth.service';
import { commonTexts } from '../../core/texts';
import { walletFailureTexts } from '../texts';
import { failureText } from '../../core/transport/failure-text';
import { copyText } from '../../core/ui/copy-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { FailureNoticeComponent } from '../../core/ui/failure-notice.component';
import { InvitePanelComponent } from './invite-panel.component';
import { ReferralWalletService, type ReferralInfo, type ReferralWallet } from './referral-wallet.service';
import { shareInvitation } from './share-invite';
import { referralTexts } from './texts';
import { WalletPanelComponent } from './wallet-panel.component';

export type ReferFriendsPanel = 'intro' | 'invite' | 'wallet';

/** Explains the invitations and shows the personal link, the invited people and the wallet. */
@Component({
  selector: 'app-refer-friends-modal',
  imports: [FailureNoticeComponent, IonIcon, InvitePanelComponent, WalletPanelComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './refer-friends.modal.html',
  styleUrl: './refer-friends.modal.css',
})
export class ReferFriendsModal implements OnInit {
  private readonly auth = inject(AuthService);
  private readonly wallets = inject(ReferralWalletService);
  private readonly dialogs = inject(DialogsService);
  private readonly router = inject(Router);
  /** Set by the screen kit when it shows this component. */
  modal?: HTMLIonModalElement;

  readonly initialPanel = input<ReferFriendsPanel>('intro');

  protected readonly texts = referralTexts;
  protected readonly closeText = commonTexts.close;
  /**
   * Separate from initialPanel, which only gives the starting point; the buttons move this one
   * afterwards.
   */
  protected readonly panel = signal<ReferFriendsPanel>('intro');
  protected readonly isLoading = signal(false);
  protected readonly error = signal('');
  protected readonly referral = signal<ReferralInfo | null>(null);
  protected readonly wallet = signal<ReferralWallet | null>(null);

  constructor() {
    addIcons({ arrowBackOutline, cartOutline, closeOutline, giftOutline, shareSocialOutline, walletOutline });
  }

  async ngOnInit(): Promise<void> {
    const wanted = this.initialPanel();
    // Set before the data arrives, so the wanted panel is already chosen while loading; any other
    // value leaves the introduction.
    if (wanted === 'invite' || wanted === 'wallet') this.panel.set(wanted);
    // The introduction shows what went wrong and lets the reader try again.
    if (!(await this.ensureDataLoaded())) this.backToIntro();
  }

  showInvitePanel(): Promise<void> {
    return this.show('invite');
  }

  showWalletPanel(): Promise<void> {
    return this.show('wallet');
  }

  backToIntro(): void {
    this.panel.set('intro');
  }

  async dismiss(): Promise<void> {
    await this.modal?.dismiss(undefined, 'cancel');
  }

  async copyText(text: string, label: string): Promise<void> {
    // Blank text ends here without a message, so the clipboard is not overwritten with nothing.
    if (!text?.trim()) return;
    try {
      // The bare name is the imported helper, not this method, which is reachable only through
      // this.
      await copyText(text.trim());
      this.say(referralTexts.copied(label));
    } catch (error) {
      console.error('[ReferFriendsModal] copy failed', error);
      this.say(referralTexts.copyFailed);
    }
  }

  async shareInvite(): Promise<void> {
    const referral = this.referral();
    // A true result means the share did not fail and nothing more is needed; on false the link is
    // copied as the substitute.
    if (!referral || (await shareInvitation(referral))) return;
    await this.copyText(referral.link, referralTexts.linkCopied);
  }

  /** Whether the data is there; asks for it once while the modal is open, again only after a failure. */
  async ensureDataLoaded(): Promise<boolean> {
    if (!this.auth.isAuthenticated) {
      await this.leaveToSignIn();
      return false;
    }
    // Both signals are filled together after a successful reply, so later calls return here
    // without a request.
    if (this.referral() && this.wallet()) return true;
    // A call during a running load gets false at once instead of waiting for it, so show() then
    // leaves the panel as it is.
    if (this.isLoading()) return false;
    this.isLoading.set(true);
    this.error.set('');
    try {
      // load() throws directly when the token is missing, before there is an observable; inside
      // the try, that error and a failed request reach the same catch.
      const { referral, wallet } = await firstValueFrom(this.wallets.load());
      this.referral.set(referral);
      this.wallet.set(wallet);
      return true;
    } catch (error) {
      console.error('[ReferFriendsModal] load failed', error);
      this.error.set(failureText(error, walletFailureTexts.loadFailed));
      return false;
    } finally {
      // Runs after success and failure alike; if the flag stayed set, the check above would block
      // every further attempt.
      this.isLoading.set(false);
    }
  }

  private async show(panel: ReferFriendsPanel): Promise<void> {
    if (await this.ensureDataLoaded()) this.panel.set(panel);
  }

  private async leaveToSignIn(): Promise<void> {
    // The modal is closed and awaited first, so it does not lie over the sign-in page.
    await this.dismiss();
    blurActiveElement();
    await this.router.navigate(['/login'], { queryParams: { returnUrl: '/home' } });
  }

  private say(message: string): void {
    void this.dialogs.toast(message, { cssClass: 'refer-friends-toast' });
  }
}
