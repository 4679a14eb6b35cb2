import { computed, signal } from '@angular/core';
import { FormControl, FormGroup, Validators, type ValidatorFn } from '@angular/forms';
import { concatMap, finalize, Subject, takeUntil, type Observable, type Subscription } from 'rxjs';
import type { SmsOtpService } from './one-time-code';
import { isPhoneNumber, normalizePhoneNumber, toAsciiDigits } from '../../core/text/phone-number';
import type { AuthApiService, SignInAccount, SignInResult, SignInStartReply } from '../../core/session/auth-api.service';
import { loginTexts } from '../texts';
import { extractError, readStartReply, refusesNewPassword, resolveAuthFeedback } from './sign-in-answers';

export type SignInMode = 'phone' | 'password';
export type SignInStep = 'username' | 'password' | 'phone' | 'code';

/** What the flow asks of the page that shows it. */
export interface SignInView {
  /** Puts the cursor into the field of the current step as soon as that is drawn and open. */
  focusField(): void;
  /** The session is stored; ends when the next page is there. */
  navigateAfterLogin(): Promise<unknown>;
}

/** From then on the page says that the server is slow, and no longer holds anybody up. */
const slowMs = 8000;

/** A request that the page waits for. */
interface Waiting {
  /** The code may be spent already: it is neither sent again nor given up. */
  isConfirming: boolean;
  isSlow: boolean;
}

const field = (...validators: ValidatorFn[]) =>
  new FormControl('', { nonNullable: true, validators: [Validators.required, ...validators] });

/**
 * The way through the sign-in: a phone number and its code, or a user name and its password. The server may
 * answer either with the other's second step, and a code that was sent stays good while the user looks at the
 * other way.
 */
export class SignInFlow {
  readonly pinLength = 5;

  readonly mode = signal<SignInMode>('phone');
  readonly pinSent = signal(false);
  readonly pinValue = signal('');
  readonly usernameVerified = signal(false);
  readonly verifiedUsername = signal('');
  /** By the way in which it was asked, so that neither way locks the other. */
  private readonly waiting = signal<Partial<Record<SignInMode, Waiting>>>({});
  private readonly left = new Subject<void>();
  private confirming?: { phone: string; request: Subscription };
  /** A request is under way, or the page that follows the sign-in is still being opened. */
  readonly loading = computed(() => {
    const request = this.waiting()[this.mode()];
    return !!request && (request.isConfirming || !request.isSlow);
  });
  readonly slowMessage = computed(() => {
    const request = this.waiting()[this.mode()];
    return request?.isSlow ? (request.isConfirming ? loginTexts.slowToConfirm : loginTexts.slow) : '';
  });
  readonly errorMessage = signal('');
  readonly infoMessage = signal('');
  readonly showAccountPicker = signal(false);
  readonly accountPickerAccounts = signal<SignInAccount[]>([]);

  readonly step = computed<SignInStep>(() =>
    this.mode() === 'phone' ? (this.pinSent() ? 'code' : 'phone') : this.usernameVerified() ? 'password' : 'username',
  );

  readonly passwordForm = new FormGroup({
    username: field(Validators.minLength(3)),
    password: field(Validators.minLength(4)),
  });
  readonly phoneForm = new FormGroup({ phone: field(isPhoneNumber) });
  readonly pinForm = new FormGroup({ pin: field(Validators.minLength(this.pinLength)) });

  constructor(
    private readonly authApi: AuthApiService,
    private readonly smsOtpAutofill: SmsOtpService,
    private readonly view: SignInView,
  ) {}

  onModeChange(mode: SignInMode): void {
    this.stopPinAutofill();
    const codeStaysGood = this.pinSent() && !!this.phone;
    this.mode.set(mode);
    this.clearMessages();
    this.forgetVerifiedUsername();
    this.passwordForm.reset();
    if (!codeStaysGood) this.forgetPin();
    else if (mode === 'phone') this.awaitPin();
  }

  verifyUsername(): void {
    const { username } = this.passwordForm.controls;
    if (!this.passes(username)) return;
    this.start(username.value.trim(), { preferPassword: true });
  }

  forgetPassword(): void {
    const { username } = this.passwordForm.controls;
    if (!this.passes(username)) return;
    this.run(this.authApi.forgetPassword(username.value.trim()), (reply, isAwaited) => {
      if (!isAwaited) return;
      if (refusesNewPassword(reply)) this.errorMessage.set(resolveAuthFeedback(reply));
      else this.infoMessage.set(loginTexts.newPasswordSent);
    });
  }

  submitPasswordLogin(): void {
    const { password } = this.passwordForm.controls;
    if (!this.usernameVerified() || !this.passes(password)) return;
    this.runSignIn(this.authApi.loginWithPassword(this.verifiedUsername(), password.value));
  }

  changeUsername(): void {
    this.forgetVerifiedUsername();
    this.passwordForm.controls.password.reset();
    this.clearMessages();
    this.view.focusField();
  }

  sendPin(): void {
    const { phone } = this.phoneForm.controls;
    if (!this.passes(phone)) return;
    const number = this.phone;
    // Whoever gives another number is not the one whose code the server still looks at.
    if (this.confirming?.phone !== number) this.confirming?.request.unsubscribe();
    phone.setValue(number);
    this.beginPinAutofill();
    this.start(number);
  }

  /** A code that is still being confirmed signs in all the same. */
  changePhone(): void {
    this.waitFor('phone');
    this.stopPinAutofill();
    this.forgetPin();
    this.clearMessages();
    this.view.focusField();
  }

  onPinInput(event: Event): void {
    if (this.loading()) return;
    const input = event.target as HTMLInputElement;
    const pin = this.pinIn(input.value);
    if (input.value !== pin) input.value = pin;
    this.errorMessage.set('');
    this.takePin(pin);
  }

  /** A code that was read from an SMS. */
  applyPinCode(code: string): void {
    const pin = this.pinIn(code);
    if (this.loading() || !this.pinSent() || pin.length < this.pinLength) return;
    this.stopPinAutofill();
    this.takePin(pin);
  }

  submitPin(): void {
    if (this.loading()) return;
    if (this.pinForm.invalid || this.phoneForm.invalid) this.pinForm.markAllAsTouched();
    else this.runPinConfirm();
  }

  /** The code was right but the number belongs to several accounts: the same code signs in to the chosen one. */
  selectLoginAccount({ userId }: SignInAccount): void {
    if (this.loading()) return;
    this.dismissAccountPicker();
    if (this.pinForm.valid) this.runPinConfirm(userId);
    else this.errorMessage.set(loginTexts.codeFirst);
  }

  dismissAccountPicker(): void {
    this.showAccountPicker.set(false);
    this.accountPickerAccounts.set([]);
  }

  /** The page is out of sight, or back: neither an SMS nor a late answer may sign anybody in behind another page. */
  pause(): void {
    this.left.next();
    this.stopPinAutofill();
  }

  resume(): void {
    if (this.step() === 'code') this.beginPinAutofill();
  }

  private get phone(): string {
    return normalizePhoneNumber(this.phoneForm.controls.phone.value);
  }

  private start(identifier: string, options?: { preferPassword: true }): void {
    const asked = this.mode();
    this.run(
      this.authApi.sendPhoneOrUsername(identifier, options),
      (reply, isAwaited) => {
        if (!isAwaited) return;
        // Whoever turned to the other way meanwhile is left to type there; a sent code waits for them.
        if (this.mode() === asked) this.handleSendPinResponse(reply, identifier);
        else if (asked === 'phone' && readStartReply(reply).next === 'code') this.pinSent.set(true);
      },
      () => this.stopPinAutofill(),
    );
  }

  private handleSendPinResponse(reply: SignInStartReply, identifier: string): void {
    const answer = readStartReply(reply);
    if (answer.next === 'code') return this.enterPinEntryStep(identifier, answer.text);
    this.stopPinAutofill();
    if (answer.next === 'refused') return this.errorMessage.set(answer.text);
    this.mode.set('password');
    this.pinSent.set(false);
    this.usernameVerified.set(true);
    this.verifiedUsername.set(answer.username);
    this.passwordForm.controls.username.setValue(answer.username);
    this.infoMessage.set(loginTexts.usernameVerified);
    this.view.focusField();
  }

  private enterPinEntryStep(identifier: string, text = ''): void {
    const { phone } = this.phoneForm.controls;
    phone.setValue(normalizePhoneNumber(identifier));
    this.mode.set('phone');
    this.usernameVerified.set(false);
    this.forgetPin();
    this.errorMessage.set(text);
    if (phone.valid) {
      this.pinSent.set(true);
      this.awaitPin();
      return;
    }
    // The code went to the number of a user name, which only the user knows.
    if (!text) this.infoMessage.set(loginTexts.codeSent);
    phone.reset();
    this.stopPinAutofill();
    this.passes(phone);
  }

  private awaitPin(): void {
    if (!this.errorMessage()) this.infoMessage.set(loginTexts.codeSent);
    this.beginPinAutofill();
    this.view.focusField();
  }

  private pinIn(text: string): string {
    return toAsciiDigits(text)
      .replace(/[^0-9]/g, '')
      .slice(0, this.pinLength);
  }

  /** Shows the digits and, when they are complete, sends them off before any other event is handled. */
  private takePin(pin: string): void {
    this.pinValue.set(pin);
    this.pinForm.setValue({ pin });
    this.pinForm.markAllAsTouched();
    if (this.pinForm.valid && this.phoneForm.valid) queueMicrotask(() => this.submitPin());
  }

  private runPinConfirm(userId?: string): void {
    const { phone } = this;
    const call = this.authApi.confirmPin(phone, this.pinForm.controls.pin.value, userId);
    this.confirming = { phone, request: this.runSignIn(call, true) };
  }

  private runSignIn(call: Observable<SignInResult>, isConfirming = false): Subscription {
    return this.run(
      call,
      (result, isAwaited) => {
        if (result.type !== 'session' && !isAwaited) return undefined;
        this.stopPinAutofill();
        if (result.type === 'session') return this.view.navigateAfterLogin();
        this.accountPickerAccounts.set(result.accounts);
        this.showAccountPicker.set(true);
        return undefined;
      },
      () => {
        if (!this.pinSent()) return;
        this.clearPinEntry();
        this.view.focusField();
      },
      isConfirming,
    );
  }

  private waitFor(way: SignInMode, request?: Waiting): void {
    this.waiting.update((all) => ({ ...all, [way]: request }));
  }

  private run<T>(
    call: Observable<T>,
    handle: (answer: T, isAwaited: boolean) => unknown,
    failed?: () => void,
    isConfirming = false,
  ): Subscription {
    const way = this.mode();
    let request: Waiting = { isConfirming, isSlow: false };
    const isAwaited = () => this.waiting()[way] === request;
    const turn = (isSlow: boolean) => {
      if (isAwaited()) this.waitFor(way, (request = { ...request, isSlow }));
    };
    this.waitFor(way, request);
    this.clearMessages();
    const slow = setTimeout(() => turn(true), slowMs);
    return call
      .pipe(
        concatMap(async (answer) => {
          clearTimeout(slow);
          turn(false);
          if (!answer) throw new Error(); // An empty reply grants nothing.
          return handle(answer, isAwaited());
        }),
        takeUntil(this.left),
        finalize(() => {
          clearTimeout(slow);
          if (isAwaited()) this.waitFor(way);
        }),
      )
      .subscribe({
        error: (failure: unknown) => {
          if (!isAwaited()) return;
          if (this.mode() === way) this.errorMessage.set(extractError(failure));
          failed?.();
        },
      });
  }

  /** Marks the control so that its error shows, and puts the cursor there when it has one. */
  private passes(control: FormControl<string>): boolean {
    control.markAsTouched();
    if (control.invalid) this.view.focusField();
    return control.valid;
  }

  private clearMessages(): void {
    this.errorMessage.set('');
    this.infoMessage.set('');
  }

  private forgetVerifiedUsername(): void {
    this.usernameVerified.set(false);
    this.verifiedUsername.set('');
  }

  private forgetPin(): void {
    this.pinSent.set(false);
    this.clearPinEntry();
  }

  private clearPinEntry(): void {
    this.pinValue.set('');
    this.pinForm.reset();
  }

  private beginPinAutofill(): void {
    void this.smsOtpAutofill.start(this.pinLength, (code) => this.applyPinCode(code));
  }

  private stopPinAutofill(): void {
    void this.smsOtpAutofill.stop();
  }
}
