/*
 * Derives the media blocks of one message and passes what the reader does with them to two
 * injected services. The blocks are computed from the message input, so a new message value renews
 * them without any copy in local state. Lightbox shows a preview and MediaDownloads saves a file,
 * and the running state of the latter comes back to set the button text of the block concerned.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { codeSlashOutline, documentTextOutline, downloadOutline, easelOutline } from 'ionicons/icons';
import { answerTexts, downloadTexts } from '../texts';
import type { MedicalAiMessage } from '../threads/thread-records';
import { Lightbox } from './lightbox';
import { messageMediaBlocks, type MedicalAiMediaBlock } from './media-blocks';
import { MediaDownloads } from './media-downloads';

/**
 * A kind without an entry gives undefined, so whoever reads this must allow for a card with no
 * icon.
 */
const cardIcons: Partial<Record<MedicalAiMediaBlock['kind'], string>> = {
  pdf: 'document-text-outline',
  html: 'code-slash-outline',
  pptx: 'easel-outline',
};

/** The files that were made for an answer, each to be looked at and saved. */
@Component({
  selector: 'app-message-media',
  imports: [IonIcon, IonSpinner],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './message-media.component.html',
  styleUrl: './message-media.component.css',
})
export class MessageMediaComponent {
  private readonly lightbox = inject(Lightbox);
  private readonly downloads = inject(MediaDownloads);

  readonly message = input.required<MedicalAiMessage>();

  protected readonly blocks = computed(() => messageMediaBlocks(this.message()));
  protected readonly texts = { ...answerTexts, ...downloadTexts };
  protected readonly cardIcons = cardIcons;

  constructor() {
    addIcons({ codeSlashOutline, documentTextOutline, downloadOutline, easelOutline });
  }

  /**
   * Running downloads are looked up by kind and hold a message id: while the pdf of message "a" is
   * being saved, the pdf block of message "b" does not count as saving.
   */
  protected isSaving({ kind }: MedicalAiMediaBlock): boolean {
    return this.downloads.running()[kind] === this.message().id;
  }

  protected buttonText(block: MedicalAiMediaBlock): string {
    if (!this.isSaving(block)) return block.download;
    return block.kind === 'pptx' ? answerTexts.making : downloadTexts.running;
  }

  protected enlarge({ previewUrl, title }: MedicalAiMediaBlock): void {
    this.lightbox.open(previewUrl, title);
  }

  protected save({ kind }: MedicalAiMediaBlock): void {
    void this.downloads.save(kind, this.message());
  }
}
