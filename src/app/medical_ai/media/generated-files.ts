/*
 * Sends generated files to the server and writes the records that come back onto the answer they
 * belong to. `keep` runs for files that have just arrived with an answer, and also clears out
 * uploads that come back as if they had been made; `storeMessageArtifactsOnServer` starts from the
 * bytes a message still holds. Both note the user before the first request and drop the outcome if
 * someone else is signed in by then. Messages are changed through `Conversations` only.
 */
import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { MedicalAiChatService } from '../medical-ai-chat.service';
import type { StreamArtifacts } from '../stream/stream-meta';
import { artifactFields } from '../stream/stream-meta';
import { Conversations } from '../threads/conversations';
import type { MedicalAiMessage } from '../threads/thread-records';
import { fileOf } from './artifacts';
import { mediaKinds, shownOrder } from './media-kinds';
import {
  applyStoredArtifactRecords,
  dropUploadEchoMedia,
  isUploadArtifactKind,
  isUploadEcho,
  reconcileGeneratedImage,
} from './stored-artifacts';

/** The files of a message whose bytes are nowhere but here. */
function unstoredArtifacts(message: MedicalAiMessage): StreamArtifacts {
  // Kinds that have only an address are left out: without bytes there is nothing to send.
  const held = shownOrder.map((kind) => fileOf(message, kind)).filter(({ data }) => data);
  return Object.fromEntries(
    held.map(({ kind, info, data, mimetype }) => {
      const { title, storedName } = mediaKinds[kind];
      const named = { filename: info?.filename?.trim() || storedName, title: info?.title?.trim() || title };
      // A deck is described by its number of slides, the other kinds by their type.
      const rest = kind === 'pptx' ? { slideCount: message.pptxDeck?.slideCount ?? 0 } : { mimetype };
      return [artifactFields[kind], { base64: data, ...named, ...rest }];
    }),
  );
}

/** Has the server keep what was made for an answer. It may take minutes; the page need not wait for it, nor last. */
@Injectable({ providedIn: 'root' })
export class GeneratedFiles {
  private readonly auth = inject(AuthService);
  private readonly chat = inject(MedicalAiChatService);
  private readonly conversations = inject(Conversations);

  /** The files that came with an answer to a question. */
  async keep(threadId: string, answerId: string, question: MedicalAiMessage, artifacts: StreamArtifacts): Promise<void> {
    if (!Object.values(artifacts).some(Boolean)) return;
    // Has to be taken before the first await, as it compares with the user of this moment.
    const isMine = this.auth.whileSameUser();
    const reconcile = (answer: MedicalAiMessage) => reconcileGeneratedImage(answer, question, artifacts.imageArtifact);
    const stored = await this.chat.storeGeneratedArtifacts(threadId, artifacts, answerId);
    if (!isMine()) return;
    // The server may list the user's own uploads among the records; written onto the answer, they
    // would appear as files made for it.
    const own = stored.filter((record) => !isUploadArtifactKind(record.kind) && !isUploadEcho(record, question));
    if (own.length) {
      // The change is applied to the answer as it is held by then, not to a copy from before the
      // request.
      this.conversations.updateMessage(threadId, answerId, (answer) => reconcile(applyStoredArtifactRecords(answer, own)));
    }
    // If the list cannot be had, it counts as empty, and what was stored above stands.
    const listed = await this.chat.listThreadArtifactsFromServer(threadId).catch(() => []);
    if (!isMine() || !listed.some(({ kind }) => isUploadArtifactKind(kind))) return;
    // `dropUploadEchoMedia` works on a list of messages, hence the list of one and the `[0]`.
    this.conversations.updateMessage(threadId, answerId, (answer) => reconcile(dropUploadEchoMedia([answer], listed)[0]));
  }

  /** Tries again for whatever a message still holds in memory only. */
  async storeMessageArtifactsOnServer(threadId: string, message: MedicalAiMessage): Promise<void> {
    const isMine = this.auth.whileSameUser();
    const records = await this.chat.storeGeneratedArtifacts(threadId, unstoredArtifacts(message), message.id);
    if (!isMine() || !records.length) return;
    this.conversations.updateMessage(threadId, message.id, (held) => applyStoredArtifactRecords(held, records));
  }
}
