import { inject, Injectable } from '@angular/core';
import { commonTexts } from '../../core/texts';
import { DialogsService } from '../../core/ui/dialogs.service';
import { attachMenuTexts as texts, composerTexts } from '../texts';

export interface FilePicker {
  accept: string;
  many?: boolean;
  /** Opens the camera instead. */
  capture?: boolean;
}

interface AttachActions {
  pick(picker: FilePicker): void;
  /** Begins a question that asks for a file. */
  write(request: string): void;
  record(): void;
}

/** Phones open a picker only when the sheet before it is gone. */
const sheetGoneMs = 250;

/** What can go along with a question. */
@Injectable()
export class AttachMenu {
  private readonly dialogs = inject(DialogsService);

  async open({ pick, write, record }: AttachActions): Promise<void> {
    const pickSoon = (picker: FilePicker) => () => void setTimeout(() => pick(picker), sheetGoneMs);
    let request = '';
    const sheet = await this.dialogs.actionSheet({
      header: texts.header,
      buttons: [
        { text: texts.camera, handler: pickSoon({ accept: 'image/*', capture: true }) },
        { text: texts.image, handler: pickSoon({ accept: 'image/*', many: true }) },
        { text: texts.file, handler: pickSoon({ accept: '', many: true }) },
        { text: texts.pdf, handler: () => pick({ accept: 'application/pdf', many: true }) },
        { text: texts.audio, handler: () => pick({ accept: 'audio/*', many: true }) },
        { text: texts.makePdf, handler: () => void (request = composerTexts.pdfRequest) },
        { text: texts.makeAudio, handler: () => void (request = composerTexts.audioRequest) },
        { text: texts.record, handler: record },
        { text: commonTexts.cancel, role: 'cancel' },
      ],
    });
    // The sheet gives the focus back to its button first.
    await sheet.onDidDismiss();
    if (request) write(request);
  }
}
