import { HttpResponse, type HttpInterceptorFn, type HttpRequest } from '@angular/common/http';
import { inject } from '@angular/core';
import { tap, timeout } from 'rxjs';
import { makerDomain } from '../../../environments/environment';
import { isOurHost, leadsToApiServer, resolveAddress } from '../platform/api-address';
import { getDownloadServer } from '../platform/download-server';
import { isPlainWebBuild } from '../platform/runtime';
import { ConnectivityService } from './connectivity.service';
import { callTimeLimit, isLimitedEverywhere } from './time-limit';

const ordinaryLimitMs = 6000;
const longLimitMs = 900_000;

/** The server may think for minutes about these. */
const longPaths = [
  '/pwa/book/summarizecontent',
  '/pwa/book/translatecontent',
  '/pwa/book/medicalaichat',
  '/pwa/book/zelvaneextract',
  '/pwa/book/zelvaneexam',
];

const isLongCall = (url: string) => longPaths.some((path) => url.toLowerCase().includes(path));

function isApiCall(url: string): boolean {
  if (!url.trim() || url.startsWith(`${getDownloadServer()}/`)) return false;
  return leadsToApiServer(url) || isOurHost(resolveAddress(url, `https://${makerDomain}`)?.hostname ?? '');
}

/** Without progress reports, a long text on a slow uplink would count as a server that stands still. */
const withProgress = (request: HttpRequest<unknown>) =>
  request.body === null ? request : request.clone({ reportProgress: true });

/** The forms in which a request ends that got no response. */
function gotNoResponse(error: unknown): boolean {
  const { name, status } = (error ?? {}) as { name?: string; status?: number };
  return name === 'TimeoutError' || error instanceof TypeError || status === 0;
}

/**
 * On phones and in the desktop shell, where the app goes on with what is on the device, no API call may hang:
 * each fails when it makes no progress for a while, and its outcome tells whether the server can be used.
 */
export const connectivityInterceptor: HttpInterceptorFn = (request, next) => {
  const ownLimit = request.context.get(callTimeLimit);
  if (isPlainWebBuild() || !isApiCall(request.url)) {
    const isLimited = request.context.get(isLimitedEverywhere);
    return isLimited ? next(withProgress(request)).pipe(timeout({ each: ownLimit })) : next(request);
  }
  const connectivity = inject(ConnectivityService);
  const isLong = isLongCall(request.url);
  const limit = Math.max(isLong ? longLimitMs : ordinaryLimitMs, ownLimit);
  return next(withProgress(request)).pipe(
    timeout({ each: limit }),
    tap({
      next: (event) => event instanceof HttpResponse && void connectivity.noteApiReachable(),
      error: (error: unknown) => !isLong && gotNoResponse(error) && connectivity.markApiUnreachable(),
    }),
  );
};
