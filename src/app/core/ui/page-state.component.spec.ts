import { TestBed } from '@angular/core/testing';
import { commonTexts, localDataReadErrorMessage, noInternetMessage } from '../texts';
import { PageStateComponent } from './page-state.component';

it.each([
  ['a lost connection', noInternetMessage, 'offline'],
  ['a page that was not loaded', 'این صفحه باز نشد. اتصال اینترنت را بررسی کنید و دوباره تلاش کنید.', 'offline'],
  ['a service out of reach', 'اتصال به سرویس Micromedex برقرار نشد.', 'offline'],
  ['a damaged package', localDataReadErrorMessage, 'bad'],
])('shows %s as what it is, with the way on', (_, text, look) => {
  const state = TestBed.createComponent(PageStateComponent);
  const acted = vi.fn();
  state.componentInstance.act.subscribe(acted);
  for (const [name, value] of Object.entries({ icon: 'alert-circle-outline', tone: 'bad', text, action: commonTexts.retry }))
    state.componentRef.setInput(name, value);
  state.detectChanges();
  const element: HTMLElement = state.nativeElement;
  expect(element.querySelector('.picture')!.classList).toContain(look);
  element.querySelector('button')!.click();
  expect(acted).toHaveBeenCalledTimes(1);
});
