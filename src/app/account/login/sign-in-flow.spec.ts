import { HttpErrorResponse } from '@angular/common/http';
import { delayWhen, NEVER, Subject, of, throwError, type Observable } from 'rxjs';
import type { SmsOtpService } from './one-time-code';
import type { AuthApiService, SignInResult, SignInStartReply } from '../../core/session/auth-api.service';
import { commonTexts } from '../../core/texts';
import { loginTexts } from '../texts';
import type { ServerReply } from '../../core/transport/server-reply';
import { SignInFlow } from './sign-in-flow';

const phone = '09123456789';
const signedIn = { type: 'session' } as SignInResult;
const accounts = [
  { userId: 'u1', displayName: 'سارا احمدی' },
  { userId: 'u2', displayName: 'سارا در بیمارستان' },
];
const wrongCode = () => throwError(() => new HttpErrorResponse({ status: 400, error: { error: 'Invalid pin code' } }));

/** The flow between a server that answers as told, an SMS reader and a page. */
function startFlow() {
  const server = {
    start: of<SignInStartReply>({ success: true, pin: true }) as Observable<SignInStartReply>,
    signIn: [] as Observable<SignInResult>[],
    newPassword: of<ServerReply>({ success: true }),
  };
  const calls: unknown[][] = [];
  const answer = <T>(reply: () => Observable<T>, ...call: unknown[]) => (calls.push(call), reply());
  const nextSignIn = () => server.signIn.shift() ?? NEVER;
  const api = {
    sendPhoneOrUsername: (identifier: string, options?: object) => answer(() => server.start, 'start', identifier, options),
    loginWithPassword: (name: string, password: string, isWanted: Observable<unknown>) =>
      answer(nextSignIn, 'password', name, password).pipe(delayWhen(() => isWanted)),
    confirmPin: (number: string, pin: string, userId: string | undefined, isWanted: Observable<unknown>) =>
      answer(nextSignIn, 'confirm', number, pin, userId).pipe(delayWhen(() => isWanted)),
    forgetPassword: (name: string) => answer(() => server.newPassword, 'forgot', name),
  } as unknown as AuthApiService;

  const sms = { deliver: null as ((code: string) => void) | null };
  const reader = {
    start: async (_length: number, callback: (code: string) => void) => void (sms.deliver = callback),
    stop: async () => void (sms.deliver = null),
  } as unknown as SmsOtpService;

  const view = { focusField: vi.fn(), navigateAfterLogin: vi.fn(async () => true) };
  const flow = new SignInFlow(api, reader, view);
  const input = document.createElement('input');
  const enter = (text: string) => {
    input.value = text;
    flow.onPinInput({ target: input } as unknown as Event);
  };
  const confirms = () => calls.filter(([name]) => name === 'confirm').map(([, ...sent]) => sent);
  return { flow, server, calls, confirms, sms, view, input, enter };
}

const settle = () => new Promise((resolve) => setTimeout(resolve));

async function withCodeSent() {
  const started = startFlow();
  started.flow.phoneForm.setValue({ phone: '9123456789' });
  started.flow.sendPin();
  await settle();
  return started;
}

describe('from phone number to code', () => {
  it.each([
    ['+989123456789', null],
    ['۰۹۱۲۳۴۵۶۷۸۹', phone],
    ['912345678', null],
    ['989123456789', phone],
    ['9123456789', phone],
    [phone, phone],
  ])('%s is sent as %s', (typed, sent) => {
    const { flow, calls } = startFlow();
    flow.phoneForm.setValue({ phone: typed });
    flow.sendPin();
    expect(calls.map(([, identifier]) => identifier)).toEqual(sent ? [sent] : []);
    expect(flow.phoneForm.controls.phone.touched).toBe(true);
  });

  it.each<[string, string, string[]]>([
    ['pasted with stray characters', 'paste', ['12a 345']],
    ['pasted with too many digits', 'paste', ['1234567']],
    ['typed in Persian digits', 'type', ['۱۲', '۱۲۳۴۵']],
    ['read from a Persian SMS', 'sms', ['۱۲۳۴۵']],
    ['typed', 'type', ['1', '12', '123', '1234', '12345']],
    ['read from an SMS', 'sms', ['123456']],
  ])('sends a code off exactly once when it is %s', async (_how, way, texts) => {
    const { flow, server, confirms, sms, view, enter } = await withCodeSent();
    server.signIn = [of(signedIn)];
    texts.forEach((text) => (way === 'sms' ? sms.deliver!(text) : enter(text)));
    // Enter, and the SMS that comes after all, change nothing.
    flow.submitPin();
    sms.deliver?.('12345');
    await settle();
    expect(confirms()).toEqual([[phone, '12345', undefined]]);
    expect(view.navigateAfterLogin).toHaveBeenCalledOnce();
  });

  it('waits for the next page before it takes anything else', async () => {
    const { flow, server, confirms, view, enter } = await withCodeSent();
    const opened = new Subject<boolean>();
    view.navigateAfterLogin.mockReturnValue(new Promise((resolve) => opened.subscribe(resolve)));
    server.signIn = [of(signedIn)];
    enter('12345');
    await settle();
    flow.submitPin();
    expect([flow.loading(), confirms().length]).toEqual([true, 1]);
    opened.next(true);
    await settle();
    expect(flow.loading()).toBe(false);
  });

  it('ignores a short SMS code, and any while no code was asked for', async () => {
    const { sms, confirms, flow } = await withCodeSent();
    sms.deliver!('1234');
    const deliver = sms.deliver!;
    flow.changePhone();
    deliver('12345');
    await settle();
    expect([confirms(), sms.deliver, flow.step()]).toEqual([[], null, 'phone']);
    expect(flow.phoneForm.value.phone).toBe(phone);
  });

  it('clears a wrong code and asks for it again', async () => {
    const { flow, server, view, confirms, enter } = await withCodeSent();
    server.signIn = [wrongCode(), of(signedIn)];
    view.focusField.mockClear();
    enter('11111');
    await settle();
    expect([flow.step(), flow.pinValue(), flow.errorMessage()]).toEqual(['code', '', 'کد تأیید اشتباه است.']);
    expect(view.focusField).toHaveBeenCalledOnce();
    enter('2');
    expect(flow.errorMessage()).toBe('');
    enter('22222');
    await settle();
    expect(confirms().length).toBe(2);
    expect(view.navigateAfterLogin).toHaveBeenCalledOnce();
  });
});

describe('the two ways', () => {
  it('a sent code and its digits are still there after a look at the user name', async () => {
    const { flow, sms, enter } = await withCodeSent();
    enter('123');
    flow.onModeChange('password');
    flow.passwordForm.setValue({ username: 'sara', password: 'secret' });
    expect([flow.step(), flow.infoMessage(), sms.deliver]).toEqual(['username', '', null]);
    flow.onModeChange('phone');
    expect([flow.step(), flow.pinValue(), flow.infoMessage()]).toEqual(['code', '123', loginTexts.codeSent]);
    expect(sms.deliver).not.toBeNull();
    expect(flow.passwordForm.value).toEqual({ username: '', password: '' });
  });

  it('an answer takes nobody away who turned to the other way meanwhile', async () => {
    const { flow, server } = startFlow();
    const answer = new Subject<SignInStartReply>();
    server.start = answer;
    flow.phoneForm.setValue({ phone });
    flow.sendPin();
    flow.onModeChange('password');
    flow.passwordForm.patchValue({ username: 'sara' });
    answer.next({ success: true });
    answer.complete();
    await settle();
    expect([flow.step(), flow.passwordForm.value.username, flow.loading()]).toEqual(['username', 'sara', false]);
    flow.onModeChange('phone');
    expect([flow.step(), flow.infoMessage()]).toEqual(['code', loginTexts.codeSent]);
  });

  it('a phone number of a password account leads to the password', async () => {
    const { flow, server, sms, calls } = startFlow();
    server.start = of({ success: true, username: 'sara' });
    server.signIn = [of(signedIn)];
    flow.phoneForm.setValue({ phone });
    flow.sendPin();
    await settle();
    expect([flow.step(), flow.verifiedUsername(), sms.deliver]).toEqual(['password', 'sara', null]);
    flow.passwordForm.patchValue({ password: ' two words ' });
    flow.submitPasswordLogin();
    expect(calls.at(-1)).toEqual(['password', 'sara', ' two words ']);
    await settle();
    flow.changeUsername();
    expect([flow.step(), flow.passwordForm.value]).toEqual(['username', { username: 'sara', password: '' }]);
  });

  it.each([
    ['9123456789', 'code', phone],
    ['sara', 'phone', ''],
    ['sara7', 'phone', ''],
  ])('the user name %s of a code account leads to the %s step with the number "%s"', async (name, step, number) => {
    const { flow, calls, sms } = startFlow();
    flow.phoneForm.setValue({ phone: '09350000000' });
    flow.onModeChange('password');
    flow.passwordForm.setValue({ username: ` ${name} `, password: '' });
    flow.verifyUsername();
    await settle();
    expect(calls).toEqual([['start', name, { preferPassword: true }]]);
    expect([flow.step(), flow.phoneForm.value.phone, flow.infoMessage()]).toEqual([step, number, loginTexts.codeSent]);
    // Without a number to confirm the page says what is missing instead of taking a code that leads nowhere.
    expect(flow.phoneForm.controls.phone.touched && flow.phoneForm.invalid).toBe(step === 'phone');
    expect(!!sms.deliver).toBe(step === 'code');
  });

  it('lets a code be typed that was sent before, as after a reload or for a user name', async () => {
    const { flow, server, sms, enter, confirms } = startFlow();
    const wait = 'لطفاً ۲ دقیقه صبر کنید و دوباره تلاش کنید.';
    server.start = of({ success: false, message: 'Wait for 2 minutes and try again' });
    flow.onModeChange('password');
    flow.passwordForm.patchValue({ username: 'sara' });
    flow.verifyUsername();
    await settle();
    expect([flow.step(), flow.errorMessage()]).toEqual(['phone', wait]);
    flow.phoneForm.setValue({ phone });
    flow.sendPin();
    await settle();
    expect([flow.step(), flow.errorMessage(), flow.infoMessage(), !!sms.deliver]).toEqual(['code', wait, '', true]);
    enter('12345');
    await settle();
    expect(confirms()).toEqual([[phone, '12345', undefined]]);
  });

  it('a new password is announced only when the server sent one', async () => {
    const { flow, server } = startFlow();
    flow.onModeChange('password');
    flow.passwordForm.patchValue({ username: 'sara' });
    flow.forgetPassword();
    await settle();
    expect(flow.infoMessage()).toBe(loginTexts.newPasswordSent);
    server.newPassword = of({ success: false, message: 'User not found' });
    flow.forgetPassword();
    await settle();
    expect([flow.infoMessage(), flow.errorMessage()]).toEqual(['', 'کاربر یافت نشد.']);
    server.newPassword = of(null) as never;
    flow.forgetPassword();
    await settle();
    expect([flow.infoMessage(), flow.errorMessage()]).toEqual(['', commonTexts.somethingFailed]);
  });

  it('a request that fails says so and keeps what was typed', async () => {
    const { flow, server, sms } = startFlow();
    server.start = throwError(() => new HttpErrorResponse({ status: 0 }));
    flow.phoneForm.setValue({ phone });
    flow.sendPin();
    await settle();
    expect([flow.step(), flow.errorMessage(), flow.loading()]).toEqual(['phone', loginTexts.noConnection, false]);
    expect([flow.phoneForm.value.phone, sms.deliver]).toEqual([phone, null]);
  });
});

describe('a server that takes its time', () => {
  beforeEach(() => vi.useFakeTimers());
  afterEach(() => vi.useRealTimers());

  const slowly = () => vi.advanceTimersByTimeAsync(9000);

  it('is named, and may be asked again; only the newest failure counts', async () => {
    const { flow, server, calls } = startFlow();
    const [first, second] = [new Subject<SignInStartReply>(), new Subject<SignInStartReply>()];
    server.start = first;
    flow.phoneForm.setValue({ phone });
    flow.sendPin();
    expect([flow.loading(), flow.slowMessage()]).toEqual([true, '']);
    await slowly();
    expect([flow.loading(), flow.slowMessage()]).toEqual([false, loginTexts.slow]);
    server.start = second;
    flow.sendPin();
    expect([flow.loading(), flow.slowMessage(), calls.length]).toEqual([true, '', 2]);
    first.error(new HttpErrorResponse({ status: 0 }));
    expect([flow.loading(), flow.errorMessage()]).toEqual([true, '']);
    second.next({ success: true });
    second.complete();
    await vi.advanceTimersByTimeAsync(0);
    expect([flow.loading(), flow.step()]).toEqual([false, 'code']);
  });

  it('that is asked again at each tap still leads on with its first answer, and that only once', async () => {
    const { flow, server, enter } = startFlow();
    const answers = Array.from({ length: 3 }, () => new Subject<SignInStartReply>());
    flow.phoneForm.setValue({ phone });
    for (const answer of answers) {
      server.start = answer;
      flow.sendPin();
      await slowly();
    }
    answers[0].next({ success: true });
    expect([flow.step(), flow.loading(), flow.slowMessage()]).toEqual(['code', false, '']);
    enter('123');
    for (const late of answers.slice(1)) late.next({ success: false, message: 'Wait for 2 minutes and try again' });
    expect([flow.step(), flow.pinValue(), flow.errorMessage()]).toEqual(['code', '123', '']);
  });

  it('that answers by one way takes no question of the other way back', async () => {
    const { flow, server } = startFlow();
    const [code, name] = [new Subject<SignInStartReply>(), new Subject<SignInStartReply>()];
    server.start = code;
    flow.phoneForm.setValue({ phone });
    flow.sendPin();
    await slowly();
    flow.onModeChange('password');
    server.start = name;
    flow.passwordForm.patchValue({ username: 'sara' });
    flow.verifyUsername();
    code.next({ success: true });
    expect([flow.step(), flow.loading()]).toEqual(['username', true]);
    name.next({ success: true, username: 'sara' });
    expect([flow.step(), flow.loading()]).toEqual(['password', false]);
  });

  type Flow = ReturnType<typeof startFlow>['flow'];
  const typeName = (username: string) => (flow: Flow) => {
    flow.changeUsername();
    flow.passwordForm.patchValue({ username });
  };
  const typePhone = (number: string) => (flow: Flow) => {
    flow.changePhone();
    flow.phoneForm.setValue({ phone: number });
  };
  it.each<[way: string, then: string, act: (flow: Flow) => void, entered: number]>([
    ['code', 'waits', () => {}, 1],
    ['code', 'asks for another code', (flow) => (typePhone('9123456789')(flow), flow.sendPin()), 1],
    ['code', 'clears the number and gives it again', (flow) => (typePhone('')(flow), typePhone(phone)(flow), flow.sendPin()), 1],
    ['code', 'wants to give another number', (flow) => flow.changePhone(), 0],
    ['code', 'types another number', typePhone('09350000000'), 0],
    ['code', 'turns to the user name', (flow) => flow.onModeChange('password'), 0],
    ['code', 'turns to the user name and back', (flow) => (flow.onModeChange('password'), flow.onModeChange('phone')), 0],
    ['password', 'waits', () => {}, 1],
    ['password', 'sends the password again', (flow) => flow.submitPasswordLogin(), 1],
    ['password', 'gives the same name again', (flow) => (typeName(' sara ')(flow), flow.verifyUsername()), 1],
    ['password', 'wants to give another name', (flow) => flow.changeUsername(), 0],
    ['password', 'types another name', typeName('reza'), 0],
    ['password', 'turns to the phone', (flow) => flow.onModeChange('phone'), 0],
  ])('signs in by %s whoever %s', async (way, _then, act, entered) => {
    const { flow, server, view, enter, confirms } = startFlow();
    const answer = new Subject<SignInResult>();
    server.signIn = [answer];
    if (way === 'code') {
      flow.phoneForm.setValue({ phone });
      flow.sendPin();
      enter('12345');
    } else {
      server.start = of({ success: true, username: 'sara' });
      flow.onModeChange('password');
      flow.passwordForm.patchValue({ username: 'sara' });
      flow.verifyUsername();
      flow.passwordForm.patchValue({ password: 'secret' });
      flow.submitPasswordLogin();
    }
    await slowly();
    flow.submitPin(); // A code is sent off once.
    expect([flow.slowMessage(), confirms().length]).toEqual(
      way === 'code' ? [loginTexts.slowToConfirm, 1] : [loginTexts.slow, 0],
    );
    act(flow);
    answer.next(signedIn);
    await vi.advanceTimersByTimeAsync(0);
    expect(view.navigateAfterLogin).toHaveBeenCalledTimes(entered);
    expect(flow.loading()).toBe(false);
  });

  it('signs in to the account that was chosen last', async () => {
    const { flow, server, enter } = startFlow();
    flow.phoneForm.setValue({ phone });
    flow.sendPin();
    const [first, second] = [new Subject<SignInResult>(), new Subject<SignInResult>()];
    server.signIn = [of({ type: 'multiple', accounts }), first, of({ type: 'multiple', accounts }), second];
    enter('12345');
    await vi.advanceTimersByTimeAsync(0);
    flow.selectLoginAccount(accounts[0]);
    await slowly();
    flow.changePhone();
    flow.sendPin();
    enter('12345');
    await vi.advanceTimersByTimeAsync(0);
    flow.selectLoginAccount(accounts[1]);
    expect([first.observed, second.observed]).toEqual([false, true]);
  });

  it.each(['a session', 'a refusal'])('that answers with %s after the page was left changes nothing', async (what) => {
    const { flow, server, view, enter } = startFlow();
    flow.phoneForm.setValue({ phone });
    flow.sendPin();
    await vi.advanceTimersByTimeAsync(0);
    const answer = new Subject<SignInResult>();
    server.signIn = [answer];
    enter('12345');
    await vi.advanceTimersByTimeAsync(0);
    view.focusField.mockClear();
    flow.pause();
    if (what === 'a session') answer.next(signedIn);
    else answer.error(new HttpErrorResponse({ status: 400 }));
    await vi.advanceTimersByTimeAsync(0);
    expect(answer.observed).toBe(false);
    expect([view.navigateAfterLogin, view.focusField].map(({ mock }) => mock.calls.length)).toEqual([0, 0]);
  });
});

describe('several accounts on one number', () => {
  async function withAccounts() {
    const started = await withCodeSent();
    started.server.signIn = [of({ type: 'multiple', accounts })];
    started.enter('12345');
    await settle();
    return started;
  }

  it('signs in to the chosen one with the same code', async () => {
    const { flow, server, confirms, view } = await withAccounts();
    expect([flow.showAccountPicker(), flow.accountPickerAccounts()]).toEqual([true, accounts]);
    server.signIn = [of(signedIn)];
    flow.selectLoginAccount(accounts[1]);
    await settle();
    expect(flow.showAccountPicker()).toBe(false);
    expect(confirms()).toEqual([
      [phone, '12345', undefined],
      [phone, '12345', 'u2'],
    ]);
    expect(view.navigateAfterLogin).toHaveBeenCalledOnce();
  });

  it('keeps the code when the sheet is closed, and sends none that is no longer complete', async () => {
    const { flow, confirms, enter } = await withAccounts();
    flow.dismissAccountPicker();
    expect([flow.step(), flow.pinValue()]).toEqual(['code', '12345']);
    enter('123');
    flow.selectLoginAccount(accounts[0]);
    expect([flow.errorMessage(), confirms().length]).toEqual([loginTexts.codeFirst, 1]);
  });
});
