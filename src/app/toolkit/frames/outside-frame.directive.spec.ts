import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ThemeService } from '../../core/ui/theme.service';
import { frameAddress, OutsideFrameDirective, type FrameContent } from './outside-frame.directive';

@Component({
  selector: 'app-frame-host',
  imports: [OutsideFrameDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `<iframe title="Page" may="allow-scripts" [appFrame]="content()" (failed)="failures.push('')"></iframe>`,
})
class HostComponent {
  readonly content = signal<FrameContent | null>(null);
  readonly failures: string[] = [];
}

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

it('runs the scripts of a document, which reach nothing of the app', async () => {
  const page = TestBed.createComponent(HostComponent);
  document.body.append(page.nativeElement);
  localStorage.setItem('secret', 'token');
  const said = new Promise((resolve) => window.addEventListener('message', ({ data }) => resolve(data), { once: true }));
  const script = `let seen; try { seen = localStorage.getItem('secret') } catch { seen = 'nothing' } parent.postMessage(seen, '*')`;
  page.componentInstance.content.set({ html: `<p>Hello</p><script>${script}</${'script'}>` });
  await page.whenStable();
  expect(await said).toBe('nothing');
  page.componentInstance.content.set({ address: 'javascript:alert(1)' });
  await page.whenStable();
  const frame = page.nativeElement.querySelector('iframe') as HTMLIFrameElement;
  expect([frame.getAttribute('src'), frame.hasAttribute('srcdoc')]).toEqual(['about:blank', false]);
});

it('is awaited until its page begins to come, and tells when it does not', async () => {
  const page = TestBed.createComponent(HostComponent);
  document.body.append(page.nativeElement);
  page.componentInstance.content.set({ address: '/@fs/nowhere' });
  await page.whenStable();
  const frame = page.nativeElement.querySelector('iframe') as HTMLIFrameElement;
  expect(frame.className).toBe('is-awaited');
  await vi.waitFor(() => expect([frame.className, page.componentInstance.failures]).toEqual(['', ['']]));
});

it('tells a page whether the app is dark, from its first moment and when that changes', async () => {
  const theme = TestBed.inject(ThemeService);
  theme.apply(true, false);
  const page = TestBed.createComponent(HostComponent);
  document.body.append(page.nativeElement);
  const frame = () => page.nativeElement.querySelector('iframe') as HTMLIFrameElement;
  const heard: string[] = [];
  window.addEventListener('message', ({ data }) => heard.push(data.heard));
  const script = `parent.postMessage({ heard: name }, '*');
    onmessage = ({ data }) => { parent.postMessage({ heard: data.theme }, '*'); parent.postMessage(data, '*') }`;
  page.componentInstance.content.set({ html: `<script>${script}</${'script'}>` });
  await vi.waitFor(() => expect(heard).toContain('dark'));
  await vi.waitFor(() => expect(frame().className).toBe('follows-theme'));
  theme.apply(false, false);
  await vi.waitFor(() => expect(heard).toContain('light'));
  expect(heard[0]).toBe('dark');
  page.componentInstance.content.set({ html: '<p>Always white</p>' });
  await page.whenStable();
  expect(frame().className).toBe('');
});
