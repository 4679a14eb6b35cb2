import { inject, Injectable, signal } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { latestRequest } from '../../core/state/latest-request';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { nextTask } from '../../core/ui/in-pieces';
import type { MedicalAiAttachment } from '../composer/prepare-attachment';
import { UnsentFiles } from '../composer/unsent-files';
import { MedicalAiChatService } from '../medical-ai-chat.service';
import { GeneratedFiles } from '../media/generated-files';
import { ModelChoice } from '../stream/model-choice';
import { chatErrorText, createStreamAbortError, isStreamAborted, type AbortReason } from '../stream/chat-errors';
import { mergeStreamDelta, progressTextForRequest } from '../stream/progress-texts';
import { exportTexts } from '../texts';
import { textOfFiles } from '../threads/attachment-label';
import { Conversations } from '../threads/conversations';
import { createMessage, withExchange } from '../threads/thread-order';
import type { MedicalAiMessage, MedicalAiThread } from '../threads/thread-records';
import { acceptedArtifacts, answerFrom, brokenOffAnswer, hasBegun, withArtifacts, withSummary } from './apply-answer';
import { Writers } from './writers';

/** An answer as far as it has come. */
export interface LiveAnswer {
  messageId: string;
  text: string;
}

/** Sends questions and writes their answers, one at a time. Each page of the chat has its own. */
@Injectable()
export class Answering {
  private readonly auth = inject(AuthService);
  private readonly chat = inject(MedicalAiChatService);
  private readonly connectivity = inject(ConnectivityService);
  private readonly conversations = inject(Conversations);
  private readonly files = inject(GeneratedFiles);
  private readonly model = inject(ModelChoice);
  private readonly unsent = inject(UnsentFiles);
  private readonly writers = inject(Writers);
  private readonly request = latestRequest();
  private frame = 0;

  readonly sending = signal(false);
  /** Kept apart from the conversation, which is written when the answer is whole. */
  readonly live = signal<LiveAnswer | null>(null);
  /** The answer that is being spoken. */
  readonly speakingMessageId = signal('');
  /** The one line in which the page tells what went wrong. */
  readonly errorMessage = signal('');

  get canAsk(): boolean {
    return !this.sending() && this.connectivity.isOnline && this.auth.isAuthenticated;
  }

  /** Asks in the active conversation; answers whether the question went out. */
  sendDraft(draft: string, files: readonly MedicalAiAttachment[]): boolean {
    const words = draft.trim();
    if (!this.canAsk || (!words && !files.length)) return false;
    const refs = files.map(({ kind, filename, previewUrl }) => ({ kind, filename, ...(previewUrl && { previewUrl }) }));
    const question = createMessage('user', words || textOfFiles(files), refs);
    const answer = createMessage('assistant', progressTextForRequest(words));
    const endWriting = this.writers.begin(answer.id);
    const thread = this.addExchange(question, answer);
    if (thread) void this.fillAnswer(thread, question, answer, files).finally(endWriting);
    else endWriting();
    return !!thread;
  }

  /** Has one answer spoken. The request leaves no messages behind; the conversation before it is all that it tells. */
  async requestAudio(thread: MedicalAiThread, target: MedicalAiMessage): Promise<void> {
    if (!this.canAsk) return;
    const { id, title, messages, updatedAt, lastActivity } = thread;
    const history = messages.slice(0, messages.findIndex((message) => message.id === target.id) + 1);
    const prompt = createMessage('user', exportTexts.audio.request);
    const isCurrent = this.begin();
    this.speakingMessageId.set(target.id);
    try {
      const asked = { id, title, messages, updatedAt, lastActivity };
      const options = { preferredModelTier: this.model.id(), messageId: createMessage('assistant').id };
      const result = await this.chat.sendMessageStream([...history, prompt], asked, [], options, {});
      if (!isCurrent()) return;
      const { audioArtifact } = result;
      if (!audioArtifact) throw new Error(result.message || exportTexts.audio.failed);
      this.conversations.updateMessage(id, target.id, (message) => withArtifacts(message, { audioArtifact }));
      void this.files.keep(id, target.id, prompt, { audioArtifact });
    } catch (error) {
      if (isCurrent() && !isStreamAborted(error)) this.errorMessage.set(chatErrorText(error));
    } finally {
      if (isCurrent()) this.end();
    }
  }

  stopGeneration(reason: AbortReason = this.isInFront ? 'stop' : 'leaving'): void {
    if (this.sending()) this.chat.cancelActiveStream(reason);
  }

  /** Somebody else uses the app: nothing of a running answer reaches them. */
  drop(): void {
    this.stopGeneration('another person');
    this.request.cancel();
    this.end();
    this.errorMessage.set('');
  }

  /** Whoever stops an answer that another conversation hides has not seen how far it came. */
  private get isInFront(): boolean {
    const live = this.live();
    return !live || !!this.conversations.activeThread()?.messages.some(({ id }) => id === live.messageId);
  }

  private addExchange(question: MedicalAiMessage, answer: MedicalAiMessage): MedicalAiThread | null {
    const { id } = this.conversations.ensureActiveThread();
    return this.conversations.update(id, (thread) => withExchange(thread, [question, answer]));
  }

  private async fillAnswer(
    thread: MedicalAiThread,
    question: MedicalAiMessage,
    answer: MedicalAiMessage,
    files: readonly MedicalAiAttachment[],
  ): Promise<void> {
    const isMine = this.auth.whileSameUser();
    const isCurrent = this.begin();
    let text = answer.content;
    this.live.set({ messageId: answer.id, text });
    const onDelta = (delta: string) => {
      text = mergeStreamDelta(text, delta);
      this.showSoon(() => isCurrent() && this.live.set({ messageId: answer.id, text }));
    };
    const breakOff = (error: unknown) =>
      this.conversations.updateMessage(thread.id, answer.id, (held) => brokenOffAnswer(held, text, error));
    // Closed or loaded anew: nobody will be there to write down what has come.
    const onGone = () => {
      breakOff(createStreamAbortError('leaving'));
      // Else the browser cuts the line, and that would be told as a lost connection.
      this.stopGeneration('leaving');
    };
    window.addEventListener('pagehide', onGone);
    try {
      const said = thread.messages.filter(({ id }) => id !== answer.id);
      const options = { preferredModelTier: this.model.id(), messageId: answer.id };
      const result = await this.chat.sendMessageStream(said, thread, files, options, { onDelta });
      if (!isMine()) return;
      const finish = (held: MedicalAiMessage) => answerFrom(held, question, result);
      this.conversations.updateMessage(thread.id, answer.id, finish, (held) => withSummary(held, result));
      void this.files.keep(thread.id, answer.id, question, acceptedArtifacts(question, result));
    } catch (error) {
      // A page that is being closed may hear of the cut line first: then `onGone` has the last word.
      await nextTask();
      if (!isMine()) return;
      breakOff(error);
      if (!hasBegun(text)) this.unsent.leaveIn(this.conversations.update(thread.id, (held) => held)?.id ?? thread.id, files);
      if (isCurrent() && !isStreamAborted(error)) this.errorMessage.set(chatErrorText(error));
    } finally {
      window.removeEventListener('pagehide', onGone);
      if (isCurrent()) this.end();
    }
  }

  private begin(): () => boolean {
    this.errorMessage.set('');
    this.sending.set(true);
    return this.request.begin();
  }

  private end(): void {
    cancelAnimationFrame(this.frame);
    this.frame = 0;
    this.sending.set(false);
    this.live.set(null);
    this.speakingMessageId.set('');
  }

  /** Pieces come faster than the screen can show them. */
  private showSoon(show: () => void): void {
    this.frame ||= requestAnimationFrame(() => {
      this.frame = 0;
      show();
    });
  }
}
