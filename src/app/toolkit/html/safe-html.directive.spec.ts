/*
 * Checks the directive through a small host component: which clicks on links it takes over, what
 * markup it lets through, and which words stand in for pictures that fail. Each test creates its
 * own host and waits until it is stable before looking at the article.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SafeHtmlDirective } from './safe-html.directive';

@Component({
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [SafeHtmlDirective],
  template: '<article [appSafeHtml]="html()"></article>',
})
class Host {
  /**
   * Only the second test shows this value; the others set their own before the first rendering.
   */
  readonly html = signal<string | null>('<p onclick="x()">Heart <b id="links">failure</b></p><script>x()</script>');
}

it('lets no link take the place of the app, and follows none that its page has followed', async () => {
  const opened = vi.spyOn(window, 'open').mockReturnValue(null);
  // Keeps a `click()` called by code from navigating the test page. The taps below are dispatched
  // as events and do not pass through it.
  const hidden = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(() => {});
  const fixture = TestBed.createComponent(Host);
  fixture.componentInstance.html.set(
    '<a href="https://sponsor.example/x">Ad</a><a href="/home">Home</a><a href="#note">1</a><map><area href="/books"></map><p id="note">Note</p>',
  );
  document.body.append(fixture.nativeElement);
  await fixture.whenStable();
  const article: HTMLElement = fixture.nativeElement.querySelector('article');
  const reveal = vi.spyOn(article.querySelector('#note')!, 'scrollIntoView');
  const tap = (link: Element) => link.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
  const links = [...article.querySelectorAll('a, area')];
  // `dispatchEvent` returns false once a listener has prevented the default, so the browser itself
  // follows none of the four links.
  expect(links.map(tap)).toEqual(links.map(() => false));
  expect(opened.mock.calls.map(([address]) => address)).toEqual(['https://sponsor.example/x']);
  expect(reveal).toHaveBeenCalledTimes(1);
  // Stands for a page that has dealt with the tap itself; the second round must not add to the one
  // window opened before.
  article.addEventListener('click', (event) => event.preventDefault());
  links.forEach(tap);
  expect(opened).toHaveBeenCalledTimes(1);
  fixture.nativeElement.remove();
  hidden.mockRestore();
});

it('shows outside HTML without what could run, and nothing for none', async () => {
  const fixture = TestBed.createComponent(Host);
  await fixture.whenStable();
  const article: HTMLElement = fixture.nativeElement.querySelector('article');
  expect(article.innerHTML).toBe('<p>Heart <b id="links">failure</b></p>');
  fixture.componentInstance.html.set(null);
  await fixture.whenStable();
  expect(article.innerHTML).toBe('');
});

it('says what did not come, and a sign in its line', async () => {
  const fixture = TestBed.createComponent(Host);
  // "data:," is no picture, so loading it fails, and "≤" has no address at all. A sign is shown
  // bare, "Curve" gets a sentence, and the picture without `alt` gets no words.
  const pictures = ['alt="≥" src="data:,"', 'alt="≤"', 'alt="Curve" src="data:,"', 'width="1" src="data:,"'];
  fixture.componentInstance.html.set(pictures.map((attributes) => `<img ${attributes}>`).join(''));
  await fixture.whenStable();
  const words = () => [...fixture.nativeElement.querySelectorAll('.picture-words')].map(({ dataset }) => dataset.words);
  // Failed loads are reported later than the host becomes stable, hence the wait.
  await vi.waitFor(() => expect(words()).toEqual(['≥', '≤', 'Could not load picture: Curve']));
  expect(fixture.nativeElement.querySelectorAll('img:not([src])')).toHaveLength(3);
  expect(fixture.nativeElement.querySelectorAll('.inline-callout-icon')).toHaveLength(2);
});
