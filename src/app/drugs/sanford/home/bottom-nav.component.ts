/*
 * Draws a row of tab buttons and reports which one was pressed; it navigates nowhere itself. The
 * parent passes in the active tab and a disabled flag, a press runs from the template through
 * `select` to the `tabSelect` output, and the parent decides what to open.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { bookmarkOutline, bookOutline, calculatorOutline, gridOutline, personOutline } from 'ionicons/icons';
import { tabTexts as texts } from '../texts';

/**
 * `as const` keeps the ids as literals, and SanfordTab is derived from them. A new entry therefore
 * widens that type and needs a text under the same id, because the template looks up
 * `texts[tab.id]`.
 */
const tabs = [
  { id: 'guide', icon: 'book-outline' },
  { id: 'bookmarks', icon: 'bookmark-outline' },
  { id: 'calculator', icon: 'calculator-outline' },
  { id: 'addons', icon: 'grid-outline' },
  { id: 'account', icon: 'person-outline' },
] as const;

export type SanfordTab = (typeof tabs)[number]['id'];

/** The ways to the guide's other parts, at the lower edge. */
@Component({
  selector: 'app-sanford-bottom-nav',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <nav dir="ltr" lang="en" [attr.aria-label]="texts.label">
      @for (tab of tabs; track tab.id) {
        <button
          type="button"
          [attr.aria-current]="tab.id === active() ? 'page' : null"
          [disabled]="disabled()"
          (click)="select(tab.id)"
        >
          <ion-icon aria-hidden="true" [name]="tab.icon" /><span>{{ texts[tab.id] }}</span>
        </button>
      }
    </nav>
  `,
  styleUrl: './bottom-nav.component.css',
})
export class SanfordBottomNavComponent {
  readonly active = input<SanfordTab>('guide');
  readonly disabled = input(false);
  readonly tabSelect = output<SanfordTab>();
  protected readonly tabs = tabs;
  protected readonly texts = texts;

  constructor() {
    addIcons({ bookmarkOutline, bookOutline, calculatorOutline, gridOutline, personOutline });
  }

  /**
   * With 'guide' active, a press on 'guide' emits nothing.
   */
  protected select(id: SanfordTab): void {
    if (!this.disabled() && id !== this.active()) this.tabSelect.emit(id);
  }
}
