import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SafeHtmlDirective } from './safe-html.directive';

@Component({
  changeDetection: ChangeDetectionStrategy.OnPush,
  imports: [SafeHtmlDirective],
  template: '<article [appSafeHtml]="html()"></article>',
})
class Host {
  readonly html = signal<string | null>('<p onclick="x()">Heart <b id="links">failure</b></p><script>x()</script>');
}

it('shows outside HTML without what could run, and nothing for none', async () => {
  const fixture = TestBed.createComponent(Host);
  await fixture.whenStable();
  const article: HTMLElement = fixture.nativeElement.querySelector('article');
  expect(article.innerHTML).toBe('<p>Heart <b id="links">failure</b></p>');
  fixture.componentInstance.html.set(null);
  await fixture.whenStable();
  expect(article.innerHTML).toBe('');
});
