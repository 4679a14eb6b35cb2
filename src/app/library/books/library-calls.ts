import { inject, Injectable } from '@angular/core';
import { timeout, type Observable } from 'rxjs';
import { appVersionNumber } from '../../core/platform/runtime';
import { libraryRequestTimeoutMs } from '../../core/platform/startup-timeout';
import { AuthService } from '../../core/session/auth.service';
import { ApiClient } from '../../core/transport/api-client';
import { answered } from '../../core/transport/refused-call';
import type { ServerReply } from '../../core/transport/server-reply';
import { withTimeLimit } from '../../core/transport/time-limit';
import type { LibraryReply } from './library-page';

/** For builds whose version text has no number: what the server takes for the oldest one it answers. */
const oldestVersion = 7;

/** Questions about the catalogue, which guests may ask too. A refusal fails them as a lost call does. */
@Injectable({ providedIn: 'root' })
export class LibraryCalls {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);

  /** Name the list that the answer must bring. */
  get<Fields>(path: string, params: object, list: keyof Fields & string): Observable<ServerReply & Fields> {
    return this.api.get<ServerReply & Fields>(path, { ...params }).pipe(answered<ServerReply & Fields>(list));
  }

  /** One page of a list. Stored pages stand ready, so nobody waits long for it. */
  getPage(path: string, params: object): Observable<LibraryReply> {
    return this.api
      .get<LibraryReply>(path, { ...params }, withTimeLimit(libraryRequestTimeoutMs))
      .pipe(timeout(libraryRequestTimeoutMs), answered('result'));
  }

  /** What the search over the whole catalogue is asked with. */
  searchParams(query: string, page: number): object {
    return {
      username: this.auth.username || 'guest',
      deviceId: this.auth.session?.deviceId || 'web',
      version: appVersionNumber() || oldestVersion,
      query,
      page,
    };
  }
}
