import { computed, inject, Injectable, signal } from '@angular/core';
import { RuntimeConfigService } from '../../core/settings/runtime-config.service';
import { latestRequest } from '../../core/state/latest-request';
import { chatErrorText } from '../stream/chat-errors';
import { attachmentTexts } from '../texts';
import { prepareAttachment, type MedicalAiAttachment } from './prepare-attachment';

/** The files that go with the next question. Each page of the chat has its own. */
@Injectable()
export class WaitingFiles {
  private readonly config = inject(RuntimeConfigService);
  private readonly preparation = latestRequest();
  private readonly total = signal(0);

  readonly files = signal<readonly MedicalAiAttachment[]>([]);
  /** Names of those that are not ready yet. */
  readonly preparing = signal<readonly string[]>([]);
  readonly isPreparing = computed(() => this.total() > 0);
  readonly progress = computed(() => attachmentTexts.preparing(this.total() - this.preparing().length, this.total()));

  get maxPendingAttachments(): number {
    return this.config.getMedicalAiMaxAttachmentsPerMessage();
  }

  /** Makes files ready one after the other; answers with what to tell the user, or nothing. */
  async add(picked: readonly File[]): Promise<string> {
    if (!picked.length || this.isPreparing()) return '';
    const most = this.maxPendingAttachments;
    const room = most - this.files().length;
    if (room <= 0) return attachmentTexts.full(most);
    const taken = picked.slice(0, room);
    const problems: string[] = [];
    const isCurrent = this.preparation.begin();
    this.total.set(taken.length);
    this.preparing.set(taken.map(({ name }) => name || attachmentTexts.unnamed));
    for (const file of taken) {
      const ready = await prepareAttachment(file).catch((error: unknown) => void problems.push(chatErrorText(error)));
      // Another person, another conversation, or no page any more.
      if (!isCurrent()) return '';
      if (ready) this.files.update((files) => [...files, ready]);
      this.preparing.update(([, ...names]) => names);
    }
    this.total.set(0);
    if (picked.length > room) problems.push(attachmentTexts.someLeftOut(room, most));
    return problems[0] ?? '';
  }

  remove(place: number): void {
    this.files.update((files) => files.filter((_, index) => index !== place));
  }

  /** Hands the files over to a question. */
  take(): readonly MedicalAiAttachment[] {
    const files = this.files();
    this.files.set([]);
    return files;
  }

  /** They did not get through, or cannot go yet. */
  putBack(files: readonly MedicalAiAttachment[]): void {
    if (files.length) this.files.update((waiting) => [...files, ...waiting]);
  }

  stopPreparing(): void {
    this.preparation.cancel();
    this.total.set(0);
    this.preparing.set([]);
  }

  clear(): void {
    this.stopPreparing();
    this.files.set([]);
  }
}
