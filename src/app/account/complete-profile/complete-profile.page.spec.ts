/*
 * Checks the page class by its signals, its form and the requests it sends; its template is never
 * rendered. A test calls open(), which puts a session into AuthService before it constructs the
 * page, because the constructor reads that session. The test then submits and answers the request
 * through HttpTestingController. Local storage is emptied before each test, so no session is
 * carried over.
 */
import { HttpErrorResponse, provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { AuthService, type SessionUser } from '../../core/session/auth.service';
import { commonTexts, notStoredMessage } from '../../core/texts';
import { sessionEndedMessage } from '../../core/transport/api-error-message';
import { loginTexts, profileTexts } from '../texts';
import { CompleteProfilePage } from './complete-profile.page';

const path = '/cursor/completeProfile';

describe('CompleteProfilePage', () => {
  let http: HttpTestingController;
  let auth: AuthService;

  beforeEach(() => {
    localStorage.clear();
    // The page is made with new and has no element of its own, so ElementRef is provided by hand.
    // The empty form makes every lookup in it end with null.
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideRouter([]),
        { provide: ElementRef, useValue: new ElementRef(document.createElement('form')) },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    auth = TestBed.inject(AuthService);
  });

  function open(user: Partial<SessionUser> = {}) {
    // The blanks around the first name show where it is trimmed and where it is kept as typed. A
    // test's own values come last and so replace these.
    const known = { firstName: ' سارا ', lastName: 'احمدی', expertiseId: 'e1', ...user };
    auth.setSession({ user: { username: 'sara', token: 't1', isCompleteInfo: false, ...known } } as never);
    const page = TestBed.runInInjectionContext(() => new CompleteProfilePage());
    // match() also takes the requests it returns off the open list, so each call of sent() gives
    // only those made since the last one.
    const sent = () => http.match((request) => request.url.endsWith(path));
    // The page's signals are protected, hence the cast to a plain record of functions.
    return { page, sent, view: page as unknown as { [name: string]: () => unknown } };
  }

  // A stored number that can be normalised hides the field and is sent with its leading zero.
  // "none yet" cannot be, so the field stays, its validators reject the text and nothing is sent.
  // Persian digits count as digits.
  it.each([
    ['9123456789', '', true, '09123456789'],
    ['989123456789', '', true, '09123456789'],
    ['', '9123456789', false, '09123456789'],
    ['none yet', '', false, null],
    ['', '۰۹۱۲۳۴۵۶۷۸۹', false, '09123456789'],
    ['', 'sara', false, null],
  ])('a session with the phone "%s" and "%s" typed: hidden %s, sent %s', (stored, typed, hidden, expected) => {
    const { page, sent, view } = open({ phone: stored });
    if (typed) page.form.patchValue({ phone: typed });
    page.submit();
    expect(view['hidePhoneField']()).toBe(hidden);
    expect(sent().map(({ request }) => request.body.phone)).toEqual(expected ? [expected] : []);
  });

  // Three blanks trim to length 0, below the minimum of 2, and null is prefilled as an empty text.
  // The touched flag shows that submit() got as far as marking the fields.
  it.each(['   ', null as never])('takes no name from "%s"', (firstName) => {
    const { page, sent } = open({ phone: '09123456789', firstName });
    page.submit();
    expect([sent().length, page.form.controls.firstName.touched]).toEqual([0, true]);
  });

  // The reply names no expertiseId, so the entered e1 has to survive, while the number 7 must
  // reach the session as the text '7'.
  it('completes the session with what the server kept and goes on', () => {
    const goTo = vi.spyOn(TestBed.inject(Router), 'navigateByUrl').mockResolvedValue(true);
    const { page, sent } = open({ phone: '09123456789' });
    page.submit();
    const [call] = sent();
    expect(call.request.body).toEqual({
      token: 't1',
      firstName: 'سارا',
      lastName: 'احمدی',
      phone: '09123456789',
      expertiseId: 'e1',
    });
    call.flush({ success: true, user: { id: 7, firstName: 'Sara', lastName: 'Ahmadi', phone: '0912', expertiseName: 'قلب' } });
    expect(auth.session?.user).toMatchObject({ id: '7', firstName: 'Sara', expertiseId: 'e1', isCompleteInfo: true });
    expect(goTo).toHaveBeenCalledWith('/home', { replaceUrl: true });
  });

  it('says so in Persian when the device cannot keep what the server took', () => {
    const { page, sent, view } = open({ phone: '09123456789' });
    page.submit();
    // Storage starts to fail only after the session was set and the form sent, so the failure can
    // come only from storing the reply. It is restored before the check, so that a failed
    // expectation leaves no broken storage behind.
    const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
    });
    sent()[0].flush({ success: true, user: { id: 7 } });
    full.mockRestore();
    expect(view['errorMessage']()).toBe(notStoredMessage);
  });

  // The Persian text wins over the other one, a reply without a user counts as not saved even when
  // it claims success, and a body that is no message, such as HTML, gives the general text.
  it.each([
    [{ success: false, persionError: 'شماره تکراری است', error: 'Duplicate' }, 200, 'شماره تکراری است'],
    [{ success: false, error: 'login' }, 200, sessionEndedMessage],
    [{ success: true }, 200, profileTexts.notSaved],
    [null, 200, profileTexts.notSaved],
    [{ error: 'Bad token' }, 401, 'Bad token'],
    ['<html>', 502, commonTexts.somethingFailed],
  ])('after %o with status %i it says "%s", and the session and the form stay', (body, status, text) => {
    const { page, sent, view } = open({ phone: '09123456789' });
    const before = auth.session;
    page.submit();
    sent()[0].flush(body, { status, statusText: 'x' });
    expect([view['errorMessage'](), view['loading'](), auth.session]).toEqual([text, false, before]);
    // Trimming works on a copy, so the field still holds the blanks that were typed.
    expect(page.form.value.firstName).toBe(' سارا ');
  });

  it('says when there is no connection to the server', () => {
    const { page, sent, view } = open({ phone: '09123456789' });
    page.submit();
    sent()[0].error(new ProgressEvent('error'), new HttpErrorResponse({ status: 0 }));
    expect(view['connectionMessage']()).toBe(loginTexts.noConnection);
    // This second submit gets through only because the failed call has reset loading. Its reply is
    // a refusal, yet it proves that the server was reached, which clears the connection message.
    page.submit();
    sent()[0].flush({ success: false });
    expect(view['connectionMessage']()).toBe('');
  });
});
