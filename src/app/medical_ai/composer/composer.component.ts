/*
 * Gathers the next question from typing, pastes, drops, the file picker and the microphone, and
 * hands it to Answering. The textarea holds the words themselves; signals beside it tell the
 * template whether there is text, which files wait and what is locked. Picked files pass through
 * WaitingFiles, which prepares them, while changes of the text are also written to KeptQuestion
 * under the conversation in front. Sending, being offline, preparing files and recording lock the
 * composer, and the focus can return to the field once it is unlocked. The textarea must be
 * rendered before clear, startOver or goAlong is called.
 */
import {
  afterNextRender,
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  attachOutline,
  closeOutline,
  documentTextOutline,
  imageOutline,
  micOutline,
  returnDownBackOutline,
  send,
  stop,
  stopCircleOutline,
} from 'ionicons/icons';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import { changingButton } from '../../core/ui/changing-button';
import { GrowingFieldDirective } from '../../core/ui/growing-field.directive';
import { isFocusLost } from '../../core/ui/lost-focus';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { VoiceRecorder } from '../../toolkit/voice/voice-recorder';
import { Answering } from '../answers/answering';
import { fileIcons } from '../answers/file-icons';
import { Lightbox } from '../media/lightbox';
import { chatErrorText } from '../stream/chat-errors';
import { attachmentTexts, composerTexts } from '../texts';
import { Conversations } from '../threads/conversations';
import { AttachMenu, type FilePicker } from './attach-menu';
import { KeptQuestion } from './kept-question';
import { pastedImages } from './pasted-images';
import type { MedicalAiAttachment } from './prepare-attachment';
import { UnsentFiles } from './unsent-files';
import { voiceAttachment, voiceFailureTexts } from './voice-message';
import { WaitingFiles } from './waiting-files';

const tallestPx = 160;

/** Where the next question is written, spoken and given its files. */
@Component({
  selector: 'app-composer',
  imports: [GrowingFieldDirective, IonIcon, IonSpinner, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  providers: [AttachMenu, VoiceRecorder],
  host: {
    '(document:paste)': 'onPagePaste($event)',
    '(dragenter)': 'onComposerDragEnter($event)',
    '(dragover)': 'onComposerDragOver($event)',
    '(dragleave)': 'onComposerDragLeave($event)',
    '(drop)': 'onComposerDrop($event)',
  },
  templateUrl: './composer.component.html',
  styleUrl: './composer.component.css',
})
export class ComposerComponent {
  private readonly answering = inject(Answering);
  private readonly conversations = inject(Conversations);
  private readonly kept = inject(KeptQuestion);
  private readonly lightbox = inject(Lightbox);
  private readonly menu = inject(AttachMenu);
  private readonly connectivity = inject(ConnectivityService);
  private readonly picker = viewChild.required<ElementRef<HTMLInputElement>>('picker');
  /**
   * Required queries throw when read before the view exists, which is why the constructor touches
   * the textarea in afterNextRender.
   */
  private readonly box = viewChild.required<ElementRef<HTMLTextAreaElement>>('box');
  private readonly height = viewChild.required(GrowingFieldDirective);

  /** Pages that were left hear pastes meant for others. */
  readonly isShown = input(true);

  private readonly unsent = inject(UnsentFiles);
  protected readonly waiting = inject(WaitingFiles);
  protected readonly voice = inject(VoiceRecorder);
  protected readonly sending = this.answering.sending;
  private readonly element: HTMLElement = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Whoever was here when everything was locked writes on here. */
  private hadFocus = false;
  /**
   * Mirrors the textarea, whose value is no signal. Code that sets the value has to update this
   * too, since such a change fires no input event.
   */
  private readonly hasText = signal(false);
  private readonly isBusy = computed(() => this.sending() || !this.connectivity.onlineSignal() || this.waiting.isPreparing());
  /** Nothing can be typed or added. */
  protected readonly isLocked = computed(() => this.isBusy() || this.voice.isRecording() || this.voice.isStarting());
  /**
   * While recording, isLocked is true, yet the same button must still stop the recording, even
   * offline. While the recorder is only starting, the button stays locked.
   */
  protected readonly isMicrophoneLocked = computed(() => !this.voice.isRecording() && this.isLocked());
  /**
   * Files without words are enough, words without files too; blanks alone are not.
   */
  protected readonly canSend = computed(() => !this.isLocked() && (this.hasText() || this.waiting.files().length > 0));
  private readonly sendButton = changingButton(this.sending);
  private readonly microphoneButton = changingButton(this.voice.isRecording);
  /**
   * Entering a child fires dragenter there before dragleave on the element left, so the count goes
   * 1, 2, 1 and reaches 0 only when the pointer has left the composer.
   */
  protected readonly dragDepth = signal(0);
  protected readonly texts = { ...composerTexts, preparingOne: attachmentTexts.preparingOne };
  protected readonly icons = fileIcons;
  protected readonly tallestPx = tallestPx;

  constructor() {
    addIcons({ attachOutline, closeOutline, documentTextOutline, imageOutline, micOutline });
    addIcons({ returnDownBackOutline, send, stop, stopCircleOutline });
    // Bound here and not in the template: a key press must not have the page look for changes.
    afterNextRender(() => {
      this.text.addEventListener('input', () => this.onInput());
      this.text.addEventListener('keydown', (event) => this.onComposerKeyDown(event));
      // Waits for the render as well, because it writes into the textarea and measures its height.
      this.restore();
    });
    // They did not get through, maybe while another conversation was in front.
    effect(() => this.waiting.putBack(this.unsent.takeFrom(this.conversations.activeThreadId())));
    // A field that is disabled loses the focus, and with it the next letters.
    effect(() => void (this.isLocked() && (this.hadFocus ||= this.element.contains(document.activeElement))));
    // Runs after rendering, because a field that is still disabled in the page cannot take the
    // focus.
    afterRenderEffect(() => this.isLocked() || this.takeFocusBack());
  }

  /** Whether something waits to be sent, or is about to. */
  get isWriting(): boolean {
    return this.hasText() || !!this.waiting.files().length || this.waiting.isPreparing() || this.voice.isRecording();
  }

  /** For another conversation. */
  clear(): void {
    this.voice.discard();
    this.waiting.clear();
    // Goes through goAlong, and blank text removes the question kept for this window. A mere
    // showDraft would let it come back on the next load.
    this.setDraftValue('');
  }

  /** For another person, whose own question may wait. */
  startOver(): void {
    this.voice.discard();
    this.waiting.clear();
    // Reads and does not write: an empty draft set here would remove the question kept for the new
    // owner, whose key is already in use.
    this.restore();
  }

  /** What is being written goes along to the conversation that is now in front. */
  goAlong(): void {
    // Blank text removes the kept entry instead of storing it.
    this.kept.write(this.conversations.activeThreadId(), this.text.value);
  }

  /** Nothing listens on a page that was left, and what was still being prepared comes too late. */
  leave(): void {
    // Otherwise unlocking later could pull the focus away from the page that is now shown. The
    // text and the files already prepared stay.
    this.hadFocus = false;
    this.voice.discard();
    this.waiting.stopPreparing();
  }

  protected submit(): void {
    // When sendDraft refuses, the method ends here, and text and files stay where they are for
    // another try.
    if (!this.canSend() || !this.answering.sendDraft(this.text.value, this.waiting.files())) return;
    this.waiting.take();
    this.setDraftValue('');
  }

  protected sendByButton(): void {
    if (this.sendButton.isMeant('send')) this.submit();
  }

  protected stopGeneration(): void {
    if (this.sendButton.isMeant('stop')) this.answering.stopGeneration();
  }

  protected insertComposerNewline(): void {
    this.insertComposerText('\n');
  }

  protected async openAttachMenu(): Promise<void> {
    // The menu gets three callbacks and so needs to know nothing about the picker, the draft or
    // the recorder.
    await this.menu.open({
      pick: (picker) => this.openPicker(picker),
      write: (request) => this.startRequest(request),
      record: () => void this.toggleRecording(),
    });
  }

  protected async onFilePicked({ target }: Event): Promise<void> {
    const picker = target as HTMLInputElement;
    // Copied first, since emptying the value below also empties the input's list of files.
    const files = [...(picker.files ?? [])];
    // Without this, picking the same file again would fire no change event.
    picker.value = '';
    await this.addPickedFiles(files);
  }

  protected enlarge({ previewUrl = '', filename }: MedicalAiAttachment): void {
    this.lightbox.open(previewUrl, filename);
  }

  /** A recording goes out alone, at once; files that wait stay for the next question. */
  protected async toggleRecording(): Promise<void> {
    // Asks for the action that fits the present state, so a press meant for the button's other
    // meaning does nothing.
    if (!this.microphoneButton.isMeant(this.voice.isRecording() ? 'stop' : 'record')) return;
    this.answering.errorMessage.set('');
    if (!this.voice.isRecording()) {
      this.conversations.keepActive();
      // A failed start comes back as a key into voiceFailureTexts and not as an exception; the
      // second press takes the branch below.
      const failure = await this.voice.start();
      if (failure) this.answering.errorMessage.set(voiceFailureTexts[failure]);
      return;
    }
    try {
      const recording = await this.voice.finish(voiceAttachment);
      if (!recording) return;
      // Typed words go out together with the recording. If the question is refused, the recording
      // joins the waiting files so that it is not lost, and the words stay in the field.
      if (this.answering.sendDraft(this.text.value, [recording])) this.setDraftValue('');
      else this.waiting.putBack([recording]);
    } catch (error) {
      this.answering.errorMessage.set(chatErrorText(error));
    }
  }

  protected onPagePaste(event: ClipboardEvent): void {
    const target = event.target as HTMLElement;
    const isOurs = target === this.text;
    // The listener sits on the document, so a picture is also taken when no field has the focus; a
    // paste into another field is left to that field.
    const isOtherField = !isOurs && (target.isContentEditable || target.matches('input, textarea'));
    if (!this.isShown() || this.isLocked() || isOtherField || !event.clipboardData) return;
    const images = pastedImages(event.clipboardData);
    if (!images.length) return;
    // Reached only with pictures in hand, so a paste of plain text keeps the browser's own
    // handling, undo included.
    event.preventDefault();
    // The default is prevented, so words copied along with a picture must be inserted by hand. The
    // clipboard has to be read before the handler ends, as it is empty afterwards.
    const words = event.clipboardData.getData('text/plain');
    if (words && isOurs) this.insertComposerText(words);
    void this.addPickedFiles(images);
  }

  protected onComposerDragEnter(event: DragEvent): void {
    if (!this.canAcceptComposerDrop(event)) return;
    event.preventDefault();
    this.dragDepth.update((depth) => depth + 1);
  }

  protected onComposerDragOver(event: DragEvent): void {
    // During a drag the browser tells the types but withholds the files themselves.
    if (!event.dataTransfer?.types.includes('Files')) return;
    // Without an answer the browser would open the file in place of the app.
    event.preventDefault();
    // While locked the drag is still answered, but with a pointer that shows nothing will be
    // taken.
    event.dataTransfer.dropEffect = this.isLocked() ? 'none' : 'copy';
  }

  protected onComposerDragLeave(event: DragEvent): void {
    // A drag that was not counted on entering, because of a lock or for want of files, must not
    // push the depth below zero.
    if (!this.dragDepth()) return;
    event.preventDefault();
    this.dragDepth.update((depth) => depth - 1);
  }

  protected onComposerDrop(event: DragEvent): void {
    event.preventDefault();
    // A drop ends the drag without a last dragleave, so the count would otherwise stay up.
    this.dragDepth.set(0);
    if (!this.isLocked()) void this.addPickedFiles([...(event.dataTransfer?.files ?? [])]);
  }

  private get text(): HTMLTextAreaElement {
    return this.box().nativeElement;
  }

  private takeFocusBack(): void {
    // Acts only if the composer held the focus during the lock and isFocusLost confirms that it is
    // gone. The mark is cleared in both cases, so one lock gives the focus back at most once.
    if (this.hadFocus && isFocusLost()) this.text.focus();
    this.hadFocus = false;
  }

  private canAcceptComposerDrop({ dataTransfer }: DragEvent): boolean {
    return !this.isLocked() && !!dataTransfer?.types.includes('Files');
  }

  private async addPickedFiles(files: readonly File[]): Promise<void> {
    // One batch at a time: files that arrive while others are being prepared are dropped without a
    // message.
    if (!files.length || this.waiting.isPreparing()) return;
    this.answering.errorMessage.set('');
    this.conversations.keepActive();
    // Resolves to the text to show, or to an empty one; files for which there was room may have
    // been added even when there is a text.
    const problem = await this.waiting.add(files);
    if (problem) this.answering.errorMessage.set(problem);
  }

  private onInput(): void {
    this.sendButton.goOn();
    this.conversations.keepActive();
    // Blanks do not count as text, though they remain in the field.
    this.hasText.set(!!this.text.value.trim());
    this.goAlong();
  }

  /** Enter sends, but not while it chooses a word of an input method. */
  private onComposerKeyDown(event: KeyboardEvent): void {
    // Some browsers report the Enter that confirms a word with isComposing already false but with
    // key code 229, hence both checks. Shift+Enter leaves here too and gets its line break from
    // the browser.
    if (event.key !== 'Enter' || event.shiftKey || event.isComposing || event.keyCode === 229) return;
    // Comes before submit, so that an Enter that cannot send adds no line break either.
    event.preventDefault();
    this.sendButton.goOn();
    this.submit();
  }

  /**
   * For text that replaces the draft: it is shown and kept. What was just read from KeptQuestion
   * goes through showDraft alone.
   */
  private setDraftValue(text: string): void {
    this.showDraft(text);
    this.goAlong();
  }

  /** A question that was being written comes back with its own conversation. */
  private restore(): void {
    // Reading also claims the question for this window, and may take over one that a closed window
    // left.
    const kept = this.kept.read();
    this.showDraft(kept?.text ?? '');
    if (kept) this.conversations.resume(kept.threadId);
  }

  private showDraft(text: string): void {
    this.text.value = text;
    this.hasText.set(!!text.trim());
    this.height().resize();
  }

  private insertComposerText(words: string): void {
    const { text } = this;
    // Replaces the selection and puts the caret behind the new words: with "500" selected in "500
    // mg", inserting "5" gives "5 mg" with the caret after the 5.
    text.setRangeText(words, text.selectionStart, text.selectionEnd, 'end');
    this.height().resize();
    // setRangeText fires no input event, so what typing would set off is called here.
    this.onInput();
    text.focus();
  }

  /** The subject is selected, so that typing takes its place. */
  private startRequest(request: string): void {
    this.answering.errorMessage.set('');
    this.setDraftValue(request);
    this.text.focus();
    // In "About «dose»" the marks stand at 6 and 11, so 7 to 11 is selected: the word without its
    // marks.
    this.text.setSelectionRange(request.indexOf('«') + 1, request.indexOf('»'));
  }

  private openPicker({ accept, many, capture }: FilePicker): void {
    const picker = this.picker().nativeElement;
    // One input serves several kinds of picking, so all three settings are written anew; a capture
    // left from an earlier call would open the camera again.
    picker.accept = accept;
    picker.multiple = !!many;
    if (capture) picker.setAttribute('capture', 'environment');
    else picker.removeAttribute('capture');
    picker.click();
  }
}
