import { inject, Injectable, signal } from '@angular/core';
import { ReaderOverlays } from '../../article/reader-overlays';
import { loadAhead } from '../../core/ui/load-ahead';
import type { PathwayPopup } from './engine/related';

const popup = () => import('./pathway-popup.component').then((m) => m.PathwayPopupComponent);

/** What the open popup lets the clinician do. */
export interface PopupActions {
  followLink(link: Element): void;
  /** The plan as text, with the notes. */
  planText(): string;
}

/** The one popup of a pathway: another one takes the place of what it shows. */
@Injectable()
export class PathwayPopups {
  private readonly overlays = inject(ReaderOverlays);
  /** Stays while the popup slides away. */
  readonly shown = signal<PathwayPopup>({ title: '', html: '', kind: '' });
  /** Kept while the pathway is walked. */
  readonly clinicianNotes = signal('');

  private isOpen = false;

  constructor() {
    loadAhead(popup);
  }

  async openPopup(content: PathwayPopup, actions: PopupActions): Promise<void> {
    this.shown.set(content);
    if (this.isOpen) return;
    this.isOpen = true;
    try {
      const component = await popup();
      await this.overlays.present({ component, componentProps: { popups: this, actions }, cssClass: 't-sheet pathway-popup' });
    } finally {
      this.isOpen = false;
    }
  }

  /** Ends when the way is free for another page. */
  async closePopup(): Promise<void> {
    this.overlays.restart();
    await this.overlays.settled();
  }
}
