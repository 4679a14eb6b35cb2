import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { Notices } from '../chat/notices';
import { SupportIdentity } from '../chat/support-identity';
import { SupportChatService } from '../client/support-chat.service';
import type { SupportChangeReply, SupportPostReply } from '../client/support-records';
import { Inbox } from '../inbox/inbox';
import { mapMessages, type ChatMessage } from '../thread/chat-message';
import { Conversation } from '../thread/conversation';
import { composerTexts, menuTexts } from '../texts';
import { Draft, hasArrived, type Outgoing } from './draft';
import { toUploadFile } from './upload-file';

/** The server's own words for a failure, or ours. */
export function extractSupportErrorMessage(failure: unknown, fallback: string): string {
  const said = (failure as { error?: { message?: unknown } | null } | null)?.error?.message;
  return typeof said === 'string' && said ? said : fallback;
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
    const sent = draft.outgoing(known);
    if (!sent.text && !sent.attachment) return this.notices.failed(composerTexts.nothingToSend);
    const body = this.bodyOf(draft, sent);
    if (!body) return this.notices.failed(composerTexts.badFile);
    const isSameUser = this.auth.whileSameUser();
    draft.sending.set(true);
    try {
      if (draft.unanswered && (await this.isInThread(draft, draft.unanswered))) {
        if (isSameUser()) await this.finish(draft, draft.unanswered);
        return;
      }
      if (!isSameUser()) return;
      draft.unanswered = sent;
      const reply = await this.post(body);
      if (!isSameUser()) return;
      if (reply?.ok) return void this.finish(draft, sent, reply.threadId);
      draft.unanswered = null;
      this.notices.failed(typeof reply?.message === 'string' && reply.message ? reply.message : composerTexts.notSent);
    } catch (failure) {
      // The server may have taken the message and only its answer got lost.
      const hasArrived = await this.isInThread(draft, sent).catch(() => false);
      if (!isSameUser()) return;
      if (hasArrived) void this.finish(draft, sent);
      else this.notices.failed(extractSupportErrorMessage(failure, composerTexts.noAnswer));
    } finally {
      draft.sending.set(false);
    }
  }

  /** A load of the thread may bring what was thought lost. */
  settle(draft: Draft, messages: readonly ChatMessage[]): void {
    const { unanswered } = draft;
    if (unanswered && !draft.sending() && hasArrived(unanswered, this.ownId, messages)) draft.clearSent(unanswered);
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
    if (isDone) draft.edit.set(null);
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

  private post(body: NonNullable<ReturnType<Outbox['bodyOf']>>): Promise<SupportPostReply> {
    return firstValueFrom(body instanceof FormData ? this.chat.postFormData(body) : this.chat.postJson(body));
  }

  /** Asks the server, since the draft's thread may not be the one on the screen any more. */
  private async isInThread({ threadId }: Draft, sent: Outgoing): Promise<boolean> {
    const reply = await firstValueFrom(this.chat.getMessages(threadId, false, !!threadId));
    if (!reply?.ok) throw new Error('The thread could not be read');
    return hasArrived(sent, this.ownId, mapMessages(reply.messages));
  }

  private async finish(draft: Draft, sent: Outgoing, threadId?: string): Promise<void> {
    draft.clearSent(sent);
    if (!draft.threadId || draft.threadId === this.conversation.threadId()) await this.conversation.showSent(threadId);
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
