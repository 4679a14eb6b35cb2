import type { Page } from '@playwright/test';
import type { DownloadProgressEvent } from '../../src/app/core/platform/talvora-books.ts';
import { lastLaunchedVersionKey } from '../../src/app/core/settings/storage-keys.ts';
import { environment } from '../../src/environments/environment.ts';

type Listener = (event: object) => void;
type ShellWindow = Window & { shell: { noted: string[]; onProgress: Listener; onNetworkStatus: Listener } };

/** Makes the page believe that it runs in a desktop shell, whose downloader says what the journey lets it say. */
export async function inDesktopShell(page: Page) {
  // An installation that never ran would sign its user out.
  await page.evaluate(([key, version]) => localStorage.setItem(key, version), [lastLaunchedVersionKey, environment.appVersion]);
  await page.addInitScript(() => {
    const folders = new Set<string>();
    const noted: string[] = [];
    const note = (call: string) => async (id: string) => (noted.push(`${call} ${id}`), { ok: true });
    const silent: Listener = () => {};
    const shell = { noted, onProgress: silent, onNetworkStatus: silent };
    Object.assign(window, {
      shell,
      process: { type: 'renderer' },
      talvoraRuntime: { apiBaseUrl: location.origin, platform: 'linux', resetLocalAuthOnStartup: false },
      talvoraDownload: {
        onProgress: (listener: Listener) => ((shell.onProgress = listener), () => {}),
        onNetworkStatus: (listener: Listener) => ((shell.onNetworkStatus = listener), () => {}),
        pauseDownload: note('pause'),
        resumeDownload: note('resume'),
        stopDownload: note('stop'),
        downloadChunk: async ({ downloadId }: { downloadId: string }) => void noted.push(`load ${downloadId}`),
        unzipFile: async ({ folderName }: { folderName: string }) => void folders.add(folderName),
        isBookOffline: async (folderName: string) => folders.has(folderName),
        deleteOfflineBook: async ({ folderName }: { folderName: string }) => void folders.delete(folderName),
        clearIncompleteDownloads: async () => ({ ok: true, removed: 0 }),
        getBooksStoragePath: async () => ({ path: '/books', isCustom: false, defaultPath: '/books' }),
      },
    });
  });
  return {
    says: (event: Partial<DownloadProgressEvent>) =>
      page.evaluate((said) => (window as unknown as ShellWindow).shell.onProgress(said), event),
    /** The network of the downloader; the app itself comes from the shell and needs none. */
    network: (online: boolean) =>
      page.evaluate((up) => (window as unknown as ShellWindow).shell.onNetworkStatus({ online: up }), online),
    /** What the app asked of the downloader so far. */
    noted: () => page.evaluate(() => (window as unknown as ShellWindow).shell.noted),
  };
}
