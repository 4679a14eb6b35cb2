import { TestBed } from '@angular/core/testing';
import { SanfordService } from '../sanford.service';
import { announcementTexts as texts } from '../texts';
import { SanfordAnnouncementsComponent } from './announcements.modal';

const news = (id: string) => ({ id, title: `News ${id}`, html: `<p style="color: #000">Text ${id}</p>` });

async function open(reply: object) {
  const getAnnouncements = vi.fn(async () => reply);
  TestBed.configureTestingModule({ providers: [{ provide: SanfordService, useValue: { getAnnouncements } }] });
  const sheet = TestBed.createComponent(SanfordAnnouncementsComponent);
  await sheet.whenStable();
  const element = sheet.nativeElement as HTMLElement;
  const press = async (button: string) => {
    element.querySelector<HTMLElement>(button)!.click();
    await sheet.whenStable();
  };
  return { element, press, getAnnouncements };
}

it('opens the only announcement at once, readable by day and night, with its list behind it', async () => {
  const { element, press } = await open({ success: true, result: [news('1')] });
  expect(element.querySelector('h2')?.textContent).toBe('News 1');
  expect(element.querySelector('article')?.innerHTML).toBe('<p>Text 1</p>');
  await press('header button');
  expect([...element.querySelectorAll('.row')].map((row) => row.textContent.trim())).toEqual(['News 1']);
});

it.each([
  ['that there are none', { success: true, result: [] }, texts.none],
  ['a failure', { success: false }, texts.failed],
  ['why they cannot be had', { success: false, error: 'Closed' }, 'Closed'],
])('says %s', async (_, reply, text) => {
  const { element } = await open(reply);
  expect(element.querySelector('app-page-state')?.textContent).toContain(text);
});
