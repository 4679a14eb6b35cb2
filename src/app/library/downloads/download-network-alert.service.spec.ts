import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { DialogsService } from '../../core/ui/dialogs.service';
import { DownloadManagerService } from './download-manager.service';
import type { DownloadNetworkAlert } from './download-network';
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
      { provide: DownloadManagerService, useValue: { networkAlert$ } },
      { provide: DialogsService, useValue: { alert } },
    ],
  });
  vi.stubGlobal('process', { type: 'renderer' });
  onTestFinished(() => void vi.unstubAllGlobals());
  TestBed.inject(DownloadNetworkAlertService);
  await vi.waitFor(() => expect(networkAlert$.observed).toBe(true));
  const say = async (kind: DownloadNetworkAlert) => {
    await new Promise((resolve) => setTimeout(resolve));
    networkAlert$.next(kind);
  };
  await say('resume-blocked');
  await say('disconnect');
  expect(headers).toHaveLength(1);
  close();
  alert.mockRejectedValueOnce(new Error('no room'));
  await say('disconnect');
  await say('disconnect');
  expect(headers).toEqual([expect.any(String), 'اتصال اینترنت قطع شد']);
});
