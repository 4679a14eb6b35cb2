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
  readonly shown = signal<PathwayPopup | null>(null);
  /** Kept while the pathway is walked. */
  readonly clinicianNotes = signal('');

  constructor() {
    loadAhead(popup);
  }

  async openPopup(content: PathwayPopup, actions: PopupActions): Promise<void> {
    const isOpen = this.shown() !== null;
    this.shown.set(content);
    if (isOpen) return;
    const component = await popup();
    await this.overlays.present({ component, componentProps: { popups: this, actions }, cssClass: 't-sheet pathway-popup' });
    this.shown.set(null);
  }

  /** Ends when the way is free for another page. */
  async closePopup(): Promise<void> {
    this.overlays.restart();
    await this.overlays.settled();
  }
}
