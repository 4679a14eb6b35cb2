/*
 * Feeds the alert service from a hand-driven subject and a fake dialog that stays open until
 * `close` is called. Kinds that arrive meanwhile are dropped, not queued.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { PackageDownloads, type DownloadNetworkAlert } from '../library-access/package-downloads';
import { DialogsService } from '../ui/dialogs.service';
import { DownloadNetworkAlertService } from './download-network-alert.service';

it('shows one alert at a time, and the next one after it was closed or failed', async () => {
  const networkAlert$ = new Subject<DownloadNetworkAlert>();
  const headers: string[] = [];
  let close: () => void = () => {};
  const alert = vi.fn(async ({ header }: { header: string }) => {
    headers.push(header);
    return { onDidDismiss: () => new Promise<void>((resolve) => (close = resolve)) };
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: PackageDownloads, useValue: { networkAlert$ } },
      { provide: DialogsService, useValue: { alert } },
    ],
  });
  TestBed.inject(DownloadNetworkAlertService);
  const say = async (kind: DownloadNetworkAlert) => {
    // A timer runs after pending microtasks: the service subscribes in one, and the subject
    // replays nothing, while a closed or failed alert frees the service in others.
    await new Promise((resolve) => setTimeout(resolve));
    networkAlert$.next(kind);
  };
  await say('resume-blocked');
  await say('disconnect');
  expect(headers).toHaveLength(1);
  close();
  // The rejection stands in for the fake once, so that call records no header.
  alert.mockRejectedValueOnce(new Error('no room'));
  await say('disconnect');
  await say('disconnect');
  expect(headers).toEqual([expect.any(String), 'اتصال اینترنت قطع شد']);
});
