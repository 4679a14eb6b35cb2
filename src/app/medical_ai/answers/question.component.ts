/*
 * Turns one message into what its template shows: text, direction and HTML. Both the direction and
 * the HTML come from the same shortened text, so a hidden list of file names affects neither.
 * Copying and enlarging are handed to injected services, and the mark for a finished copy is read
 * back from one of them.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { attachOutline, checkmarkOutline, copyOutline, documentTextOutline, imageOutline, micOutline } from 'ionicons/icons';
import { SafeHtmlDirective } from '../../toolkit/html/safe-html.directive';
import { AnswerExports } from '../exports/answer-exports';
import { Lightbox } from '../media/lightbox';
import { answerTexts } from '../texts';
import { textOfFiles } from '../threads/attachment-label';
import type { MedicalAiAttachmentRef, MedicalAiMessage } from '../threads/thread-records';
import { fileIcons } from './file-icons';
import { renderMessageHtml, resolveMessageDirection } from './answer-direction';

/** What the user asked, with what went along. */
@Component({
  selector: 'app-question',
  imports: [IonIcon, SafeHtmlDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './question.component.html',
  styleUrl: './question.component.css',
})
export class QuestionComponent {
  private readonly exports = inject(AnswerExports);
  private readonly lightbox = inject(Lightbox);

  readonly message = input.required<MedicalAiMessage>();

  /** A message of files only would name them twice. */
  private readonly text = computed(() => {
    const { content, attachments } = this.message();
    // The text is dropped when it equals what textOfFiles makes of the attachments. Without
    // attachments it is kept as it is.
    return attachments?.length && content === textOfFiles(attachments) ? '' : content;
  });
  protected readonly direction = computed(() => resolveMessageDirection(this.text()));
  protected readonly html = computed(() => renderMessageHtml(this.text()));
  /**
   * One id is compared, so the mark leaves this question as soon as another id takes its place.
   */
  protected readonly isCopied = computed(() => this.exports.copiedMessageId() === this.message().id);
  protected readonly texts = answerTexts;
  protected readonly icons = fileIcons;

  constructor() {
    // Icons that are drawn by name have to be registered first.
    addIcons({ attachOutline, checkmarkOutline, copyOutline, documentTextOutline, imageOutline, micOutline });
  }

  /**
   * An attachment without a preview address still opens, with an empty one.
   */
  protected enlarge({ previewUrl = '', filename }: MedicalAiAttachmentRef): void {
    this.lightbox.open(previewUrl, filename);
  }

  /**
   * Hands over the whole message, not the shortened text, so file names that are hidden on the
   * page are still in its content.
   */
  protected copy(): void {
    void this.exports.copyMessageContent(this.message());
  }
}
