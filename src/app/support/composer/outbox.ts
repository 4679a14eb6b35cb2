import { inject, Injectable } from '@angular/core';
import { filter, firstValueFrom, map, merge } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { browserIsOnline } from '../../core/transport/link-state';
import { Notices } from '../chat/notices';
import { SupportIdentity } from '../chat/support-identity';
import { sendLimitMs, SupportChatService } from '../client/support-chat.service';
import type { SupportChangeReply, SupportPostReply } from '../client/support-records';
import { Inbox } from '../inbox/inbox';
import { mapMessages, type ChatMessage } from '../thread/chat-message';
import { Conversation } from '../thread/conversation';
import { composerTexts, menuTexts } from '../texts';
import { Draft, hasArrived, restOf, type Outgoing } from './draft';
import { toUploadFile } from './upload-file';

/** The server's own words for a failure, or ours. */
export function extractSupportErrorMessage(failure: unknown, fallback: string): string {
  const said = (failure as { error?: { message?: unknown } | null } | null)?.error?.message;
  return typeof said === 'string' && said ? said : fallback;
}

const askAgainMs = 4000;
const pause = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Also when the clock was set back meanwhile, this ends. */
const mayBeUnderWay = ({ sentAt }: Outgoing) => Math.abs(Date.now() - sentAt) < sendLimitMs;

/** What is still open about a message after its sending failed. */
function afterFailure(sent: Outgoing, failure: unknown): Outgoing | null {
  const { status = 0 } = failure as { status?: number };
  // A server in trouble may have kept it all the same; a gateway does not know, and its server may still be at work.
  if ([500, 501, 503].includes(status)) return { ...sent, sentAt: 0 };
  return status >= 400 && status < 500 ? null : sent;
}

/** Sends, edits and deletes messages, each in the thread and for the person with whom it was begun. */
@Injectable()
export class Outbox {
  private readonly chat = inject(SupportChatService);
  private readonly auth = inject(AuthService);
  private readonly conversation = inject(Conversation);
  private readonly identity = inject(SupportIdentity);
  private readonly inbox = inject(Inbox);
  private readonly notices = inject(Notices);

  /** `known`: the messages of the draft's thread at the moment when the user sent it off. */
  async sendMessage(draft: Draft, known: readonly ChatMessage[]): Promise<void> {
    if (draft.sending()) return;
    const wanted = draft.outgoing(known);
    if (!wanted.text && !wanted.attachment) return this.notices.failed(composerTexts.nothingToSend);
    if (!this.bodyOf(draft, wanted)) return this.notices.failed(composerTexts.badFile);
    const isSameUser = this.auth.whileSameUser();
    draft.sending.set(true);
    draft.isLookingUp.set(!!draft.unanswered);
    try {
      const left = draft.unanswered ? await this.settleEarlier(draft, draft.unanswered, wanted, known) : wanted;
      draft.isLookingUp.set(false);
      if (left && isSameUser()) await this.deliver(draft, left);
    } catch (failure) {
      if (isSameUser()) this.notices.failed(extractSupportErrorMessage(failure, composerTexts.noAnswer));
    } finally {
      draft.isLookingUp.set(false);
      draft.sending.set(false);
    }
  }

  /** A load of the thread may bring what was thought lost, or what still waits for its answer. */
  settle(draft: Draft, messages: readonly ChatMessage[]): void {
    const { unanswered } = draft;
    if (unanswered && hasArrived(unanswered, this.ownId, messages)) draft.clearSent(unanswered);
  }

  async confirmComposerEdit(draft: Draft): Promise<void> {
    const edit = draft.edit();
    if (!edit || draft.sending()) return;
    const text = edit.text.trim();
    if (!text) return this.notices.failed(composerTexts.emptyEdit);
    if (text === edit.message.text.trim()) return draft.edit.set(null);
    draft.sending.set(true);
    const isDone = await this.change(this.chat.editMessage(edit.message.id, text), composerTexts.notEdited, {
      id: edit.message.id,
      isDone: (message) => message.text.trim() === text,
    });
    draft.sending.set(false);
    if (isDone) draft.endEdit(edit.message.id, text);
  }

  async submitMessageDelete({ id }: ChatMessage): Promise<void> {
    const isDone = ({ isDeleted }: ChatMessage) => isDeleted;
    if (!(await this.change(this.chat.deleteMessage(id), menuTexts.notDeleted, { id, isDone }))) return;
    if (this.identity.isAdmin()) await this.inbox.load();
    this.notices.done(menuTexts.deleted);
  }

  private get ownId(): string {
    return this.identity.me()?.id ?? '';
  }

  /** Files go as a form, words alone as JSON; staff name the thread. Null when there is nothing in the file. */
  private bodyOf(
    { threadId }: Draft,
    { text, attachment, replyTo }: Outgoing,
  ): FormData | Parameters<SupportChatService['postJson']>[0] | null {
    if (!attachment) return { text, ...(threadId && { threadId }), ...(replyTo && { replyToId: replyTo.id }) };
    const file = toUploadFile(attachment.file, attachment.kind);
    if (!file) return null;
    const form = new FormData();
    if (text) form.append('text', text);
    if (threadId) form.append('threadId', threadId);
    form.append(attachment.kind, file, file.name);
    if (replyTo) form.append('replyToId', replyTo.id);
    return form;
  }

  /**
   * Answers what is left to send once it is known what became of an earlier message without an answer. The server may
   * still be at work on that one, so its thread is asked until it must be there.
   */
  private async settleEarlier(
    draft: Draft,
    earlier: Outgoing,
    wanted: Outgoing,
    known: readonly ChatMessage[],
  ): Promise<Outgoing | null> {
    const isSameUser = this.auth.whileSameUser();
    while (isSameUser()) {
      // Another window may have learnt what became of it.
      const isOver = draft.unanswered !== earlier || !mayBeUnderWay(earlier);
      const news = await this.newsSince(draft, earlier);
      if (!isSameUser()) break;
      if (hasArrived(earlier, this.ownId, news)) {
        const left = restOf(wanted, earlier, [...known, ...news]);
        this.finish(draft, earlier);
        return left;
      }
      if (isOver) return wanted;
      await pause(askAgainMs);
    }
    return null;
  }

  private async deliver(draft: Draft, wanted: Outgoing): Promise<void> {
    const isSameUser = this.auth.whileSameUser();
    // Without a network nothing leaves, so nothing can be under way later.
    const sent = { ...wanted, sentAt: browserIsOnline() ? Date.now() : 0 };
    draft.unanswered = sent;
    try {
      const reply = await this.post(draft, sent);
      if (!isSameUser()) return;
      if (reply.ok) return this.finish(draft, sent, reply.threadId);
      draft.unanswered = null;
      this.notices.failed(typeof reply.message === 'string' && reply.message ? reply.message : composerTexts.notSent);
    } catch (failure) {
      // The server may have taken the message and only its answer got lost.
      const isInThread = await this.newsSince(draft, sent).then(
        (news) => hasArrived(sent, this.ownId, news),
        () => false,
      );
      if (!isSameUser()) return;
      if (isInThread) return this.finish(draft, sent);
      draft.unanswered = afterFailure(sent, failure);
      throw failure;
    }
  }

  /** A message that is seen in its thread has arrived, however long its own answer takes. */
  private post(draft: Draft, sent: Outgoing): Promise<SupportPostReply> {
    const body = this.bodyOf(draft, sent)!;
    const answer = firstValueFrom(body instanceof FormData ? this.chat.postFormData(body) : this.chat.postJson(body));
    const arrival = draft.arrived$.pipe(
      filter((arrived) => arrived === sent),
      map(() => ({ ok: true })),
    );
    return firstValueFrom(merge(answer, arrival));
  }

  /** Asks the server, since the draft's thread may not be the one on the screen any more. */
  private async newsSince({ threadId }: Draft, { since }: Outgoing): Promise<ChatMessage[]> {
    const reply = await firstValueFrom(this.chat.getMessages(threadId, false, !!threadId, since));
    if (!reply?.ok) throw new Error('The thread could not be read');
    return mapMessages(reply.messages);
  }

  private finish(draft: Draft, sent: Outgoing, threadId?: string): void {
    if (draft.unanswered === sent) draft.clearSent(sent);
    if (!draft.threadId || draft.threadId === this.conversation.threadId()) void this.conversation.showSent(threadId);
    if (draft.threadId) void this.inbox.load();
  }

  /** Answers whether the message is as it was meant to be, also when only the answer got lost. */
  private async change(
    call: ReturnType<SupportChatService['editMessage']>,
    failed: string,
    { id, isDone }: { id: string; isDone(message: ChatMessage): boolean },
  ): Promise<boolean> {
    const isSameUser = this.auth.whileSameUser();
    let reply: SupportChangeReply | null = null;
    let reason = failed;
    try {
      reply = await firstValueFrom(call);
    } catch (failure) {
      reason = extractSupportErrorMessage(failure, failed);
      await this.conversation.load({ isFull: true });
    }
    if (!isSameUser()) return false;
    if (reply?.ok && reply.message) this.conversation.applyMessageUpdate(reply.message);
    const isMeant = !!(reply?.ok && reply.message) || this.conversation.messages().some((one) => one.id === id && isDone(one));
    if (!isMeant) this.notices.failed(reason);
    return isMeant;
  }
}
