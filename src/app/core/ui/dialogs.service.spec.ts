import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { DialogsService } from './dialogs.service';

@Component({
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<h2>Where to <b>go</b></h2><button>Here</button>',
})
class WaysComponent {}

const shown = (selector: string) => vi.waitUntil(() => document.querySelector<HTMLElement>(selector));

describe('DialogsService', () => {
  let dialogs: DialogsService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ mode: 'ios', animated: false })] });
    dialogs = TestBed.inject(DialogsService);
  });

  afterEach(() => document.querySelectorAll('ion-alert, ion-modal, ion-toast').forEach((overlay) => overlay.remove()));

  it.each([
    ['the button that agrees', '.alert-button-role-destructive', true],
    ['cancelling', '.alert-button-role-cancel', false],
  ])('takes %s as the answer to a question', async (_name, button, agreed) => {
    const answer = dialogs.ask({ header: 'حذف گفتگو', action: 'حذف', danger: true });
    (await shown(`ion-alert ${button}`)).click();
    expect(await answer).toBe(agreed);
  });

  it.each([
    [undefined, 'Where to go'],
    [{ 'aria-label': 'Ways' }, 'Ways'],
  ])('names a modal by its heading, or as told: %o', async (htmlAttributes, name) => {
    const modal = await dialogs.modal({ component: WaysComponent, htmlAttributes });
    await vi.waitFor(() => expect(modal.shadowRoot!.querySelector('[role="dialog"]')!.ariaLabel).toBe(name));
    await modal.dismiss();
  });

  it('shows texts from outside as text', async () => {
    const closed = dialogs.inform('خطا', '<img src="x" onerror="alert(1)">');
    const message = await shown('ion-alert .alert-message');
    expect(message.textContent).toBe('<img src="x" onerror="alert(1)">');
    (await shown('ion-alert .alert-button')).click();
    await closed;
  });
});
