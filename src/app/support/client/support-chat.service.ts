import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { catchError, defer, distinctUntilChanged, map, of, throwError, type Observable } from 'rxjs';
import { buildApiUrl } from '../../core/platform/api-address';
import { AuthService } from '../../core/session/auth.service';
import { Watched } from '../../core/state/watched';
import { supportTexts } from '../texts';
import { ApiClient } from '../../core/transport/api-client';
import { withTimeLimit } from '../../core/transport/time-limit';
import type {
  SupportChangeReply,
  SupportIdentity,
  SupportInboxReply,
  SupportMessagesReply,
  SupportPostReply,
  SupportRequestError,
  SupportThreadStatus,
  SupportUnreadReply,
} from './support-records';

const threadPath = '/api/support/thread';
const messagesPath = '/api/support/messages';
/** So long the server may take over a new message. */
export const sendLimitMs = 120_000;

interface MeReply {
  ok?: boolean;
  user?: { id?: unknown; name?: string; role?: unknown; isAdmin?: unknown } | null;
}

export interface NewSupportMessage {
  text: string;
  /** Support staff name the thread that they answer. */
  threadId?: string;
  replyToId?: string | number;
}

export interface InboxPage {
  limit?: number;
  /** Time and id of the last thread held: the page begins after it. */
  before?: string;
  beforeId?: string;
}

type Failure = { status?: number; name?: string; error?: { message?: unknown } | null };

const nobody: SupportIdentity = { ok: false, user: null };

/** A lost connection, a late answer or a server in trouble says nothing about who the user is. */
const saysNothing = ({ name, status }: Failure) => name === 'TimeoutError' || !status || status >= 500;

function identityOf(reply: MeReply | null): SupportIdentity {
  if (!reply?.ok || !reply.user) return nobody;
  const { id, name, role, isAdmin } = reply.user;
  return { ok: true, user: { id: String(id), name: name || '', role: Number(role), isAdmin: !!isAdmin } };
}

/** The API leaves out what was not given; an empty text counts as not given. */
const given = (fields: Record<string, string | undefined>) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value));

/** The client of the support service, and the way into its chat. */
@Injectable({ providedIn: 'root' })
export class SupportChatService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly router = inject(Router);
  private readonly isPanelOpen = new Watched(false);

  /** Whether the support panel is open. */
  readonly open$ = this.isPanelOpen.stream.pipe(distinctUntilChanged());

  /** Address of a message's picture or recording. A plain function, so that it can be handed on. */
  readonly resolveMediaUrl = (path?: string | null): string | null => {
    if (!path) return null;
    return /^https?:\/\//.test(path) ? path : buildApiUrl(path);
  };

  /** Who the user is to the support service. Never fails. */
  fetchMe(): Observable<SupportIdentity> {
    return defer(() => {
      if (!this.auth.isAuthenticated) return of(nobody);
      return this.api.get<MeReply | null>('/api/auth/me').pipe(
        map(identityOf),
        catchError((failure: Failure) => of(saysNothing(failure) ? { ...nobody, failed: true } : nobody)),
      );
    });
  }

  getThread(): Observable<SupportThreadStatus> {
    return this.api.get(threadPath);
  }

  /** Staff name the thread; everyone else gets their own. `since` asks only for what came after. */
  getMessages(threadId?: string | null, markRead = false, isAdmin = false, since?: string): Observable<SupportMessagesReply> {
    const thread = (isAdmin && threadId) || undefined;
    return this.api.get(messagesPath, given({ threadId: thread, markRead: markRead ? '1' : '', since }));
  }

  postJson(message: NewSupportMessage): Observable<SupportPostReply> {
    return this.api.postPlain(messagesPath, message, withTimeLimit(sendLimitMs));
  }

  /** Sends a message with a picture or a recording. */
  postFormData(form: FormData): Observable<SupportPostReply> {
    return this.api.postPlain<SupportPostReply>(messagesPath, form, withTimeLimit(sendLimitMs)).pipe(
      catchError((failure: Failure) => {
        const said = failure.error?.message;
        return refuse(typeof said === 'string' ? said : supportTexts.sendFailed(failure.status ?? 0), failure.status);
      }),
    );
  }

  getAdminInbox({ limit, before, beforeId }: InboxPage = {}): Observable<SupportInboxReply> {
    return this.api.get('/api/support/admin/inbox', given({ limit: limit?.toString(), before, beforeId }));
  }

  getAdminUnreadCount(): Observable<SupportUnreadReply> {
    return this.api.get('/api/support/admin/unread-count');
  }

  adminSearch(q: string): Observable<SupportInboxReply> {
    return this.api.get('/api/support/admin/search', { q });
  }

  editMessage(id: string | number, text: string): Observable<SupportChangeReply> {
    return this.change(id, 'edit', { text });
  }

  deleteMessage(id: string | number): Observable<SupportChangeReply> {
    return this.change(id, 'delete', {});
  }

  navigateToSupport(): void {
    if (this.auth.isAuthenticated) void this.router.navigate(['/support']);
    else void this.router.navigate(['/login'], { queryParams: { returnUrl: '/support' } });
  }

  openPanel(): void {
    if (this.auth.isAuthenticated) this.isPanelOpen.set(true);
    else this.navigateToSupport();
  }

  closePanel(): void {
    this.isPanelOpen.set(false);
  }

  private change(id: string | number, deed: 'edit' | 'delete', body: object): Observable<SupportChangeReply> {
    return this.api.postPlain<SupportChangeReply>(`${messagesPath}/${encodeURIComponent(id)}/${deed}`, body).pipe(
      catchError((failure: Failure) => {
        const said = failure.error?.message;
        return refuse((typeof said === 'string' && said) || supportTexts.changeFailed(failure.status ?? 0), failure.status);
      }),
    );
  }
}

function refuse(message: string, status = 0): Observable<never> {
  return throwError((): SupportRequestError => ({ status, error: { message } }));
}
