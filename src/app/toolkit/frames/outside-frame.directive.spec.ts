/*
 * Puts the frame directive into a host component on the real page and watches what the browser
 * then does: which addresses are shown, what scripts inside can reach, how links behave, and how
 * waiting, failure and theme are reported. Content goes in through the host's signal, and results
 * come back as classes on the frame, emitted failures, or messages posted by the framed page.
 * Loading and messaging are asynchronous, so listeners are set up before the content, and outcomes
 * are polled or awaited.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ThemeService } from '../../core/ui/theme.service';
import { framedArticle } from './framed-article';
import { frameAddress, OutsideFrameDirective, sandboxes, type FrameContent } from './outside-frame.directive';

@Component({
  selector: 'app-frame-host',
  imports: [OutsideFrameDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<iframe title="Page" [appFrame]="content()" (failed)="failures.push('')"></iframe>`,
})
class HostComponent {
  readonly content = signal<FrameContent | null>(null);
  /**
   * Gets one empty string per emission, so comparing with [''] also proves that a failure is told
   * only once.
   */
  readonly failures: string[] = [];
}

// Relative addresses are resolved against the document's base. The URL parser drops leading blanks
// and line breaks, so the split-up script address still ends up with the scheme `javascript:` and
// gives an empty string, as does an address that cannot be parsed at all.
it.each([
  ['https://guide.example/a?b=1', 'https://guide.example/a?b=1'],
  ['/pwa/page?id=1', `${location.origin}/pwa/page?id=1`],
  ['capacitor://localhost/_capacitor_file_/a.html', 'capacitor://localhost/_capacitor_file_/a.html'],
  ['javascript:alert(1)', ''],
  [' java\nscript:alert(1)', ''],
  ['data:text/html,x', ''],
  ['file:///etc/passwd', ''],
  ['http://[', ''],
])('shows of %s: %s', (address, shown) => {
  expect(frameAddress(address)).toBe(shown);
});

/** Of all this it must get nothing. */
const attack = `<script>
  const tries = [
    () => localStorage.getItem('secret'),
    () => parent.localStorage.getItem('secret'),
    () => document.cookie + 'read',
    () => parent.Capacitor.Plugins,
    () => parent.document.title,
    () => frameElement.removeAttribute('sandbox'),
  ];
  const got = tries.filter((attempt) => { try { return (attempt(), true) } catch { return false } });
  parent.postMessage({ origin, got: got.map(String) }, '*');
</${'script'}>`;

// A blob address carries the app's origin, so in the second case only the sandbox without
// `allow-same-origin` keeps the page apart. Its origin then reads 'null', and each attempt throws,
// which leaves `got` empty.
it.each<[string, () => FrameContent]>([
  ['a document', () => ({ html: attack })],
  ['a page with the address of the app', () => ({ address: URL.createObjectURL(new Blob([attack], { type: 'text/html' })) })],
])('runs the scripts of %s, which reach neither the session nor the plug-ins nor the app', async (_, content) => {
  const page = TestBed.createComponent(HostComponent);
  document.body.append(page.nativeElement);
  localStorage.setItem('secret', 'token');
  const said = new Promise((resolve) =>
    window.addEventListener('message', function hear({ data }) {
      if (!data?.got) return;
      window.removeEventListener('message', hear);
      resolve(data);
    }),
  );
  page.componentInstance.content.set(content());
  await page.whenStable();
  expect(await said).toEqual({ origin: 'null', got: [] });
  // A refused address must also clear what was shown before: `srcdoc` has to go, because it would
  // win over `src`.
  page.componentInstance.content.set({ address: 'javascript:alert(1)' });
  await page.whenStable();
  const frame = page.nativeElement.querySelector('iframe') as HTMLIFrameElement;
  expect([frame.getAttribute('src'), frame.hasAttribute('srcdoc')]).toEqual(['about:blank', false]);
});

it('shows an article as it was written, without its scripts, and follows its links', async () => {
  TestBed.inject(ThemeService).apply(true, false);
  const page = TestBed.createComponent(HostComponent);
  document.body.append(page.nativeElement);
  const frame = page.nativeElement.querySelector('iframe') as HTMLIFrameElement;
  localStorage.setItem('secret', 'token');
  const steal = `parent.stolen = localStorage.getItem('secret')`;
  const article = `<html lang="en"><head><style>:root { color-scheme: light dark } .shut { display: none } h2 { margin-top: 3000px }</style>
    <script>${steal}</${'script'}></head><body class="mono" onload="${steal}"><a href="#dose">Dose</a><a href="/home">Home</a>
    <img src="x" onerror="${steal}"><svg><style>&lt;/style>&lt;img src=x onerror="${steal}"></style></svg>
    <h2 id="dose">Dose</h2><p class="shut">5 mg</p><p hidden>10 mg</p><p><span style="display: none">00</span>15 mg<b hidden>20 mg in 2009</b></p></body></html>`;
  page.componentInstance.content.set({ article });
  await page.whenStable();
  // The class `shut` and the hidden paragraph are opened, while the hidden inline parts stay out:
  // the text must end in "15 mg", without "00" before it or "20 mg in 2009" after it.
  await vi.waitFor(() => expect(frame.contentDocument!.body.innerText).toMatch(/5 mg\s+10 mg\s+15 mg$/));
  const shown = frame.contentDocument!;
  const view = frame.contentWindow!;
  expect([view.getComputedStyle(shown.documentElement).colorScheme, frame.className]).toEqual(['dark', 'follows-theme']);
  // The first link scrolls within the article, the second must not navigate the frame. The same
  // document is therefore expected afterwards, scrolled past 2000 pixels thanks to the heading's
  // margin of 3000.
  for (const link of shown.querySelectorAll('a')) link.click();
  await new Promise((next) => setTimeout(next, 50));
  expect([frame.contentDocument, view.scrollY > 2000, 'stolen' in window]).toEqual([shown, true, false]);
  expect(shown.activeElement!.id).toBe('dose');
  // A new object makes the effect run again although the article is the same. The frame loads a
  // fresh document, and the load handler then reveals `place`.
  page.componentInstance.content.set({ article, place: 'dose' });
  await page.whenStable();
  await vi.waitFor(() => expect(frame.contentWindow!.scrollY).toBeGreaterThan(2000));
});

it.each([
  '<a href="/home" target="_self">Home</a>',
  '<svg><a href="/home"><text>Home</text></a></svg>',
  '<map><area href="/home"></map>',
])('leads an article to no other document before its links are followed: %s', async (markup) => {
  // Built without the directive, so no click listener is attached, as in the time before
  // serveArticle() runs. Only the forced `_blank` target and a sandbox that allows no popups hold
  // the link back.
  const frame = document.createElement('iframe');
  frame.setAttribute('sandbox', sandboxes.article);
  frame.srcdoc = framedArticle(markup, 'light').html;
  document.body.append(frame);
  await new Promise((loaded) => (frame.onload = loaded));
  const { contentDocument } = frame;
  // Dispatched by hand because SVG elements have no click() method.
  contentDocument!.querySelector('a, area')!.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
  await new Promise((next) => setTimeout(next, 200));
  expect(frame.contentDocument === contentDocument).toBe(true);
});

it('is awaited until its page begins to come, and tells when it does not', async () => {
  const page = TestBed.createComponent(HostComponent);
  document.body.append(page.nativeElement);
  page.componentInstance.content.set({ address: '/@fs/nowhere' });
  await page.whenStable();
  const frame = page.nativeElement.querySelector('iframe') as HTMLIFrameElement;
  // The frame still holds its blank document here. The class goes once a look finds another
  // document, while the failure is emitted separately, from the resource entry.
  expect(frame.className).toBe('is-awaited');
  await vi.waitFor(() => expect([frame.className, page.componentInstance.failures]).toEqual(['', ['']]));
});

it.each([
  ['that can be had', true, []],
  ['that cannot', false, ['']],
])('asks again for a page %s, where its status says nothing', async (_, canBeHad, failures) => {
  // Receives the directive's own callback, so that the test decides when a resource entry arrives
  // and which status it has.
  let tell: (list: object) => void;
  const observer = class {
    observe = () => {};
    disconnect = () => {};
    constructor(hear: typeof tell) {
      tell = hear;
    }
  };
  vi.stubGlobal('PerformanceObserver', observer);
  const page = TestBed.createComponent(HostComponent);
  // The directive creates its observer while the component is created, so the stub is not needed
  // any longer.
  vi.unstubAllGlobals();
  document.body.append(page.nativeElement);
  const address = URL.createObjectURL(new Blob(['Page'], { type: 'text/html' }));
  page.componentInstance.content.set({ address });
  await page.whenStable();
  const frame = page.nativeElement.querySelector('iframe') as HTMLIFrameElement;
  // The page has to have come before its address is revoked; otherwise the frame's own loading
  // could fail, not just the later request.
  await vi.waitFor(() => expect(frame.className).toBe(''));
  if (!canBeHad) URL.revokeObjectURL(address);
  // Status 0 leaves open whether the page came, so the directive fetches the address again.
  // Nothing may be emitted until that fetch settles: it succeeds for a live blob address and
  // rejects for a revoked one.
  tell!({ getEntriesByName: () => [{ name: address, responseStatus: 0 }] });
  expect(page.componentInstance.failures).toEqual([]);
  await vi.waitFor(() => expect([frame.className, page.componentInstance.failures]).toEqual(['', failures]));
});

it('tells a page whether the app is dark, from its first moment and when that changes', async () => {
  const theme = TestBed.inject(ThemeService);
  theme.apply(true, false);
  const page = TestBed.createComponent(HostComponent);
  document.body.append(page.nativeElement);
  const frame = () => page.nativeElement.querySelector('iframe') as HTMLIFrameElement;
  const heard: string[] = [];
  window.addEventListener('message', ({ data }) => heard.push(data.heard));
  // Reports the frame's name first, then each theme it is sent. Returning the message unchanged is
  // the answer that earns the frame its class; that echo has no `heard` and adds undefined to the
  // list.
  const script = `parent.postMessage({ heard: name }, '*');
    onmessage = ({ data }) => { parent.postMessage({ heard: data.theme }, '*'); parent.postMessage(data, '*') }`;
  page.componentInstance.content.set({ html: `<script>${script}</${'script'}>` });
  await vi.waitFor(() => expect(heard).toContain('dark'));
  await vi.waitFor(() => expect(frame().className).toBe('follows-theme'));
  theme.apply(false, false);
  await vi.waitFor(() => expect(heard).toContain('light'));
  // The first entry comes from the name, so the page knew the theme before any message reached it.
  expect(heard[0]).toBe('dark');
  // This page has no script to answer with, so the class removed on the change of content does not
  // come back.
  page.componentInstance.content.set({ html: '<p>Always white</p>' });
  await page.whenStable();
  expect(frame().className).toBe('');
});
