/*
 * Finds the bytes of a file, in the message, at its stored address or, for slides, by building the
 * deck again, and passes them to the device. `save` guards against a second run, picks the path by
 * kind and reports failures; the private methods simply throw. Along the way, each path also asks
 * `GeneratedFiles` to store what the message holds in memory only, without waiting for it.
 */
import { inject, Injectable, signal } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { failureText } from '../../core/transport/failure-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { Answering } from '../answers/answering';
import { saveGeneratedFile } from '../exports/save-file';
import { MedicalAiChatService } from '../medical-ai-chat.service';
import { chatErrorText } from '../stream/chat-errors';
import { downloadTexts, errorTexts } from '../texts';
import { Conversations } from '../threads/conversations';
import type { MediaKind, MedicalAiMessage } from '../threads/thread-records';
import { applyArtifactToMessage, fileOf, messageHasArtifactKind } from './artifacts';
import { GeneratedFiles } from './generated-files';
import { textsOf } from './media-kinds';
import { fetchStoredFileBase64, isPlaceholderFileUrl } from './stored-files';

/** Saves the files of answers on the device, one of each kind at a time. */
@Injectable()
export class MediaDownloads {
  private readonly answering = inject(Answering);
  private readonly auth = inject(AuthService);
  private readonly chat = inject(MedicalAiChatService);
  private readonly conversations = inject(Conversations);
  private readonly dialogs = inject(DialogsService);
  private readonly files = inject(GeneratedFiles);

  /** The message whose file of a kind is being saved. */
  readonly running = signal<Readonly<Partial<Record<MediaKind, string>>>>({});

  async save(kind: MediaKind, message: MedicalAiMessage): Promise<void> {
    // The answer may be saved after another conversation was opened: the file stays with its own.
    const thread = this.conversations.activeThread();
    // A second press while a file of this kind is being saved does nothing, even on another
    // message; other kinds can run beside it.
    if (!thread || this.running()[kind] || !messageHasArtifactKind(message, kind)) return;
    this.running.update((running) => ({ ...running, [kind]: message.id }));
    try {
      if (kind === 'pptx') await this.saveSlides(thread.id, message);
      else await this.saveMedia(thread.id, kind, message);
    } catch (error) {
      // Slides report in a passing toast, the other kinds in the chat's error message.
      if (kind === 'pptx') await this.dialogs.toast(failureText(error, errorTexts.slidesFailed), { color: 'danger' });
      else this.answering.errorMessage.set(chatErrorText(error));
    } finally {
      // Runs after failures and early returns too; otherwise this kind would stay blocked.
      this.running.update((running) => ({ ...running, [kind]: undefined }));
    }
  }

  private async saveMedia(threadId: string, kind: MediaKind, message: MedicalAiMessage): Promise<void> {
    void this.files.storeMessageArtifactsOnServer(threadId, message);
    const file = fileOf(message, kind);
    // The address is asked only when the message holds no bytes. With neither, the result is empty
    // and the user is told that the file is gone.
    const data = file.data || (file.url && (await fetchStoredFileBase64(file.url)));
    if (!data) throw new Error(textsOf(kind).gone);
    await saveGeneratedFile(file, data);
  }

  /** A deck that is only planned in the answer, or that the server lost, is built now. */
  private async saveSlides(threadId: string, message: MedicalAiMessage): Promise<void> {
    // Building a deck takes a request of its own, and the user may change meanwhile.
    const isMine = this.auth.whileSameUser();
    const { data, url } = fileOf(message, 'pptx');
    let ready = message;
    // A failed fetch is turned into an empty string on purpose: it leads to building the deck
    // instead of to an error.
    let base64 = data || (isPlaceholderFileUrl(url) ? '' : await fetchStoredFileBase64(url).catch(() => ''));
    if (!base64) {
      const artifact = await this.chat.buildPptxFromContent(message.content, { conversationId: threadId });
      // Another user is signed in: the deck is neither written to a message nor saved on the
      // device.
      if (!isMine()) return;
      base64 = artifact.base64 ?? '';
      ready = applyArtifactToMessage(message, 'pptx', artifact);
      // `ready` serves this download only. The conversation's message is changed separately, from
      // its state by now, so that changes made during the build are not lost.
      this.conversations.updateMessage(threadId, message.id, (held) => applyArtifactToMessage(held, 'pptx', artifact));
    }
    void this.files.storeMessageArtifactsOnServer(threadId, ready);
    // The bytes are passed separately because `ready` may hold only an address, once the server
    // has kept the new deck.
    await saveGeneratedFile(fileOf(ready, 'pptx'), base64);
    await this.dialogs.toast(downloadTexts.slidesDone);
  }
}
