import { HttpErrorResponse, HttpResponse, type HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { tap } from 'rxjs';
import { leadsToApiServer } from '../platform/api-address';
import type { ServerReply } from '../transport/server-reply';
import { AuthService } from './auth.service';

const asksToSignIn = (reply: unknown) => (reply as ServerReply | null)?.error === 'login';

/** Tells the session's holder when the server refuses a call because of who sent it, not because of what it asks. */
export const refusalInterceptor: HttpInterceptorFn = (request, next) => {
  const auth = inject(AuthService);
  const token = auth.session?.user.token;
  if (!token || !leadsToApiServer(request.url) || request.url.endsWith('/cursor/resumeSession')) return next(request);
  const hear = (reply: unknown, isRefused = asksToSignIn(reply)) => {
    if (isRefused && auth.session?.user.token === token) auth.noteRefusal(reply);
  };
  return next(request).pipe(
    tap({
      next: (event) => event instanceof HttpResponse && hear(event.body),
      error: (failure: unknown) => {
        if (!(failure instanceof HttpErrorResponse)) return;
        // Only calls below "/api/" name their sender by a token that runs out by itself.
        hear(failure.error, (failure.status === 401 && request.url.includes('/api/')) || asksToSignIn(failure.error));
      },
    }),
  );
};
