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
import { ActivatedRoute, Router } from '@angular/router';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  arrowBackOutline,
  createOutline,
  informationCircleOutline,
  personOutline,
  phonePortraitOutline,
} from 'ionicons/icons';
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
  protected readonly pinBoxes = Array.from({ length: this.flow.pinLength }, (_, place) => place);
  protected readonly isWide = matchMedia(wideScreen).matches;
  private readonly returnUrl = this.readReturnUrl();

  constructor() {
    addIcons({
      alertCircleOutline,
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
  }

  ionViewWillLeave(): void {
    this.flow.pause();
  }

  ngOnDestroy(): void {
    this.flow.pause();
  }

  focusField(): void {
    afterNextRender(() => this.stepField()?.nativeElement.focus(), { injector: this.injector });
  }

  navigateAfterLogin(): Promise<unknown> {
    const { returnUrl } = this;
    if (this.auth.isProfileComplete) return this.router.navigateByUrl(returnUrl, { replaceUrl: true });
    return this.router.navigate(['/complete-profile'], { queryParams: { returnUrl }, replaceUrl: true });
  }

  /** The code still stands there: with the cursor in it, Enter sends it again. */
  protected accountsClosed(): void {
    this.flow.dismissAccountPicker();
    if (!this.flow.loading()) this.focusField();
  }

  protected back(): void {
    navigateBack(this.location, this.router);
  }

  protected isWrong(control: AbstractControl): boolean {
    return control.touched && control.invalid;
  }

  private readReturnUrl(): string {
    const query = inject(ActivatedRoute).snapshot.queryParamMap;
    if (query.get('openSupport') === '1') return '/support';
    return safeReturnUrl(this.router, query.get('from') || query.get('returnUrl'));
  }
}
