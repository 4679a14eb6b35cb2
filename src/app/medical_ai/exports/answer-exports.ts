import { inject, Injectable, signal } from '@angular/core';
import { errorText } from '../../core/transport/failure-text';
import { copyText } from '../../core/ui/copy-text';
import { DialogsService } from '../../core/ui/dialogs.service';
import { Answering } from '../answers/answering';
import { markdownToPlainText } from '../answers/answer-plain-text';
import { assistantDisplayContent } from '../answers/display-text';
import { messageHasArtifactKind } from '../media/artifacts';
import { looksLikeErrorText } from '../stream/chat-errors';
import { isUnfinishedAnswer } from '../stream/progress-texts';
import { answerTexts, errorTexts, exportTexts } from '../texts';
import { Conversations } from '../threads/conversations';
import type { MedicalAiMessage } from '../threads/thread-records';

const copiedMs = 1400;
const doneMs = 1600;

type DocumentKind = 'pdf' | 'html';

const documents = () => import('./answer-document');
const makers: Record<DocumentKind, (text: string) => Promise<void>> = {
  pdf: async (text) => (await documents()).exportAnswerAsPdf(text),
  html: async (text) => (await documents()).exportAnswerAsHtml(text),
};

/** What stands in place of an answer that failed or was stopped before its first word, as another device may have written it. */
const reports = new Set([answerTexts.stopped, answerTexts.stoppedPdf, ...Object.values(errorTexts).map(answerTexts.failed)]);

/** Whoever reads it elsewhere did not see that it was stopped. */
const withStop = (text: string, { isStopped }: MedicalAiMessage) => (isStopped ? `${text}\n\n${answerTexts.stopped}` : text);

/** Whether an answer has something to pass on: not a report of a failure, nor only a file. */
export function canExport(message: MedicalAiMessage): boolean {
  if (message.role !== 'assistant' || isUnfinishedAnswer(message)) return false;
  const text = assistantDisplayContent(message);
  return !!text && !looksLikeErrorText(text) && !message.isReport && !reports.has(text);
}

export const canSpeak = (message: MedicalAiMessage) => canExport(message) && !messageHasArtifactKind(message, 'audio');

/** What can be made of a single answer. */
@Injectable()
export class AnswerExports {
  private readonly answering = inject(Answering);
  private readonly conversations = inject(Conversations);
  private readonly dialogs = inject(DialogsService);

  /** The answer of which a document is being made, by kind; one of each kind at a time. */
  readonly exporting = { pdf: signal(''), html: signal('') };
  readonly copiedMessageId = signal('');

  async exportAs(kind: DocumentKind, message: MedicalAiMessage): Promise<void> {
    const running = this.exporting[kind];
    if (this.isRefused(message, exportTexts[kind].isError) || running()) return;
    running.set(message.id);
    this.answering.errorMessage.set('');
    try {
      await makers[kind](withStop(assistantDisplayContent(message), message));
      await this.dialogs.toast(exportTexts[kind].done, { duration: doneMs });
    } catch (error) {
      this.answering.errorMessage.set(errorText(error, exportTexts[kind].failed));
    } finally {
      running.set('');
    }
  }

  async speak(message: MedicalAiMessage): Promise<void> {
    const thread = this.conversations.activeThread();
    if (!thread || this.isRefused(message, exportTexts.audio.isError)) return;
    await this.answering.requestAudio(thread, message);
  }

  async copyMessageContent(message: MedicalAiMessage): Promise<void> {
    const { id, content } = message;
    const text = markdownToPlainText(content);
    if (!text) return;
    try {
      await copyText(withStop(text, message));
    } catch {
      this.answering.errorMessage.set(answerTexts.copyFailed);
      return;
    }
    this.copiedMessageId.set(id);
    setTimeout(() => this.copiedMessageId.update((copied) => (copied === id ? '' : copied)), copiedMs);
    await this.dialogs.toast(answerTexts.copiedNotice, { duration: copiedMs });
  }

  private isRefused(message: MedicalAiMessage, reason: string): boolean {
    if (canExport(message)) return false;
    if (looksLikeErrorText(assistantDisplayContent(message))) this.answering.errorMessage.set(reason);
    return true;
  }
}
