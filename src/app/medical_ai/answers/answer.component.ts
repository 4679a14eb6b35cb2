/*
 * Shows one answer and works out from its message and the shared `Answering` state which text to
 * show. Text that this page is streaming comes first, then the stored text of an answer that is
 * being written elsewhere, then the finished form from `assistantDisplayContent`. The HTML, the
 * direction and the error line all follow from that one text. An effect waits for a writer
 * elsewhere to go away, after which the answer counts as ended.
 */
import { ChangeDetectionStrategy, Component, computed, effect, inject, input, signal, untracked } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  checkmarkOutline,
  codeSlashOutline,
  copyOutline,
  documentTextOutline,
  sparklesOutline,
  volumeHighOutline,
} from 'ionicons/icons';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { AnswerExports, canExport, canSpeak } from '../exports/answer-exports';
import { messageHasGeneratedMedia } from '../media/artifacts';
import { MessageMediaComponent } from '../media/message-media.component';
import { isUnfinishedAnswer } from '../stream/progress-texts';
import { answerTexts, exportTexts } from '../texts';
import type { MedicalAiMessage } from '../threads/thread-records';
import { renderMessageHtml, resolveMessageDirection } from './answer-direction';
import { Answering } from './answering';
import { assistantDisplayContent } from './display-text';
import { mayBeWritten, Writers } from './writers';

/** An answer, whole or while it is being written, with its files and what can be made of it. */
@Component({
  selector: 'app-answer',
  imports: [IonIcon, IonSpinner, MessageMediaComponent, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './answer.component.html',
  styleUrl: './answer.component.css',
})
export class AnswerComponent {
  private readonly answering = inject(Answering);
  private readonly writers = inject(Writers);
  protected readonly exports = inject(AnswerExports);

  readonly message = input.required<MedicalAiMessage>();

  /** What has arrived so far; null for an answer that nobody is writing. */
  private readonly live = computed(() => {
    // An empty string still means that this page is writing; only null means that it is not, so
    // callers compare with null and not by truth.
    const live = this.answering.live();
    return live?.messageId === this.message().id ? live.text : null;
  });
  private readonly isWriterGone = signal(false);
  /** Somebody writes it in another window, or on another device. */
  private readonly isWrittenElsewhere = computed(
    () => this.live() === null && !this.isWriterGone() && isUnfinishedAnswer(this.message()) && mayBeWritten(this.message()),
  );
  private readonly text = computed(() => {
    // The stored content is taken as it is, because `assistantDisplayContent` would present an
    // unfinished answer as stopped.
    if (this.isWrittenElsewhere()) return this.message().content.trim();
    // With `??` an empty live text stays empty; `||` would fall through to the stored message and
    // could show it as stopped.
    return this.live()?.trim() ?? assistantDisplayContent(this.message());
  });
  protected readonly isStreaming = computed(() => this.live() !== null || this.isWrittenElsewhere());
  protected readonly html = computed(() => renderMessageHtml(this.text()));
  protected readonly direction = computed(() => resolveMessageDirection(this.text()));
  protected readonly hasMedia = computed(() => messageHasGeneratedMedia(this.message()));
  /** An answer of files only has room for what went wrong with them. */
  protected readonly error = computed(() => (this.text() ? '' : this.answering.errorMessage()));

  protected readonly isCopied = computed(() => this.exports.copiedMessageId() === this.message().id);
  protected readonly isSpeaking = computed(() => this.answering.speakingMessageId() === this.message().id);
  /**
   * The bare name inside the arrow is the imported function, not this field.
   */
  protected readonly canExport = computed(() => canExport(this.message()));
  protected readonly canSpeak = computed(() => canSpeak(this.message()));
  protected readonly texts = answerTexts;
  protected readonly exportTexts = exportTexts;
  protected readonly documents = [
    { kind: 'pdf', icon: 'document-text-outline', ...exportTexts.pdf },
    { kind: 'html', icon: 'code-slash-outline', ...exportTexts.html },
  ] as const;

  constructor() {
    effect((onCleanup) => {
      // Once `isWriterGone` is set this turns false, the effect runs again, and its cleanup ends
      // the watch.
      if (!this.isWrittenElsewhere()) return;
      const watch = new AbortController();
      onCleanup(() => watch.abort());
      // The message is read untracked, so new content from the other writer does not start the
      // wait afresh. A wait that settles after its cleanup must change nothing, hence the look at
      // `aborted`.
      void this.writers
        .gone(untracked(this.message), watch.signal)
        .then(() => watch.signal.aborted || this.isWriterGone.set(true));
    });
    addIcons({ checkmarkOutline, codeSlashOutline, copyOutline, documentTextOutline, sparklesOutline, volumeHighOutline });
  }
}
