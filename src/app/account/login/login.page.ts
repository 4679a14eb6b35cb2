/*
 * Puts the sign-in on screen and leaves its steps to SignInFlow, which gets this page as its view
 * and asks it to focus a field or to move on after the login. Entering the page resumes the flow
 * and watches the session; leaving or destroying it pauses the flow and ends the watch. After the
 * login the way leads to the return address, by way of the profile page if the profile is
 * incomplete.
 */
import { Location } from '@angular/common';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  Injector,
  type OnDestroy,
  viewChild,
} from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { Router } from '@angular/router';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { addIcons } from 'ionicons';
import { arrowBackOutline, createOutline, informationCircleOutline, personOutline, phonePortraitOutline } from 'ionicons/icons';
import { pairwise, type Subscription } from 'rxjs';
import { navigateBack } from '../../core/back/back-stack';
import { safeReturnUrl } from '../../core/back/return-url';
import { SmsOtpService } from './one-time-code';
import { AuthApiService } from '../../core/session/auth-api.service';
import { AuthService } from '../../core/session/auth.service';
import { DeviceIdentityRecoveryService } from '../../core/session/device-identity-recovery.service';
import { SignInFlow, type SignInView } from './sign-in-flow';
import { ReactiveFormsModule } from '@angular/forms';
import { IonModal } from '@ionic/angular/ion-modal';
import { SharedModule } from '../../core/ui/shared.module';
import { AccountPickerComponent } from './account-picker.component';

/** From this width on, the account sheet stands in the middle of the page instead of at its foot. */
const wideScreen = '(min-width: 800px)';

@Component({
  selector: 'app-login',
  imports: [AccountPickerComponent, IonModal, ReactiveFormsModule, SharedModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './login.page.html',
  styleUrl: './login.page.css',
})
export class LoginPage implements SignInView, ViewWillEnter, ViewWillLeave, OnDestroy {
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly injector = inject(Injector);
  private readonly stepField = viewChild<ElementRef<HTMLInputElement>>('stepField');

  protected readonly flow = new SignInFlow(inject(AuthApiService), inject(SmsOtpService), this);
  /**
   * Has to stand below flow, whose pinLength it reads while the fields are initialised. A length
   * of 5 gives the places 0 to 4.
   */
  protected readonly pinBoxes = Array.from({ length: this.flow.pinLength }, (_, place) => place);
  /**
   * Measured once, when the page is made; a later change of the window's width does not alter it.
   */
  protected readonly isWide = matchMedia(wideScreen).matches;
  private sessions?: Subscription;

  constructor() {
    addIcons({
      arrowBackOutline,
      createOutline,
      informationCircleOutline,
      personOutline,
      phonePortraitOutline,
    });
    inject(DeviceIdentityRecoveryService).prepareLoginPage();
  }

  ionViewWillEnter(): void {
    this.flow.resume();
    // The page can be entered more than once in its life; without this, an earlier watch would go
    // on beside the new one.
    this.sessions?.unsubscribe();
    // Whoever signs in in another window has done so here too.
    this.sessions = this.auth.session$.pipe(pairwise()).subscribe(([before, session]) => {
      // pairwise() needs two values, so a session that exists on entry is no sign-in by itself;
      // only the step from none to one counts. While the flow is loading, the change is not acted
      // on here.
      if (!before && session && !this.flow.loading()) void this.navigateAfterLogin();
    });
  }

  ionViewWillLeave(): void {
    this.leave();
  }

  /**
   * Ionic can keep a page it has left, or destroy it later, so both hooks clean up. Ending the
   * same subscription twice does no harm.
   */
  ngOnDestroy(): void {
    this.leave();
  }

  focusField(): void {
    // The field of a new step exists only after the next render, so it is looked up inside the
    // callback. If the step has none, nothing happens.
    afterNextRender(() => this.stepField()?.nativeElement.focus(), { injector: this.injector });
  }

  navigateAfterLogin(): Promise<unknown> {
    const returnUrl = this.readReturnUrl();
    // replaceUrl keeps Back from returning to the sign-in. With an incomplete profile the address
    // travels on as a query parameter, which the profile page reads in its turn.
    if (this.auth.isProfileComplete) return this.router.navigateByUrl(returnUrl, { replaceUrl: true });
    return this.router.navigate(['/complete-profile'], { queryParams: { returnUrl }, replaceUrl: true });
  }

  /** The code still stands there: with the cursor in it, Enter sends it again. */
  protected accountsClosed(): void {
    this.flow.dismissAccountPicker();
    // During loading the focus stays where it is.
    if (!this.flow.loading()) this.focusField();
  }

  protected back(): void {
    navigateBack(this.location, this.router);
  }

  protected isWrong(control: AbstractControl): boolean {
    return control.touched && control.invalid;
  }

  private leave(): void {
    this.flow.pause();
    this.sessions?.unsubscribe();
  }

  /** As the address has it now: Back may lead from here to another page that asks for the sign-in. */
  private readReturnUrl(): string {
    const query = this.router.parseUrl(this.router.url).queryParamMap;
    // Wins over any return address in the query.
    if (query.get('openSupport') === '1') return '/support';
    // An empty "from" is passed over as if it were missing, so ?from=&returnUrl=/a yields /a,
    // which safeReturnUrl() then judges.
    return safeReturnUrl(this.router, query.get('from') || query.get('returnUrl'));
  }
}
