/*
 * Collects the name, phone number and expertise that a signed-in user still lacks, sends them and
 * goes on to the return address. The constructor fills the form from the session and then settles
 * from that value whether a phone number is asked for. submit() validates, sends a trimmed copy
 * and leaves the reply to takeReply(), which must update the session before it navigates.
 * Expertise searches and the save both report to one connection observer, from which the
 * connection message is derived.
 */
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  inject,
  Injector,
  type OnDestroy,
  signal,
} from '@angular/core';
import { FormControl, FormGroup, Validators, type AbstractControl, type ValidatorFn } from '@angular/forms';
import { ActivatedRoute, Router } from '@angular/router';
import { addIcons } from 'ionicons';
import { cloudOfflineOutline, createOutline } from 'ionicons/icons';
import { finalize, tap } from 'rxjs';
import { noInternetMessage } from '../../core/texts';
import { safeReturnUrl } from '../../core/back/return-url';
import { isPhoneNumber, normalizePhoneNumber } from '../../core/text/phone-number';
import { AuthApiService } from '../../core/session/auth-api.service';
import { AuthService } from '../../core/session/auth.service';
import { failureReason } from '../../core/session/login-messages';
import { commonTexts } from '../../core/texts';
import { loginTexts, profileTexts } from '../texts';
import { readable } from '../../core/transport/api-error-message';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { isConnectionGone } from '../../core/transport/failure-text';
import { ExpertisePicker } from './expertise-picker';
import { ProfileApiService, type CompleteProfileReply } from './profile-api.service';
import { ReactiveFormsModule } from '@angular/forms';
import { SharedModule } from '../../core/ui/shared.module';

/** Blanks make no name: the server would keep the profile incomplete and the user would end here again. */
const isName: ValidatorFn = (control) => (String(control.value).trim().length < 2 ? { name: true } : null);

/**
 * With nonNullable the values are typed as plain strings, and a reset gives the empty text instead
 * of null.
 */
const field = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

@Component({
  selector: 'app-complete-profile',
  imports: [ReactiveFormsModule, SharedModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './complete-profile.page.html',
  styleUrl: './complete-profile.page.css',
})
export class CompleteProfilePage implements OnDestroy {
  private readonly auth = inject(AuthService);
  private readonly authApi = inject(AuthApiService);
  private readonly profileApi = inject(ProfileApiService);
  private readonly router = inject(Router);
  private readonly injector = inject(Injector);
  private readonly element: ElementRef<HTMLElement> = inject(ElementRef);
  /**
   * Read once, when the page is made; both a successful save and a sign-out use it.
   */
  private readonly returnUrl = safeReturnUrl(this.router, inject(ActivatedRoute).snapshot.queryParamMap.get('returnUrl'));

  readonly form = new FormGroup({
    firstName: field(isName),
    lastName: field(isName),
    phone: field(Validators.required, isPhoneNumber),
    expertiseId: field(Validators.required),
  });
  /**
   * The connection field is initialised further down. That works because this function reads it
   * only when a search runs. The picker turns failures into an empty list after this tap, so they
   * are still noticed here.
   */
  protected readonly expertise = new ExpertisePicker(this.form.controls.expertiseId, (query) =>
    this.profileApi.searchExpertise(query).pipe(tap(this.connection)),
  );
  protected readonly loading = signal(false);
  protected readonly isSigningOut = signal(false);
  protected readonly texts = profileTexts;
  protected readonly errorMessage = signal('');
  /** The session already holds a number, which then is not asked for again. */
  protected readonly hidePhoneField = signal(false);
  private readonly isOnline = inject(ConnectivityService).onlineSignal;
  private readonly isUnreachable = signal(false);
  /** What each call tells of the way to the server: without it no expertise can be found either. */
  private readonly connection = {
    // Any reply proves that the server can be reached, even one that refuses the request.
    next: () => this.isUnreachable.set(false),
    // An HTTP error such as 401 is an answer too: isConnectionGone() decides, and the flag is
    // cleared unless the connection itself failed.
    error: (failure: unknown) => this.isUnreachable.set(isConnectionGone(failure)),
  };
  /** Why nothing can be saved just now. */
  protected readonly connectionMessage = computed(() =>
    !this.isOnline() ? noInternetMessage : this.isUnreachable() ? loginTexts.noConnection : '',
  );

  constructor() {
    addIcons({ cloudOfflineOutline, createOutline });
    this.prefillFromSession();
    // Has to follow the prefill, since it judges the number that was put into the form there.
    this.configurePhoneField();
    // Runs after rendering, when the option that highlighted() points to carries aria-selected in
    // the DOM. At -1 no option is reached and nothing scrolls.
    afterRenderEffect(() => {
      if (this.expertise.highlighted() >= 0) this.find('[aria-selected="true"]')?.scrollIntoView({ block: 'nearest' });
    });
  }

  ngOnDestroy(): void {
    this.expertise.end();
  }

  submit(): void {
    // A second tap or Enter while a save is running sends nothing.
    if (this.loading()) return;
    if (this.form.invalid) {
      // isWrong() reports touched fields only, so without this an untouched empty field would
      // block the save with no sign of why.
      this.form.markAllAsTouched();
      this.focusFirstError();
      return;
    }
    const values = this.form.getRawValue();
    const phone = normalizePhoneNumber(values.phone);
    // Checked apart from the validators, which configurePhoneField() may have removed. It returns
    // before loading is set, so there is nothing to reset.
    if (!phone) return this.errorMessage.set(profileTexts.phoneMissing);

    const entered = {
      firstName: values.firstName.trim(),
      lastName: values.lastName.trim(),
      phone,
      expertiseId: values.expertiseId.trim(),
    };
    // Has to be taken before the request goes out: it stands for the user who sent the form, and a
    // reply that arrives after a change of user is then not written into the other session.
    const isSameUser = this.auth.whileSameUser();
    // finalize() sets it back on success and on failure alike, so the form can be sent again
    // either way.
    this.loading.set(true);
    this.errorMessage.set('');
    this.profileApi
      .completeProfile(entered.firstName, entered.lastName, entered.phone, entered.expertiseId)
      .pipe(
        tap(this.connection),
        finalize(() => this.loading.set(false)),
      )
      .subscribe({
        // An empty body arrives as null; as {} it lacks success and ends in the "not saved"
        // message instead of failing in the destructuring.
        next: (reply) => isSameUser() && this.takeReply(reply ?? {}, entered),
        // A lost connection gets the general text here, because connectionMessage already tells
        // the reason. Any other failure shows its own reason if it has one.
        error: (failure: unknown) =>
          this.errorMessage.set((!isConnectionGone(failure) && failureReason(failure)) || commonTexts.somethingFailed),
      });
  }

  /** For whoever picked the wrong account: every other page would lead back here. */
  protected async signOut(): Promise<void> {
    this.isSigningOut.set(true);
    await this.authApi.signOut();
    // The same person may come back to this page as it was.
    this.isSigningOut.set(false);
    // replaceUrl takes this page out of the history, and the return address goes along so that the
    // next sign-in can still lead there.
    await this.router.navigate(['/login'], { queryParams: { returnUrl: this.returnUrl }, replaceUrl: true });
  }

  protected isWrong(control: AbstractControl): boolean {
    return control.touched && control.invalid;
  }

  /**
   * Merges the reply into the session, field by field: what the server returned comes first, and
   * what was entered fills the gaps. An empty text counts as a gap too.
   */
  private takeReply({ success, user, persionError, error }: CompleteProfileReply, entered: typeof this.form.value): void {
    // A refusal can come with status 200, so only an explicit true together with a user counts as
    // saved.
    if (success !== true || !user)
      return this.errorMessage.set(readable(persionError) || readable(error) || profileTexts.notSaved);
    const { id, firstName, lastName, phone, expertiseId, expertiseName } = user;
    try {
      // The session keeps ids as text, so 7 becomes '7'. If the reply has no id, the key is left
      // out altogether and no undefined is passed on. A missing expertise name is taken from the
      // title chosen in the picker.
      this.auth.updateSessionUser({
        ...(id && { id: String(id) }),
        firstName: firstName || entered.firstName,
        lastName: lastName || entered.lastName,
        phone: phone || entered.phone,
        expertiseId: String(expertiseId || entered.expertiseId),
        expertiseName: expertiseName || this.expertise.selectedExpertiseTitle(),
      });
    } catch (failure) {
      // Storing can throw, for instance when the device's storage is full. The user then stays on
      // the page with the reason shown.
      return this.errorMessage.set(failureReason(failure));
    }
    void this.router.navigateByUrl(this.returnUrl, { replaceUrl: true });
  }

  private prefillFromSession(): void {
    const user = this.auth.session?.user;
    if (!user) return;
    // The server may have sent null for what it does not know.
    this.form.setValue({
      firstName: user.firstName ?? '',
      lastName: user.lastName ?? '',
      phone: user.phone ?? '',
      expertiseId: user.expertiseId ?? '',
    });
    // Sets only the visible title: it starts no search and leaves the id set above untouched.
    if (user.expertiseName) this.expertise.prefill(user.expertiseName);
  }

  /**
   * Hides the phone field if the session's number can be normalised: 9123456789 becomes
   * 09123456789, which is then sent unseen. Any other value stays in the visible field to be
   * corrected.
   */
  private configurePhoneField(): void {
    const { phone } = this.form.controls;
    const number = normalizePhoneNumber(phone.value);
    if (!number) return;
    this.hidePhoneField.set(true);
    // Comes before setValue(), which recalculates validity. Removing validators does not do so by
    // itself, and an error on a hidden field could not be corrected by the user.
    phone.clearValidators();
    phone.setValue(number);
  }

  private focusFirstError(): void {
    // aria-invalid appears only once the touched state has been rendered, hence the wait. The
    // injector is passed because this runs from an event, outside an injection context.
    afterNextRender(() => this.find('[aria-invalid="true"]')?.focus(), { injector: this.injector });
  }

  private find(selector: string): HTMLElement | null {
    return this.element.nativeElement.querySelector<HTMLElement>(selector);
  }
}
