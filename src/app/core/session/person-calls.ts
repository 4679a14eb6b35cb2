import { inject, Injectable } from '@angular/core';
import { defer, tap, type Observable } from 'rxjs';
import { ApiClient } from '../transport/api-client';
import { answered } from '../transport/refused-call';
import type { ServerReply } from '../transport/server-reply';
import { AuthService } from './auth.service';

/**
 * How a call travels. "plain": body and reply as they are; "encoded": both packed; "packed": only the body.
 * The server reads each call in one form and answers another one with nothing of use.
 */
type CallForm = 'plain' | 'encoded' | 'packed';

/**
 * Calls about what belongs to the signed-in person. They fail on a refusal, whatever its status, and when somebody
 * else is signed in by the time the answer comes: nothing of it may reach the next user.
 */
@Injectable({ providedIn: 'root' })
export class PersonCalls {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);

  /** Name the list that the answer must bring. */
  ask<Fields>(form: CallForm, path: string, fields: object, list?: keyof Fields & string): Observable<ServerReply & Fields> {
    return defer(() => {
      const isSameUser = this.auth.whileSameUser();
      return this.send<ServerReply & Fields>(form, path, this.auth.buildAuthenticatedPayload({ ...fields })).pipe(
        tap(() => {
          if (!isSameUser()) throw new Error('The user has changed');
        }),
        answered(list),
      );
    });
  }

  private send<Reply>(form: CallForm, path: string, body: object): Observable<Reply> {
    if (form === 'encoded') return this.api.postEncoded(path, body);
    return form === 'packed' ? this.api.postPacked(path, body) : this.api.postPlain(path, body);
  }
}
