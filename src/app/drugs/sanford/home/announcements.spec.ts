/*
 * Renders the announcements sheet with a fake service and checks what it shows and what its links
 * do. Each test goes through open, which gives the service one fixed reply, hands the sheet a fake
 * modal and waits until the reply is on the screen.
 */
import { TestBed } from '@angular/core/testing';
import { SanfordService } from '../sanford.service';
import { announcementTexts as texts } from '../texts';
import { SanfordAnnouncementsComponent } from './announcements.modal';

/**
 * The fixed black in the style is there to be removed: it could not be read on a dark page.
 */
const news = (id: string) => ({ id, title: `News ${id}`, html: `<p style="color: #000">Text ${id}</p>` });

async function open(reply: object) {
  const getAnnouncements = vi.fn(async () => reply);
  TestBed.configureTestingModule({ providers: [{ provide: SanfordService, useValue: { getAnnouncements } }] });
  const sheet = TestBed.createComponent(SanfordAnnouncementsComponent);
  const modal = { dismiss: vi.fn() };
  // In the app the modal is set from outside; without one, dismissing would do nothing that could
  // be counted.
  Object.assign(sheet.componentInstance, { modal });
  await sheet.whenStable();
  const element = sheet.nativeElement as HTMLElement;
  const press = async (button: string) => {
    element.querySelector<HTMLElement>(button)!.click();
    await sheet.whenStable();
  };
  return { element, press, modal };
}

it('opens the only announcement at once, readable by day and night, with its list behind it', async () => {
  const { element, press } = await open({ success: true, result: [news('1')] });
  expect(element.querySelector('h2')?.textContent).toBe('News 1');
  expect(element.querySelector('article')?.innerHTML).toBe('<p>Text 1</p>');
  // While an announcement is open, the header's only button is the one back to the list.
  await press('header button');
  expect([...element.querySelectorAll('.row')].map((row) => row.textContent.trim())).toEqual(['News 1']);
});

it('opens a page of the guide in its place, and never leads the app away', async () => {
  const html = '<a id="in" href="../resolveuid/ab12-cd">Page</a><a id="out" href="https://who.example/a">Site</a>';
  const { element, modal } = await open({ success: true, result: [{ ...news('1'), html }] });
  const said: unknown[] = [];
  const hear = ({ data }: MessageEvent) => said.push(data);
  window.addEventListener('message', hear);
  // The outside link goes first, while the count of dismissals is still 0. After the inside link
  // it would read 1 for both.
  const kept = ['#out', '#in'].map((link) => {
    const click = new MouseEvent('click', { bubbles: true, cancelable: true });
    element.querySelector(link)!.dispatchEvent(click);
    return [click.defaultPrevented, modal.dismiss.mock.calls.length];
  });
  expect(kept).toEqual([
    [true, 0],
    [true, 1],
  ]);
  const told = [
    { type: 'sanford-external', url: 'https://who.example/a' },
    { type: 'sanford-navigate', uuid: 'ab12-cd' },
  ];
  // Posted messages arrive only after the current code has run, so the test waits before it stops
  // listening.
  await vi.waitFor(() => expect(said).toEqual(told));
  window.removeEventListener('message', hear);
});

// An empty result is not a failure. Without an error text the general one appears, and a given
// reason replaces it.
it.each([
  ['that there are none', { success: true, result: [] }, texts.none],
  ['a failure', { success: false }, texts.failed],
  ['why they cannot be had', { success: false, error: 'Closed' }, 'Closed'],
])('says %s', async (_, reply, text) => {
  const { element } = await open(reply);
  expect(element.querySelector('app-page-state')?.textContent).toContain(text);
});
