/*
 * Presents the notes dialog for one article through the page's overlays. When nobody is signed in,
 * the call ends without a dialog or a message.
 */
import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../../core/session/auth.service';
import { ReaderOverlays } from '../reader-overlays';
import type { ShownArticle } from '../shown-article';

/** Opens the reader's notes over a page (`providers: [NotesOpener, ReaderOverlays]`). */
@Injectable()
export class NotesOpener {
  private readonly auth = inject(AuthService);
  private readonly overlays = inject(ReaderOverlays);

  async openNotesModal(article: ShownArticle): Promise<void> {
    if (!this.auth.isAuthenticated) return;
    // Loaded on demand; if loading fails, the promise rejects before anything is presented.
    const { NotesDialogComponent } = await import('./notes-dialog.component');
    await this.overlays.present({ component: NotesDialogComponent, componentProps: { article }, cssClass: 't-sheet reader-notes' });
  }
}
