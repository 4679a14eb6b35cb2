import type { Type } from '@angular/core';
import type { Observable } from 'rxjs';

/** "disconnect": a running download lost the network. "resume-blocked": it was to go on while offline. */
export type DownloadNetworkAlert = 'disconnect' | 'resume-blocked';

/** What the app's frame needs of the package downloads. The library provides it. */
export abstract class PackageDownloads {
  /** Without replay, and never completed. */
  abstract readonly networkAlert$: Observable<DownloadNetworkAlert>;
  /** The download manager, to be shown in a modal; none where nothing can be downloaded. */
  abstract loadManagerPanel(): Promise<Type<unknown> | null>;
}
