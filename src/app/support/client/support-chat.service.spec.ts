/*
 * Runs the support client against a faked HTTP backend, with the signed-in user taken from local
 * storage. It checks which addresses the calls build, how replies become an identity, where a
 * guest is led and what error a failed change carries. The request tests subscribe first and then
 * look for the waiting request, since HttpClient sends nothing before a subscription.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { firstValueFrom, type Observable } from 'rxjs';
import { buildApiUrl } from '../../core/platform/api-address';
import { sessionKey } from '../../core/settings/storage-keys';
import { SupportChatService } from './support-chat.service';

/**
 * Empties the storage so that no session of an earlier test remains, and writes the new one before
 * the services are created.
 */
function setUp(isSignedIn = true) {
  localStorage.clear();
  if (isSignedIn) localStorage.setItem(sessionKey, JSON.stringify({ user: { id: 'u1', username: 'sara', token: 't' } }));
  TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting(), provideRouter([])] });
  return { chat: TestBed.inject(SupportChatService), http: TestBed.inject(HttpTestingController) };
}

describe('SupportChatService', () => {
  type Call = (chat: SupportChatService) => Observable<unknown>;
  // Without isAdmin the thread id t1 is dropped from the query. A limit of 0 stays, because it is
  // the text '0' by the time empty values are filtered out, while the empty before goes. The slash
  // in a/b is escaped to keep the id one path segment.
  it.each<[string, Call, string]>([
    ['own thread', (chat) => chat.getMessages('t1'), '/api/support/messages'],
    [
      'new in a thread',
      (chat) => chat.getMessages('t1', true, true, '2026'),
      '/api/support/messages?threadId=t1&markRead=1&since=2026',
    ],
    ['empty page', (chat) => chat.getAdminInbox({ limit: 0, before: '' }), '/api/support/admin/inbox?limit=0'],
    ['edit', (chat) => chat.editMessage('a/b', 'x'), '/api/support/messages/a%2Fb/edit'],
  ])('asks for: %s', (_name, call, url) => {
    const { chat, http } = setUp();
    call(chat).subscribe();
    http.expectOne(buildApiUrl(url));
  });

  const nobody = { ok: false, user: null };
  // The first row shows the conversions: id 7 becomes '7', role '2' becomes 2, isAdmin 1 becomes
  // true. A 401 is an answer about the user; 503 and a lost connection are not, so they carry the
  // failed flag.
  it.each([
    [
      { status: 200, body: { ok: true, user: { id: 7, role: '2', isAdmin: 1 } } },
      { ok: true, user: { id: '7', name: '', role: 2, isAdmin: true } },
    ],
    [{ status: 200, body: { ok: true } }, nobody],
    [{ status: 401, body: {} }, nobody],
    [
      { status: 503, body: {} },
      { ...nobody, failed: true },
    ],
    [
      { status: 0, body: null },
      { ...nobody, failed: true },
    ],
  ])('reads an identity from %j', async ({ status, body }, identity) => {
    const { chat, http } = setUp();
    // This subscribes at once but is not awaited yet: the answer comes further down, so waiting
    // here would hang.
    const asked = firstValueFrom(chat.fetchMe());
    const request = http.expectOne(buildApiUrl('/api/auth/me'));
    // Status 0 means that no reply came, which the fake backend expresses as an error event.
    if (status) request.flush(body, { status, statusText: '' });
    else request.error(new ProgressEvent('error'));
    expect(await asked).toEqual(identity);
  });

  it('asks nothing for a guest and leads to the sign-in', async () => {
    const { chat, http } = setUp(false);
    const navigate = vi.spyOn(TestBed.inject(Router), 'navigate').mockResolvedValue(true);
    expect(await firstValueFrom(chat.fetchMe())).toEqual(nobody);
    http.expectNone(buildApiUrl('/api/auth/me'));
    chat.openPanel();
    expect(await firstValueFrom(chat.open$)).toBe(false);
    expect(navigate).toHaveBeenCalledWith(['/login'], { queryParams: { returnUrl: '/support' } });
  });

  // An empty message from the server is kept for a form, where being a string is enough; an edit
  // replaces it with our own words and the status.
  it.each<[Call, number, object | null, string]>([
    [(chat) => chat.postFormData(new FormData()), 413, {}, 'خطا در ارسال (413)'],
    [(chat) => chat.postFormData(new FormData()), 400, { message: '' }, ''],
    [(chat) => chat.postFormData(new FormData()), 0, null, 'خطا در ارسال (0)'],
    [(chat) => chat.editMessage(1, ''), 400, { message: '' }, 'خطا در ارتباط با سرور (400)'],
    [(chat) => chat.deleteMessage(1), 403, { message: 'نه' }, 'نه'],
  ])('says why a change failed (%#)', async (call, status, body, message) => {
    const { chat, http } = setUp();
    const failure = firstValueFrom(call(chat)).catch((error: unknown) => error);
    const request = http.expectOne(({ method }) => method === 'POST');
    if (status) request.flush(body, { status, statusText: '' });
    else request.error(new ProgressEvent('error'));
    expect(await failure).toEqual({ status, error: { message } });
  });

  it.each([
    ['', null],
    ['uploads/a.jpg', buildApiUrl('/uploads/a.jpg')],
    ['https://a.example/b', 'https://a.example/b'],
    ['HTTPS://a', buildApiUrl('/HTTPS://a')],
  ])('finds the media at "%s"', (path, url) => expect(setUp().chat.resolveMediaUrl(path)).toBe(url));
});
