import { computed, signal } from '@angular/core';
import { FormControl, FormGroup, Validators, type ValidatorFn } from '@angular/forms';
import { BehaviorSubject, filter, finalize, Subject, takeUntil, tap, type Observable } from 'rxjs';
import type { SmsOtpService } from './one-time-code';
import { isPhoneNumber, normalizePhoneNumber, toAsciiDigits } from '../../core/text/phone-number';
import type { AuthApiService, SignInAccount, SignInResult } from '../../core/session/auth-api.service';
import { loginTexts } from '../texts';
import { extractError, readStartReply, refusesNewPassword, resolveAuthFeedback, type SignInStartAnswer } from './sign-in-answers';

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

/** What is asked of the server; `confirm` and `password` sign in. */
type Question = 'start' | 'forgot' | 'password' | 'confirm';

interface Asked {
  question: Question;
  way: SignInMode;
  /** The phone number or user name that it is asked for. */
  who: string;
}

const signsIn = ({ question }: Asked) => question === 'password' || question === 'confirm';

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
  /** Tells which answers nobody waits for any more. */
  private readonly dropped = new Subject<(asked: Asked) => boolean>();
  /** What was asked last. Earlier questions go on beside it: each may bring the answer. */
  private readonly newest = signal<Asked | undefined>(undefined);
  /** False from the wish to give another number or name until one is given: nobody is signed in meanwhile. */
  private readonly isGiven = new BehaviorSubject(true);
  private readonly isSlow = signal(false);
  private readonly isSignedIn = signal(false);
  /** Neither way locks the other. */
  private readonly awaited = computed(() => (this.newest()?.way === this.mode() ? this.newest()?.question : undefined));
  /** A request is under way, or the page that follows the sign-in is still being opened. */
  readonly loading = computed(
    // A code may be spent already: it is not sent again.
    () => this.isSignedIn() || (!!this.awaited() && (!this.isSlow() || this.awaited() === 'confirm')),
  );
  readonly slowMessage = computed(() => {
    if (!this.awaited() || !this.isSlow()) return '';
    return this.awaited() === 'confirm' ? loginTexts.slowToConfirm : loginTexts.slow;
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
  ) {
    // Whoever types another number or name is not the one whom the server still looks at; a slip of the finger is put right.
    const follow = (way: SignInMode) => {
      this.drop((asked) => !signsIn(asked) && this.isOther(asked, way));
      this.isGiven.next(this.isGiven.value);
    };
    this.phoneForm.valueChanges.subscribe(() => follow('phone'));
    this.passwordForm.valueChanges.subscribe(() => follow('password'));
  }

  onModeChange(mode: SignInMode): void {
    this.stopPinAutofill();
    const codeStaysGood = this.pinSent() && !!this.phone;
    // What was sent off may be spent.
    if (this.newest()?.question === 'confirm') this.clearPinEntry();
    this.turnTo(mode);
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
    this.run('forgot', this.authApi.forgetPassword(username.value.trim()), (reply, isNewest) => {
      if (!refusesNewPassword(reply)) this.infoMessage.set(loginTexts.newPasswordSent);
      else if (isNewest) this.errorMessage.set(resolveAuthFeedback(reply));
    });
  }

  submitPasswordLogin(): void {
    const { password } = this.passwordForm.controls;
    if (!this.usernameVerified() || !this.passes(password)) return;
    this.signIn('password', this.authApi.loginWithPassword(this.verifiedUsername(), password.value, this.wanted()));
  }

  changeUsername(): void {
    this.askAgain();
    this.forgetVerifiedUsername();
    this.passwordForm.controls.password.reset();
    this.clearMessages();
    this.view.focusField();
  }

  sendPin(): void {
    const { phone } = this.phoneForm.controls;
    if (!this.passes(phone)) return;
    phone.setValue(this.phone);
    this.beginPinAutofill();
    this.start(this.phone);
  }

  /** A code that is still being confirmed signs in all the same once the same number is given again. */
  changePhone(): void {
    this.askAgain();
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
    this.drop(() => true);
    this.stopPinAutofill();
  }

  resume(): void {
    if (this.step() === 'code') this.beginPinAutofill();
  }

  private get phone(): string {
    return normalizePhoneNumber(this.phoneForm.controls.phone.value);
  }

  private who(way: SignInMode): string {
    return way === 'phone' ? this.phone : this.passwordForm.controls.username.value.trim();
  }

  private isOther(asked: Asked, way: SignInMode): boolean {
    return asked.way === way && asked.who !== this.who(way);
  }

  /** Emits while the one who is asked for now is the one who was given last. */
  private wanted(): Observable<unknown> {
    const way = this.mode();
    const who = this.who(way);
    return this.isGiven.pipe(filter((isGiven) => isGiven && who === this.who(way)));
  }

  private askAgain(): void {
    this.newest.set(undefined);
    this.isGiven.next(false);
  }

  private drop(isMeant: (asked: Asked) => boolean): void {
    this.dropped.next(isMeant);
  }

  /** Nobody is signed in by the way that was given up. */
  private turnTo(mode: SignInMode): void {
    if (mode !== this.mode()) this.drop(signsIn);
    this.mode.set(mode);
  }

  private start(identifier: string, options?: { preferPassword: true }): void {
    const way = this.mode();
    this.run(
      'start',
      this.authApi.sendPhoneOrUsername(identifier, options),
      (reply, isNewest) => {
        const answer = readStartReply(reply);
        if (answer.next !== 'refused') this.drop((asked) => asked.question === 'start' && asked.way === way);
        else if (!isNewest) return;
        // Whoever turned to the other way meanwhile is left to type there; a sent code waits for them.
        if (this.mode() === way) this.takeStep(answer, identifier);
        else if (way === 'phone' && answer.next === 'code') this.pinSent.set(true);
      },
      () => this.stopPinAutofill(),
    );
  }

  private takeStep(answer: SignInStartAnswer, identifier: string): void {
    if (answer.next === 'code') return this.enterPinEntryStep(identifier, answer.text);
    this.stopPinAutofill();
    if (answer.next === 'refused') return this.errorMessage.set(answer.text);
    this.clearMessages();
    this.turnTo('password');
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
    this.turnTo('phone');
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
    // The account that was chosen before is not the one that is wanted now.
    if (userId) this.drop(signsIn);
    this.signIn('confirm', this.authApi.confirmPin(this.phone, this.pinForm.controls.pin.value, userId, this.wanted()));
  }

  private signIn(question: Question, call: Observable<SignInResult>): void {
    this.run(
      question,
      call,
      (result, isNewest) => {
        if (result.type === 'session') return void this.enter();
        if (!isNewest) return;
        this.stopPinAutofill();
        this.accountPickerAccounts.set(result.accounts);
        this.showAccountPicker.set(true);
      },
      () => {
        if (!this.pinSent()) return;
        this.clearPinEntry();
        this.view.focusField();
      },
    );
  }

  private async enter(): Promise<void> {
    this.isSignedIn.set(true);
    this.drop(() => true);
    this.stopPinAutofill();
    try {
      await this.view.navigateAfterLogin();
    } catch (failure) {
      this.errorMessage.set(extractError(failure));
    }
    this.isSignedIn.set(false);
  }

  /** An earlier question may still bring what was asked for; whether it failed matters only of the newest. */
  private run<T>(
    question: Question,
    call: Observable<T>,
    take: (answer: T, isNewest: boolean) => void,
    failed?: () => void,
  ): void {
    // The second of two quick taps.
    if (this.loading()) return;
    const way = this.mode();
    const asked: Asked = { question, way, who: this.who(way) };
    this.drop((earlier) => this.isOther(earlier, way));
    const isNewest = () => this.newest() === asked;
    this.newest.set(asked);
    this.isSlow.set(false);
    this.clearMessages();
    const slow = setTimeout(() => isNewest() && this.isSlow.set(true), slowMs);
    call
      .pipe(
        tap((answer) => {
          if (!answer) throw new Error(); // An empty reply grants nothing.
          take(answer, isNewest());
        }),
        takeUntil(this.dropped.pipe(filter((isMeant) => isMeant(asked)))),
        finalize(() => {
          clearTimeout(slow);
          if (isNewest()) this.newest.set(undefined);
        }),
      )
      .subscribe({
        error: (failure: unknown) => {
          if (!isNewest()) return;
          if (this.mode() === way) this.errorMessage.set(extractError(failure));
          failed?.();
        },
      });
    this.isGiven.next(true);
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
