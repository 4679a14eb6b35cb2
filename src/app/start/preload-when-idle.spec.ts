import { Observable, type Subscriber } from 'rxjs';
import { PreloadWhenIdle } from './preload-when-idle';

it('loads one page at a time, the likely ones first, and goes on after one that fails', async () => {
  vi.stubGlobal('requestIdleCallback', (act: () => void) => setTimeout(act));
  onTestFinished(() => void vi.unstubAllGlobals());
  const begun: string[] = [];
  const open: Subscriber<unknown>[] = [];
  const pages = new PreloadWhenIdle();
  for (const path of ['ai', 'support', 'bookhub', 'home']) {
    const load = () => new Observable((answer) => (begun.push(path), void open.push(answer)));
    pages.preload({ path }, load).subscribe();
  }
  const next = (count: number) => vi.waitFor(() => expect(begun).toHaveLength(count));
  await next(1);
  open[0].error(new Error('offline'));
  await next(2);
  open[1].complete();
  await next(3);
  open[2].complete();
  await next(4);
  expect(begun).toEqual(['home', 'bookhub', 'ai', 'support']);
});
