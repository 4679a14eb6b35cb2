import { inject, Injectable, signal } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { KeptForPerson } from '../../core/session/kept-for-person';
import type { MedicalAiAttachment } from './prepare-attachment';

/**
 * Files and voice messages of questions that did not get through. Each waits in its own conversation: in another it would
 * belong to another patient.
 */
@Injectable({ providedIn: 'root' })
export class UnsentFiles {
  private readonly kept = new KeptForPerson(inject(AuthService), () => new Map<string, readonly MedicalAiAttachment[]>());
  private readonly changes = signal(0);

  leaveIn(threadId: string, files: readonly MedicalAiAttachment[]): void {
    if (!files.length) return;
    const waiting = this.kept.get();
    this.kept.set(new Map(waiting).set(threadId, [...(waiting.get(threadId) ?? []), ...files]));
    this.changes.update((count) => count + 1);
  }

  /** Whoever reads this within an effect is called again when more are left. */
  takeFrom(threadId: string): readonly MedicalAiAttachment[] {
    this.changes();
    const files = this.kept.get().get(threadId) ?? [];
    this.kept.get().delete(threadId);
    return files;
  }
}
