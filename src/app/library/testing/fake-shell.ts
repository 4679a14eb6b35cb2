/*
 * Imitates the desktop download bridge for tests by stubbing the window's globals when an instance
 * is constructed. Calls from the app are noted as text and answered from the instance's fields,
 * while the test plays the other direction by sending progress, error and network events to the
 * registered callbacks. The stubs stay until the test removes them.
 */
import { EMPTY } from 'rxjs';
import { vi } from 'vitest';
import type { DownloadPhase } from '../../core/platform/talvora-books';
import type { MedicalBook } from '../records/medical-book';

export const atlas: MedicalBook = {
  id: 'atlas',
  title: 'Atlas',
  url: '/a.zip',
  folderName: 'Atlas_20240601',
  version: 20240601,
  fileSize: 1000,
};

/** A desktop shell on this window, which does what the test says, and keeps its packages over a restart of the app. */
export class FakeShell {
  readonly folders = new Set<string>();
  readonly calls: string[] = [];
  refusesPause = false;
  /** What the packages tell of themselves, by their folder. */
  readonly infos: Record<string, { id?: string; version?: number }> = {};
  load: () => Promise<void> = async () => {};
  /**
   * Replaceable by a test at any time, since the bridge looks it up on each call. The default adds
   * the folder, after which isBookOffline answers true for it.
   */
  unzip: (folderName: string) => Promise<void> = async (folderName) => void this.folders.add(folderName);
  private onProgress: (event: object) => void = () => {};
  private onError: (event: object) => void = () => {};
  private onNetwork: (event: object) => void = () => {};

  constructor() {
    const noted =
      (name: string, answer: (...values: any[]) => unknown) =>
      async (...values: unknown[]) => {
        // Joins the values of each argument: both 'atlas' and { downloadId: 'atlas' } passed to
        // pauseDownload give 'pause atlas'. Numbers have no values to join and are noted as they
        // are.
        this.calls.push(`${name} ${values.map((value) => Object.values(Object(value)).join('') || value).join(' ')}`.trim());
        return answer(...values);
      };
    vi.stubGlobal('process', { type: 'renderer' });
    vi.stubGlobal('talvoraDownload', {
      // Only the latest callback is kept, and the returned unsubscribe function does nothing.
      onProgress: (callback: () => void) => ((this.onProgress = callback), () => {}),
      onError: (callback: () => void) => ((this.onError = callback), () => {}),
      onNetworkStatus: (callback: () => void) => ((this.onNetwork = callback), () => {}),
      downloadChunk: noted('load', () => this.load()),
      pauseDownload: noted('pause', () => ({ ok: !this.refusesPause })),
      resumeDownload: noted('resume', () => ({ ok: true })),
      stopDownload: noted('stop', () => undefined),
      unzipFile: noted('unzip', ({ folderName }) => this.unzip(folderName)),
      isBookOffline: async (folderName: string) => this.folders.has(folderName),
      readLocalBookFile: async (folderName: string) => ({ ok: folderName in this.infos, data: this.infos[folderName] }),
      deleteOfflineBook: noted('delete', ({ folderName }) => this.folders.delete(folderName)),
      clearIncompleteDownloads: noted('clear', () => ({ ok: true, removed: 2 })),
    });
  }

  says(phase: DownloadPhase, bytesDownloaded = 500, downloadId = 'atlas'): void {
    // The total is fixed at 1000, so dividing by 10 gives the percentage: 500 bytes are 50.
    this.onProgress({ downloadId, phase, bytesDownloaded, totalBytes: 1000, percent: bytesDownloaded / 10 });
  }

  fails(message: string): void {
    this.onError({ downloadId: 'atlas', message });
  }

  network(online: boolean): void {
    this.onNetwork({ online });
  }
}

/** Pinned books that only note what is pinned. */
export const quietPins = () => ({
  owner: 'sara',
  isPinned: () => false,
  pinDownloadedBook: vi.fn(),
  unpin: () => EMPTY,
  getRememberedBook: () => undefined,
});

export const settled = (ms = 5) => new Promise((resolve) => setTimeout(resolve, ms));
