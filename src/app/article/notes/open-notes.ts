/*
 * Shows the notes dialog for an article in a modal. The dialog's code comes by dynamic import: the
 * constructor passes the loader to `loadAhead`, and opening awaits the same loader before the
 * overlay is presented.
 */
import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { loadAhead } from '../../core/ui/load-ahead';
import { ReaderOverlays } from '../reader-overlays';
import type { ShownArticle } from '../shown-article';

const notesDialog = () => import('./notes-dialog.component').then((m) => m.NotesDialogComponent);

/** Opens the reader's notes over a page (`providers: [NotesOpener, ReaderOverlays]`). */
@Injectable()
export class NotesOpener {
  private readonly auth = inject(AuthService);
  private readonly overlays = inject(ReaderOverlays);

  constructor() {
    loadAhead(notesDialog);
  }

  async openNotesModal(article: ShownArticle, direction: 'ltr' | 'rtl' = 'ltr'): Promise<void> {
    // Without a signed-in reader the call ends silently, before any overlay appears.
    if (!this.auth.isAuthenticated) return;
    const componentProps = { article, direction };
    await this.overlays.present({ component: await notesDialog(), componentProps, cssClass: 't-sheet reader-notes' });
  }
}
