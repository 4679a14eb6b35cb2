import type { Platform } from '@ionic/angular/platform';
import { isNativeMobile } from '../platform/runtime';
import { takeSteps } from './browser-back';

/** Above whatever the page under the cover does with the back button. */
const priority = 110;

const pause = (ms: number) => new Promise((done) => setTimeout(done, ms));

/** Whoever opens a page while an overlay that closed still takes its own step back is led out of it again. */
export async function overlayEntriesGone(): Promise<void> {
  for (let tries = 0; tries < 10 && history.state?.talvoraReaderOverlay; tries++) await pause(30);
}

/**
 * While something covers the page, Back and Escape call `cancel`, and the page stays where it is. In a browser the
 * cover has a history entry for that, which nobody else hears of. Call the answer when the cover has gone: it ends when
 * the entry is gone too, so that a page may open.
 */
export async function coverStep(platform: Pick<Platform, 'backButton'>, cancel: () => void): Promise<() => Promise<void>> {
  const ended = new AbortController();
  const { signal } = ended;
  const button = platform.backButton.subscribeWithPriority(priority, cancel);
  const onKey = (event: KeyboardEvent) => event.key === 'Escape' && cancel();
  document.addEventListener('keydown', onKey, { signal });
  const end = () => {
    button.unsubscribe();
    ended.abort();
  };
  if (isNativeMobile()) return async () => end();

  await overlayEntriesGone();
  const page = location.href;
  const cover = `${Date.now()}-${Math.random()}`;
  const isOnTop = () => history.state?.cover === cover;
  history.pushState({ talvoraReaderOverlay: true, cover }, '');
  let release = () => {};
  const stepped = new Promise<void>((resolve) => {
    release = takeSteps((event) => {
      release();
      if (location.href === page) event.stopImmediatePropagation();
      cancel();
      resolve();
    });
  });
  return async () => {
    if (isOnTop()) {
      history.back();
      await Promise.race([stepped, pause(3000)]);
    }
    release();
    end();
  };
}
