import { HttpErrorResponse } from '@angular/common/http';
import { TimeoutError } from 'rxjs';
import type { SignInStartReply } from '../../core/session/auth-api.service';
import { loginTexts } from '../texts';
import { accountInitials } from './account-initials';
import { extractError, readStartReply, refusesNewPassword, type SignInStartAnswer } from './sign-in-answers';

const somethingWrong = 'خطایی رخ داد. دوباره تلاش کنید.';
const waitTwoMinutes = 'لطفاً ۲ دقیقه صبر کنید و دوباره تلاش کنید.';

it.each<[SignInStartReply, SignInStartAnswer]>([
  [
    { error: 'User not found', success: true, pin: 1 },
    { next: 'refused', text: 'کاربر یافت نشد.' },
  ],
  [
    { success: true, message: 'Wait for 2 minutes and try again' },
    { next: 'code', text: waitTwoMinutes },
  ],
  [{ error: 'Wait for 2 minutes and try again' }, { next: 'code', text: waitTwoMinutes }],
  [
    { success: false, message: 'Wait for 24 hours and try again' },
    { next: 'refused', text: 'لطفاً ۲۴ ساعت صبر کنید و دوباره تلاش کنید.' },
  ],
  [
    { message: 'Wait for it', persionError: 'صبر کنید' },
    { next: 'refused', text: 'صبر کنید' },
  ],
  [
    { success: true, username: 'sara', pin: 1 },
    { next: 'password', username: 'sara' },
  ],
  [{ success: true }, { next: 'code' }],
  [{ pin: '*****' }, { next: 'code' }],
  [{ persionError: 'این شماره مسدود است' }, { next: 'refused', text: 'این شماره مسدود است' }],
  [{ success: false }, { next: 'refused', text: somethingWrong }],
])('the reply %o to a number or name means %o', (reply, answer) => expect(readStartReply(reply)).toEqual(answer));

it.each([
  [{}, false],
  [{ success: true, message: 'Password sent' }, false],
  [{ error: 'User not found' }, true],
  [{ persionError: 'کاربر یافت نشد' }, true],
  [{ success: false }, true],
  [{ message: 'Wait for 2 minutes and try again' }, true],
  [{ message: 'Wait for 24 hours and try again' }, true],
])('whether %o refuses a new password: %s', (reply, refused) => expect(refusesNewPassword(reply)).toBe(refused));

it.each([
  [new HttpErrorResponse({ status: 0, error: new ProgressEvent('error') }), loginTexts.noConnection],
  [new TimeoutError(), loginTexts.noConnection],
  [new HttpErrorResponse({ status: 401, error: { persionError: 'بسته است', error: 'Login failed' } }), 'بسته است'],
  [new HttpErrorResponse({ status: 401, error: { error: 'Invalid password' } }), 'رمز عبور اشتباه است.'],
  [new HttpErrorResponse({ status: 400, error: { message: 'Missing parameters' } }), 'اطلاعات ورودی ناقص است.'],
  [new HttpErrorResponse({ status: 502, error: '<html>' }), somethingWrong],
  [new HttpErrorResponse({ status: 200, error: { error: new SyntaxError('Unexpected token <'), text: '<' } }), somethingWrong],
  [new Error('Login failed'), 'ورود ناموفق بود.'],
  [undefined, somethingWrong],
])('tells of the failure %o', (failure, text) => expect(extractError(failure)).toBe(text));

it.each([
  [{ displayName: 'sara  Ahmadi Far' }, 'SA'],
  [{ displayName: '', username: 'dr.sara' }, 'DR'],
  [{}, '?'],
])('the initials of %o are %s', (account, initials) => expect(accountInitials(account)).toBe(initials));
