/*
 * Reaches the downloads service and its panel through dynamic imports only, which keeps both out
 * of the code loaded first. In a plain web build neither is fetched: the stream stays silent and
 * the panel is null.
 */
import { inject, Injectable, Injector, type Type } from '@angular/core';
import { Observable } from 'rxjs';
import type { DownloadNetworkAlert, PackageDownloads } from '../../core/library-access/package-downloads';
import { isPlainWebBuild } from '../../core/platform/runtime';

/** The downloads for the app's frame, loaded behind the first page. Where packages are kept they go on from there. */
@Injectable()
export class LazyPackageDownloads implements PackageDownloads {
  private readonly injector = inject(Injector);

  readonly networkAlert$ = new Observable<DownloadNetworkAlert>((listener) => {
    if (!isPlainWebBuild()) void this.follow(listener);
  });

  async loadManagerPanel(): Promise<Type<unknown> | null> {
    if (isPlainWebBuild()) return null;
    return (await import('./panel/download-manager-panel.component')).DownloadManagerPanelComponent;
  }

  private async follow(listener: { next(kind: DownloadNetworkAlert): void }): Promise<void> {
    const { DownloadManagerService } = await import('./download-manager.service');
    // Taken from the stored injector because inject() no longer works after an await.
    this.injector.get(DownloadManagerService).networkAlert$.subscribe((kind) => listener.next(kind));
  }
}
