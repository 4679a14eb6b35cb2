import type { HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';
import { leadsToApiServer, resolveAddress } from '../platform/api-address';
import { AuthService, supportBearerToken } from '../session/auth.service';

const leadsElsewhere = (url: string) => (resolveAddress(url)?.origin ?? window.location.origin) !== window.location.origin;

/** Calls under "/api/" carry the session's token in a header and no cookies; only our own server gets to see it. */
export const bearerInterceptor: HttpInterceptorFn = (request, next) => {
  if (!request.url.includes('/api/')) return next(request);
  const token = leadsToApiServer(request.url) ? supportBearerToken(inject(AuthService).session) : null;
  return next(
    token
      ? request.clone({ setHeaders: { Authorization: `Bearer ${token}` }, withCredentials: false })
      : request.clone({ withCredentials: !leadsElsewhere(request.url) }),
  );
};
