import { inject, Injectable, Injector, type Type } from '@angular/core';
import { catchError, defer, NEVER, switchMap } from 'rxjs';
import { PackageDownloads } from '../../core/library-access/package-downloads';
import { isPlainWebBuild } from '../../core/platform/runtime';

/** The downloads for the app's frame, loaded behind the first page. Where packages are kept they go on from there. */
@Injectable()
export class LazyPackageDownloads extends PackageDownloads {
  private readonly injector = inject(Injector);

  readonly networkAlert$ = isPlainWebBuild()
    ? NEVER
    : defer(() => import('./download-manager.service')).pipe(
        switchMap(({ DownloadManagerService }) => this.injector.get(DownloadManagerService).networkAlert$),
        catchError(() => NEVER),
      );

  async loadManagerPanel(): Promise<Type<unknown> | null> {
    return null;
  }
}
