/*
 * Checks that failures are shown by what their text says: as a lost connection or as a real
 * failure, both in the large page state and in the one-line notice.
 */
import { TestBed } from '@angular/core/testing';
import { commonTexts, localDataReadErrorMessage, noInternetMessage } from '../texts';
import { FailureNoticeComponent } from './failure-notice.component';
import { PageStateComponent } from './page-state.component';

// The second text asks the reader to check the connection but does not say that it is lost, so it
// must stay 'bad'. The third names a service that was not reached, and that counts as offline.
it.each([
  ['a lost connection', noInternetMessage, 'offline'],
  ['a failure that may have another reason', 'بارگذاری انجام نشد. لطفاً اتصال را بررسی کنید.', 'bad'],
  ['a service out of reach', 'اتصال به سرویس Micromedex برقرار نشد.', 'offline'],
  ['a damaged package', localDataReadErrorMessage, 'bad'],
])('shows %s as what it is, with the way on', (_, text, look) => {
  const state = TestBed.createComponent(PageStateComponent);
  const acted = vi.fn();
  state.componentInstance.act.subscribe(acted);
  // All four cases get the tone 'bad', so a look of 'offline' can come from the text alone.
  for (const [name, value] of Object.entries({ icon: 'alert-circle-outline', tone: 'bad', text, action: commonTexts.retry }))
    state.componentRef.setInput(name, value);
  state.detectChanges();
  const element: HTMLElement = state.nativeElement;
  expect(element.querySelector('.picture')!.classList).toContain(look);
  element.querySelector('button')!.click();
  expect(acted).toHaveBeenCalledTimes(1);
});

it.each([
  ['a lost connection', noInternetMessage, 't-warn'],
  ['a refusal', 'Interaction check failed.', 't-danger'],
])('tells of %s in one line as what it is', (_, text, look) => {
  const notice = TestBed.createComponent(FailureNoticeComponent);
  notice.componentRef.setInput('appFailure', text);
  notice.detectChanges();
  const element: HTMLElement = notice.nativeElement;
  // The class list holds other classes too, so it is searched for the one that matters.
  expect([element.textContent.trim(), element.className]).toEqual([text, expect.stringContaining(look)]);
});
