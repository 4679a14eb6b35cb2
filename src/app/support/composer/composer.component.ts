/*
 * Connects the field, the buttons, the recorder and the file picker with the draft of the open
 * thread. Input changes the draft, `sendMessage` gives it to the outbox as a correction or a new
 * message, and `arrived$` brings changes of the draft back into the field. Replies and corrections
 * begin from outside through `startReply` and `startEdit`. The open thread can change during a
 * wait, so the asynchronous methods take hold of their draft first and go on with that one.
 */
import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import {
  arrowUndoOutline,
  checkmarkOutline,
  closeOutline,
  createOutline,
  happyOutline,
  imageOutline,
  micOutline,
  send,
  stop,
} from 'ionicons/icons';
import { AuthService } from '../../core/session/auth.service';
import { changingButton } from '../../core/ui/changing-button';
import { GrowingFieldDirective } from '../../core/ui/growing-field.directive';
import { isFocusLost } from '../../core/ui/lost-focus';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { VoiceRecorder } from '../../toolkit/voice/voice-recorder';
import { Notices } from '../chat/notices';
import { SupportIdentity } from '../chat/support-identity';
import { detectTextDirection, messagePreviewText } from '../client/chat-text';
import { composerTexts, threadTexts } from '../texts';
import type { ChatMessage } from '../thread/chat-message';
import { Conversation } from '../thread/conversation';
import { Drafts } from './drafts';
import { EmojiPanelComponent } from './emoji-panel.component';
import { FrequentEmojis } from './frequent-emojis';
import { Outbox } from './outbox';
import { isImageFile } from './upload-file';

const COMPOSER_MAX_HEIGHT_PX = 168;

/**
 * 3 gives "0:03" and 75 gives "1:15". Minutes are not turned into hours, so 3600 gives "60:00".
 */
export const formatRecSeconds = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;

/** Where a message to the open thread is written, spoken or given its picture, and where an own one is corrected. */
@Component({
  selector: 'app-support-composer',
  imports: [EmojiPanelComponent, GrowingFieldDirective, IonIcon, IonSpinner, MixedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr' },
  templateUrl: './composer.component.html',
  styleUrl: './composer.component.css',
})
export class ComposerComponent {
  private readonly auth = inject(AuthService);
  private readonly conversation = inject(Conversation);
  private readonly emojis = inject(FrequentEmojis);
  private readonly identity = inject(SupportIdentity);
  private readonly notices = inject(Notices);
  private readonly outbox = inject(Outbox);
  private readonly field = viewChild.required<ElementRef<HTMLTextAreaElement>>('field');
  private readonly height = viewChild.required(GrowingFieldDirective);
  private readonly picker = viewChild.required<ElementRef<HTMLInputElement>>('picker');

  protected readonly voice = inject(VoiceRecorder);
  /**
   * The signal itself and not its value: each `draft()` reads the draft that is current at that
   * moment.
   */
  protected readonly draft = inject(Drafts).current;
  protected readonly texts = composerTexts;
  protected readonly tallestPx = COMPOSER_MAX_HEIGHT_PX;
  protected readonly recorded = computed(() => formatRecSeconds(this.voice.seconds()));
  protected readonly emojiOpen = signal(false);
  protected readonly composerDir = computed(() => detectTextDirection(this.draft().shownText()));
  /** A thread that was not read yet takes nothing: what is in it tells later whether a message arrived. */
  private readonly isReady = computed(() => this.conversation.state() === 'ready');
  private readonly isBusy = computed(() => this.draft().sending() || this.voice.isFinishing());
  protected readonly composerSendDisabled = computed(() => this.isBusy() || !this.isReady() || !this.draft().canSend());
  protected readonly composerMicDisabled = computed(() => this.isBusy() || !this.isReady() || this.voice.isStarting());
  /**
   * A running recording blocks the picture but not the microphone, because `toggleRecording` is
   * also what ends it.
   */
  protected readonly composerImageDisabled = computed(() => this.composerMicDisabled() || this.voice.isRecording());
  /**
   * The text changes whenever the button may stand for another deed: an idle composer gives "false
   * false false", a correction "false true false". `press` does nothing unless `isMeant` accepts
   * the deed.
   */
  private readonly button = changingButton(
    computed(() => `${this.isBusy()} ${!!this.draft().edit()} ${this.voice.isRecording()}`),
  );
  /** What stands above the field: the message that is answered or written anew. */
  protected readonly subject = computed(() => {
    // A correction goes before a reply. The reply target stays in the draft underneath and shows
    // again when the correction ends.
    const edit = this.draft().edit();
    const message = edit?.message ?? this.draft().replyTarget();
    if (!message) return null;
    const title = edit ? composerTexts.editing : composerTexts.replyTo(this.replyAuthorLabel(message));
    return { message, title, snippet: messagePreviewText(message), isEdit: !!edit };
  });

  constructor() {
    addIcons({
      arrowUndoOutline,
      checkmarkOutline,
      closeOutline,
      createOutline,
      happyOutline,
      imageOutline,
      micOutline,
      send,
      stop,
    });
    // Only new messages should run this. Without `untracked`, whatever `settle` reads from the
    // draft would run it again, at worst with each key.
    effect(() => {
      const messages = this.conversation.messages();
      untracked(() => this.outbox.settle(this.draft(), messages));
    });
    effect((onCleanup) => {
      const draft = this.draft();
      // At once: a key that is pressed before the page is drawn anew would bring back what has gone out.
      const arrivals = draft.arrived$.subscribe(() => (this.field().nativeElement.value = draft.shownText()));
      // When another draft becomes current, the old subscription must go; otherwise a message
      // going out in the former thread would overwrite the field of the new one.
      onCleanup(() => arrivals.unsubscribe());
    });
    afterRenderEffect(() => {
      // Read only to make the effect depend on the text. The height is measured after drawing,
      // when the field holds it.
      this.draft().shownText();
      this.height().resize();
    });
  }

  startReply(message: ChatMessage): void {
    const draft = this.draft();
    // An open correction would hide the reply, since `subject` prefers it.
    draft.edit.set(null);
    draft.replyTarget.set(message);
    this.focusField();
  }

  /** The draft, its picture and its answer wait until the correction has ended. */
  startEdit(message: ChatMessage): void {
    // A recording that is being finished is already on its way to be sent by `toggleRecording`, so
    // it is left alone; one that still runs is thrown away.
    if (!this.voice.isFinishing()) this.voice.discard();
    this.emojiOpen.set(false);
    // The correction has a text of its own, which leaves the unsent words of the draft untouched.
    this.draft().edit.set({ message, text: message.text });
    this.conversation.scrollToQuoted(message.id);
    this.focusField();
  }

  /** The button that was pressed has given way to another, or the person to their thread. */
  takeFocusBack(): void {
    // Waits until the current event is over, so that the page can change first. Focus that has
    // gone to another element is not taken away.
    setTimeout(() => isFocusLost() && this.field().nativeElement.focus());
  }

  protected endSubject(): void {
    const draft = this.draft();
    // One step at a time: with a correction above a reply, the first call ends the correction and
    // the second drops the reply.
    if (draft.edit()) draft.edit.set(null);
    else draft.replyTarget.set(null);
  }

  protected scrollToSubject(): void {
    this.conversation.scrollToQuoted(this.subject()!.message.id);
  }

  protected write(text: string): void {
    this.button.goOn();
    this.draft().write(text);
  }

  protected async press(deed: 'send' | 'confirm' | 'record' | 'stop'): Promise<void> {
    if (!this.button.isMeant(deed)) return;
    await (deed === 'send' || deed === 'confirm' ? this.sendMessage() : this.toggleRecording());
  }

  private async sendMessage(): Promise<void> {
    const draft = this.draft();
    if (draft.edit()) await this.outbox.confirmComposerEdit(draft);
    else await this.outbox.sendMessage(draft, this.conversation.messages());
    // Looks at the draft that was sent, even if another thread is open by now. The panel stays
    // while words are left, such as those typed during the sending.
    if (!draft.shownText()) this.emojiOpen.set(false);
    this.takeFocusBack();
  }

  protected insertEmoji(emoji: string): void {
    // The emoji goes to the end of the text, wherever the cursor stands; `focusField` then puts
    // the cursor there.
    this.write(this.draft().shownText() + emoji);
    this.emojis.use(emoji);
    this.focusField();
  }

  protected openImagePicker(): void {
    this.picker().nativeElement.click();
  }

  /** A picture goes out at once, with the words that stand in the field. */
  protected onPickImage({ target }: Event): void {
    const picker = target as HTMLInputElement;
    // Taken before the value is cleared, since that empties the list. With nothing picked, `file`
    // is undefined and the method ends below.
    const [file] = picker.files ?? [];
    // So that the same file can be picked again.
    picker.value = '';
    if (!file) return;
    if (!isImageFile(file)) return this.notices.failed(composerTexts.onlyImages);
    this.emojiOpen.set(false);
    this.draft().attach('image', file);
    void this.sendMessage();
  }

  /** The second tap ends the recording and sends it, to the thread in which it was spoken. */
  private async toggleRecording(): Promise<void> {
    // Fixed before the first wait, so the recording goes to this draft even if another thread is
    // opened meanwhile.
    const draft = this.draft();
    if (!this.voice.isRecording()) {
      this.emojiOpen.set(false);
      const failure = await this.voice.start();
      if (failure) this.notices.failed(composerTexts.voice[failure]);
      return;
    }
    // Also taken before `finish`: the outbox needs the messages of this thread as they were when
    // the recording ended, and later the conversation may hold another thread or newer messages.
    const known = this.conversation.messages();
    const isSameUser = this.auth.whileSameUser();
    draft.isVoiceComing = true;
    try {
      const file = await this.voice.finish(
        ({ blob, mimeType, extension }) => new File([blob], `voice.${extension}`, { type: mimeType }),
      );
      // No file means there is nothing to send. A recording that outlasts its user is dropped, so
      // it does not go out under the next one's session.
      if (!file || !isSameUser()) return;
      draft.attach('voice', file);
      await this.outbox.sendMessage(draft, known);
    } catch {
      this.notices.failed(composerTexts.voice.unsupported);
    } finally {
      // Runs on each way out, the early return and a failure included, so the draft does not go on
      // waiting for a recording.
      draft.isVoiceComing = false;
      this.takeFocusBack();
    }
  }

  /**
   * The label depends on who is looking: a message with the role "admin" is "you" for staff and
   * the support staff for a user.
   */
  private replyAuthorLabel({ senderRole }: ChatMessage): string {
    if (this.identity.isAdmin()) return senderRole === 'admin' ? composerTexts.you : threadTexts.user;
    return senderRole === 'admin' ? threadTexts.staff : composerTexts.you;
  }

  /** After the tap that asks for it: the menu gives the focus back first. */
  private focusField(): void {
    setTimeout(() => {
      const field = this.field().nativeElement;
      field.focus();
      field.setSelectionRange(field.value.length, field.value.length);
    });
  }
}
