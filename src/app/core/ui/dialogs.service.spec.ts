import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { Capacitor } from '@capacitor/core';
import { provideIonicAngular } from '@ionic/angular';
import { Platform } from '@ionic/angular/platform';
import { firstValueFrom, Subject } from 'rxjs';
import { DialogsService } from './dialogs.service';

/**
 * The heading is split by an inner element, so its name is right only when read from the whole
 * text content.
 */
@Component({
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '<h2>Where to <b>go</b></h2><button>Here</button>',
})
class WaysComponent {}

/** The screen kit asks everybody who waits for the button, and tells the one who counts most. */
function pressPhonesBack(): void {
  // Listeners register while the event is dispatched, so the list is complete on the next line.
  // Only the highest priority is called, the earliest registered at a tie, and its `next` leads
  // nowhere: a handler that passes the press on reaches nobody.
  const waiting: { priority: number; handler: (next: () => void) => void }[] = [];
  const register = (priority: number, handler: (next: () => void) => void) => waiting.push({ priority, handler });
  document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
  waiting.sort((one, other) => other.priority - one.priority)[0].handler(() => {});
}

/** Within an alert that stands: before that, its buttons do nothing. */
const shown = (selector: string) =>
  vi.waitUntil(() => document.querySelector<HTMLElement>(`ion-alert:not(.overlay-hidden) ${selector}`));

describe('DialogsService', () => {
  let dialogs: DialogsService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular({ mode: 'ios', animated: false })] });
    dialogs = TestBed.inject(DialogsService);
  });

  // Takes away what a case leaves standing, such as the toast that would stay for a minute.
  afterEach(() => document.querySelectorAll('ion-alert, ion-modal, ion-toast').forEach((overlay) => overlay.remove()));

  it.each([
    ['the button that agrees', '.alert-button-role-destructive', true],
    ['cancelling', '.alert-button-role-cancel', false],
  ])('takes %s as the answer to a question', async (_name, button, agreed) => {
    // Not awaited here: the answer comes only after the click below. With `danger` the agreeing
    // button has the role "destructive", and `ask` compares the role of the dismissal with that.
    const answer = dialogs.ask({ header: 'حذف گفتگو', action: 'حذف', danger: true });
    (await shown(button)).click();
    expect(await answer).toBe(agreed);
  });

  it.each([
    [undefined, 'Where to go'],
    [{ 'aria-label': 'Ways' }, 'Ways'],
  ])('names a modal by its heading, or as told: %o', async (htmlAttributes, name) => {
    const modal = await dialogs.modal({ component: WaysComponent, htmlAttributes });
    // The name is set once the modal has presented, which is after `modal()` has answered.
    await vi.waitFor(() => expect(modal.shadowRoot!.querySelector('[role="dialog"]')!.ariaLabel).toBe(name));
    await modal.dismiss();
  });

  it('closes a window with Escape while a toast shows', async () => {
    const modal = await dialogs.modal({ component: WaysComponent });
    const closed = modal.onDidDismiss();
    await vi.waitFor(() => expect(modal.matches('.overlay-hidden')).toBe(false));
    // The long duration keeps the toast from leaving by itself before Escape is pressed.
    await dialogs.toast('Table copied', { duration: 60_000 });
    await vi.waitFor(() => expect(document.querySelector('ion-toast:not(.overlay-hidden)')).not.toBeNull());
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
    await closed;
  });

  it.each([
    ['a phone’s Back button', 'android', () => pressPhonesBack()],
    ['Escape', 'web', () => document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }))],
  ])('ends with %s what covers the page, and leaves the page', async (_name, platform, press) => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    const pageBehind = vi.fn();
    // Stands for a page that listens for Back itself. `pressPhonesBack` calls a single handler, so
    // this one stays silent only if the cover's comes before it.
    TestBed.inject(Platform).backButton.subscribeWithPriority(100, pageBehind);
    const cover = await dialogs.busy('در حال ترجمه…');
    expect((await shown('[role="alertdialog"]')).ariaLabel).toBe('در حال ترجمه…');
    press();
    await vi.waitFor(() => expect(cover.signal.aborted).toBe(true));
    // The cover is already dismissed here. `uncover` must still end, and it does so only after the
    // hold on Back has been released.
    await cover.uncover();
    expect(pageBehind).not.toHaveBeenCalled();
    expect(document.querySelector('ion-alert')).toBeNull();
    vi.restoreAllMocks();
  });

  type Open = (dialogs: DialogsService) => Promise<{ onDidDismiss(): Promise<{ role?: string }> }>;
  // Each opener shows the same thing at every call, because the service recognises a repeated tap
  // by the component, the header, or an alert's header and message.
  const kinds: [name: string, selector: string, open: Open][] = [
    ['a menu', 'ion-popover', (all) => all.popover({ component: WaysComponent })],
    ['a window', 'ion-modal', (all) => all.modal({ component: WaysComponent })],
    ['a choice', 'ion-action-sheet', (all) => all.actionSheet({ header: 'Tools', buttons: [] })],
    ['a notice', 'ion-alert', (all) => all.alert({ header: 'Offline', buttons: [] })],
  ];
  const standing = (selector = 'ion-popover, ion-modal, ion-action-sheet, ion-alert') => document.querySelectorAll(selector);

  let pages: HTMLElement;
  // Hooks count for the whole describe block wherever they stand, so the cases above have this
  // outlet too.
  beforeEach(() => {
    const app = document.body.appendChild(document.createElement('ion-app'));
    pages = app.appendChild(document.createElement('ion-router-outlet'));
  });
  afterEach(() => pages.parentElement?.remove());

  it.each(kinds)('opens %s once when it is tapped twice, and again at the next tap', async (_name, selector, open) => {
    // The second tap replaces the first one's entry in `coming`, so the first overlay is closed as
    // cancelled when it is made. The second visit proves that the entry was cleared: a stale one
    // would block the next opening.
    for (const visit of [1, 2]) {
      const [first, second] = await Promise.all([open(dialogs), open(dialogs)]);
      expect((await first.onDidDismiss()).role, `visit ${visit}`).toBe('cancel');
      await vi.waitFor(() => expect(standing(`${selector}:not(.overlay-hidden)`)).toHaveLength(1));
      expect([standing().length, pages.ariaHidden]).toEqual([1, 'true']);
      const closed = second.onDidDismiss();
      await dialogs.closeAll();
      await closed;
      await vi.waitFor(() => expect([standing().length, pages.ariaHidden]).toEqual([0, null]));
    }
  });

  it('shows what was chosen last, also when the first choice was taken back', async () => {
    const choose = (choice: string) => dialogs.modal({ component: WaysComponent, id: choice });
    // Both modals show the same component and so share one entry; only their ids tell them apart.
    // Had the first tap won, its dismissal would leave nothing open.
    await Promise.all([choose('first').then((modal) => modal.dismiss()), choose('second')]);
    await vi.waitFor(() => expect(standing('ion-modal:not(.overlay-hidden)')).toHaveLength(1));
    expect(standing()[0].id).toBe('second');
    await dialogs.closeAll();
  });

  it.each<[what: string, change: () => unknown, isGone: boolean, cssClass?: string]>([
    ['nothing happens', () => {}, false],
    ['another page opens', () => TestBed.inject(Router).navigateByUrl('/next'), true],
    ['another page opens, for the update', () => TestBed.inject(Router).navigateByUrl('/next'), false, 'force-update-modal'],
    ['the session ends', () => dialogs.closeAll(), true],
  ])('shows a window that had to be loaded first only where it was asked for: %s', async (_, change, isGone, cssClass) => {
    TestBed.inject(Router).resetConfig([{ path: 'next', component: WaysComponent }]);
    const loaded = new Subject<typeof WaysComponent>();
    // Page and count of closings are noted during this call, before the component is there, so
    // `change` falls between asking and opening. `closeAll` finds nothing in `coming` yet; the
    // changed count is what closes the window later.
    const opening = dialogs.modal({ component: firstValueFrom(loaded), cssClass });
    await change();
    loaded.next(WaysComponent);
    const modal = await opening;
    // Read at once, for `close` hides the overlay before it waits for the dismissal and clears the
    // style afterwards.
    expect(modal.style.display).toBe(isGone ? 'none' : '');
    if (isGone) await vi.waitFor(() => expect(standing()).toHaveLength(0));
    else await modal.dismiss();
  });

  it('gives the page back to screen readers when a question goes together with what it stands over', async () => {
    const overlays = [await dialogs.modal({ component: WaysComponent }), await dialogs.alert({ header: 'Sure?' })];
    await vi.waitFor(() => expect(standing('.overlay-hidden')).toHaveLength(0));
    // Both go in the same moment, the case in which the kit leaves the page hidden and
    // `uncoverPage` has to give it back.
    await Promise.all(overlays.map((overlay) => overlay.dismiss()));
    await vi.waitFor(() => expect([standing().length, pages.ariaHidden]).toEqual([0, null]));
  });

  it('closes all that is open or on its way, and gives the page back to screen readers', async () => {
    for (const [, selector, open] of kinds.slice(0, 3)) {
      await open(dialogs);
      await vi.waitFor(() => expect(standing(`${selector}:not(.overlay-hidden)`)).toHaveLength(1), 10_000);
    }
    expect(pages.ariaHidden).toBe('true');
    // The question is noted in `coming` before `ask` first waits, and `closeAll` strikes it out.
    // Its alert is then dismissed with the role "cancel" as soon as it is made, which `ask` turns
    // into false.
    const late = dialogs.ask({ header: 'Delete', action: 'Delete' });
    await dialogs.closeAll();
    expect(await late).toBe(false);
    await vi.waitFor(() => expect([standing().length, pages.ariaHidden]).toEqual([0, null]));
  });

  it('shows texts from outside as text', async () => {
    const closed = dialogs.inform('خطا', '<img src="x" onerror="alert(1)">');
    const message = await shown('.alert-message');
    // Had the message been parsed as markup, there would be an image and no text content at all.
    expect(message.textContent).toBe('<img src="x" onerror="alert(1)">');
    (await shown('.alert-button')).click();
    await closed;
  });
});
