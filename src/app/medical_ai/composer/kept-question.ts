import { inject, Injectable } from '@angular/core';
import { medicalAiDraftPrefix } from '../../core/settings/storage-keys';
import { readText, removeText, tryWriteText } from '../../core/storage/local-store';
import { MedicalAiChatService } from '../medical-ai-chat.service';

/** The question that is being written: it waits for its writer when the page is loaded anew or a phone put the app away. */
@Injectable({ providedIn: 'root' })
export class KeptQuestion {
  private readonly chat = inject(MedicalAiChatService);

  get key(): string {
    return medicalAiDraftPrefix + this.chat.getOwnerKey();
  }

  read(): string {
    return readText(this.key) ?? '';
  }

  write(text: string): void {
    if (text.trim()) tryWriteText(this.key, text);
    else removeText(this.key);
  }
}
