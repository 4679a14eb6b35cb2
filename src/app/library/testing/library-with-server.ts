import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { unzlibSync } from 'fflate/browser';
import { firstValueFrom, type Observable } from 'rxjs';
import { buildApiUrl } from '../../core/platform/api-address';
import { AuthService, type SessionUser } from '../../core/session/auth.service';
import { offlinePackagesKey, sessionKey } from '../../core/settings/storage-keys';
import { fromBase64 } from '../../core/transport/base64';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { loadCodec } from '../../core/transport/load-codec';
import { BookService } from '../books/book.service';
import type { OfflinePackageRecord } from '../records/package-records';

/** So that packed calls go out at once, as all others do. */
beforeAll(() => firstValueFrom(loadCodec()));

/** For tests: what a call answers, or the status with which it fails; 0 stands for a lost connection. */
export type Reply = object | number;

export const sessionOf = (username: string, fields: Partial<SessionUser> = {}) => ({
  user: { id: username, username, token: 't', isCompleteInfo: true, ...fields },
});

/** Lets promises and the timers that are due run. */
export const settled = () => new Promise((resolve) => setTimeout(resolve));

/** The body as the server reads it, packed or not. */
export function readBody(body: unknown): Record<string, unknown> {
  const packed = (body as { data?: string } | null)?.data;
  if (!packed) return body as Record<string, unknown>;
  return JSON.parse(new TextDecoder().decode(unzlibSync(fromBase64(packed)))) as Record<string, unknown>;
}

interface Situation {
  /** Empty for nobody. */
  user?: string;
  userFields?: Partial<SessionUser>;
  online?: boolean;
  /** Packages on the device. */
  packages?: Partial<OfflinePackageRecord>[];
}

/** For tests: the book service before a server whose answers the test gives. */
export function libraryWithServer({ user = 'sara', userFields, online = true, packages }: Situation = {}) {
  localStorage.clear();
  if (user) localStorage.setItem(sessionKey, JSON.stringify(sessionOf(user, userFields)));
  if (packages) localStorage.setItem(offlinePackagesKey, JSON.stringify(packages));
  TestBed.resetTestingModule().configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  const connectivity = TestBed.inject(ConnectivityService);
  const setOnline = (isOnline: boolean) => connectivity['setOnline'](isOnline);
  setOnline(online);
  const http = TestBed.inject(HttpTestingController);
  const expectCall = (path: string) => http.expectOne(({ url }) => url === buildApiUrl(path));
  /** Calls that nobody has answered, but for the pinned books, which are read whenever somebody signs in. */
  const openCalls = () => http.match(({ url }) => url !== buildApiUrl('/pwa/library/pinned')).map(({ request }) => request.url);

  /** Asks, answers the call and gives what the service made of it. */
  async function asked<T>(question: Observable<T>, path: string, reply: Reply) {
    const answer = firstValueFrom(question);
    const call = expectCall(path);
    if (reply === 0) call.error(new ProgressEvent('error'));
    else if (typeof reply === 'number') call.flush({ error: `refused ${reply}` }, { status: reply, statusText: '' });
    else call.flush(reply);
    return { answer: await answer, body: readBody(call.request.body), params: call.request.params };
  }

  const books = TestBed.inject(BookService);
  return { books, auth: TestBed.inject(AuthService), connectivity, setOnline, http, expectCall, openCalls, asked };
}
