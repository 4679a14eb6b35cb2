/*
 * Carries the chat's requests to the server and turns the replies into plain values or errors.
 * Ordinary calls go through one private post method, which adds the authenticated fields and
 * resolves with a single reply; questions go through a ChatStream that delivers the answer in
 * pieces. Failures are treated in two ways: loading, syncing, deleting and building slides throw
 * on a refusal, while storing and listing artifacts answer a refusal with an empty list.
 */
import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { AuthService } from '../core/session/auth.service';
import { medicalAiStorageOwner } from '../core/session/medical-ai-storage';
import { ApiClient } from '../core/transport/api-client';
import { isRefusal, type ServerReply } from '../core/transport/server-reply';
import { withTimeLimit } from '../core/transport/time-limit';
import type { MedicalAiAttachment } from './composer/prepare-attachment';
import type { MedicalAiArtifact } from './media/artifacts';
import type { MedicalAiStoredArtifact } from './media/stored-artifacts';
import { ChatStream, type StreamCallbacks } from './stream/chat-stream';
import type { AbortReason } from './stream/chat-errors';
import { artifactFields, type MedicalAiChatResult, type StreamArtifacts } from './stream/stream-meta';
import { serializeThreadForServer } from './threads/server-form';
import type { MedicalAiMessage, MedicalAiThread } from './threads/thread-records';
import { mostThreads } from './threads/thread-store';
import { errorTexts } from './texts';

/** Threads with long answers take a slow line a while. */
const threadsLimit = withTimeLimit(60_000);

export interface StreamOptions {
  preferredModelTier?: string;
  /** The answer that the request fills. */
  messageId?: string;
}

/**
 * The server's own words win if they are a string with something in it; an error of blanks, or one
 * that is not a string, gives the fallback.
 */
const reasonOf = ({ error }: ServerReply, fallback: string) => new Error((typeof error === 'string' && error.trim()) || fallback);

/** Everything that the chat asks of the server. It keeps no conversation of its own. */
@Injectable({ providedIn: 'root' })
export class MedicalAiChatService {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  /**
   * One stream object serves the whole service, which is why cancelActiveStream needs no handle
   * from its caller.
   */
  private readonly stream = new ChatStream();

  getOwnerKey(): string {
    return medicalAiStorageOwner(this.auth.session);
  }

  buildMedicalAiApiPayload(fields: Record<string, unknown> = {}) {
    return this.auth.buildAuthenticatedPayload(fields);
  }

  /** As the server sent them, with those that were deleted elsewhere. */
  async loadThreadsFromServer(): Promise<MedicalAiThread[]> {
    // Signed out looks the same as having no threads: an empty list and no request. A caller that
    // must tell them apart has to check the session itself.
    if (!this.auth.isAuthenticated) return [];
    type Reply = ServerReply & { threads?: MedicalAiThread[] };
    const reply = await this.post<Reply>('/pwa/book/medicalAiThreads', {}, threadsLimit);
    // Success has to be stated here, so a reply that is no refusal but lacks the flag still
    // throws. Otherwise it would pass for an empty list of threads.
    if (isRefusal(reply) || !reply.success) throw reasonOf(reply ?? {}, 'Could not load medical AI threads.');
    return Array.isArray(reply.threads) ? reply.threads : [];
  }

  async syncThreadsToServer(threads: readonly MedicalAiThread[]): Promise<void> {
    if (!this.auth.isAuthenticated || !threads.length) return;
    // Threads beyond the first mostThreads are not sent, so the caller's order decides which ones
    // reach the server.
    const sent = threads.slice(0, mostThreads).map(serializeThreadForServer);
    const reply = await this.post<ServerReply>('/pwa/book/medicalAiThreads/sync', { threads: sent }, threadsLimit);
    // Looser than loading: an empty reply, or one without a success flag, counts as synced.
    if (reply && isRefusal(reply)) throw reasonOf(reply, 'Could not sync medical AI threads.');
  }

  async deleteThreadOnServer(threadId: string): Promise<boolean> {
    if (!this.auth.isAuthenticated) return false;
    const reply = await this.post<ServerReply & { deleted?: unknown }>('/pwa/book/deleteMedicalAiThread', { threadId });
    if (isRefusal(reply) || !reply.success) throw reasonOf(reply ?? {}, 'Could not delete medical AI thread.');
    // False means that nothing was reported as deleted, and signed-out callers get it as well; a
    // refusal throws instead.
    return !!reply.deleted;
  }

  /** Asks a question with everything said before it; pieces of the answer come as they arrive. */
  sendMessageStream(
    messages: readonly MedicalAiMessage[],
    thread: MedicalAiThread | undefined,
    files: readonly MedicalAiAttachment[],
    { preferredModelTier, messageId }: StreamOptions,
    callbacks: StreamCallbacks,
  ): Promise<MedicalAiChatResult> {
    // Earlier messages go as role and text alone, without their media; files belong to the present
    // question. The tiers "auto" and "" both become undefined, which leaves the choice open.
    // lastSummarizedMessageIndex gets no default, because 0 is an index of its own and would not
    // mean "none".
    const body = this.buildMedicalAiApiPayload({
      messages: messages.map(({ role, content }) => ({ role, content })),
      conversationId: thread?.id,
      messageId: messageId?.trim() || undefined,
      conversationSummary: thread?.conversationSummary ?? '',
      summaryVersion: thread?.summaryVersion ?? 0,
      lastSummarizedMessageIndex: thread?.lastSummarizedMessageIndex,
      preferredModelTier: preferredModelTier === 'auto' ? undefined : preferredModelTier || undefined,
      files: files.map(({ filename, mimetype, size, data }) => ({ filename, mimetype, size, data })),
    });
    return this.stream.open(this.api.url('/pwa/book/medicalAiChat/stream'), body, callbacks);
  }

  cancelActiveStream(reason: AbortReason = 'stop'): void {
    this.stream.cancel(reason);
  }

  /** Has the server keep files that came with their bytes. Without an answer they stay on the message as they are. */
  async storeGeneratedArtifacts(
    conversationId: string,
    artifacts: StreamArtifacts,
    messageId: string,
  ): Promise<MedicalAiStoredArtifact[]> {
    // A file that has only an address is left out, and if no file has bytes the server is not
    // asked.
    const withBytes = Object.values(artifactFields).filter((field) => artifacts[field]?.base64);
    if (!withBytes.length) return [];
    const files = Object.fromEntries(withBytes.map((field) => [field, artifacts[field]]));
    const request = this.post<{ artifacts?: MedicalAiStoredArtifact[] }>('/pwa/book/medicalAiChat/storeArtifacts', {
      conversationId,
      messageId,
      ...files,
    });
    // A lost connection ends as null here and then as an empty list, so failing to store a file
    // never fails the answer it came with.
    const reply = await request.catch(() => null);
    return reply && !isRefusal(reply, 'artifacts') ? (reply.artifacts ?? []) : [];
  }

  async listThreadArtifactsFromServer(conversationId: string): Promise<MedicalAiStoredArtifact[]> {
    const path = '/pwa/book/medicalAiChat/listArtifacts';
    const reply = await this.post<{ artifacts?: MedicalAiStoredArtifact[] }>(path, { conversationId });
    // A refusal gives an empty list, but a failed request still rejects, unlike in
    // storeGeneratedArtifacts: the caller has to catch it.
    return isRefusal(reply, 'artifacts') ? [] : (reply.artifacts ?? []);
  }

  async buildPptxFromContent(
    content: string,
    about: { conversationId?: string; userMessage?: string },
  ): Promise<MedicalAiArtifact> {
    type Reply = ServerReply & { pptxArtifact?: MedicalAiArtifact };
    const reply = await this.post<Reply>('/pwa/book/medicalAiChat/pptx', { content: content.trim(), ...about });
    // A reply without bytes is a failure even if the server calls it a success, so callers can
    // rely on base64 being there.
    if (isRefusal(reply) || !reply.pptxArtifact?.base64) throw reasonOf(reply ?? {}, errorTexts.slidesFailed);
    return reply.pptxArtifact;
  }

  /**
   * Callers pass only their own fields, as the authenticated ones are added here. The options are
   * empty unless given; loading and syncing threads use them for their longer time limit. The
   * promise takes the first value and rejects if the request ends without one.
   */
  private post<Reply>(path: string, fields: Record<string, unknown>, options = {}): Promise<Reply> {
    return firstValueFrom(this.api.postPlain<Reply>(path, this.buildMedicalAiApiPayload(fields), options));
  }
}
