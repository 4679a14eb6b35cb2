/*
 * Shows the search input as a pill and hands what happens in it to the SearchView it is given,
 * which holds the text and decides whether searching is possible. While searching is impossible
 * the input is disabled, and a flag remembers whether somebody wanted it. An effect that runs
 * after rendering reads that flag once the field opens and gives the focus back.
 */
import { afterRenderEffect, ChangeDetectionStrategy, Component, ElementRef, input, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { closeCircle, searchOutline } from 'ionicons/icons';
import { isFocusFree } from '../../core/ui/lost-focus';
import { referenceSearchTexts as texts } from '../texts';
import type { SearchView } from './search-view';

/** The field in which the clinical reference is searched while somebody types. */
@Component({
  selector: 'app-reference-search-field',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { dir: 'ltr', role: 'search', '(click)': 'isAwaited = !search().canSearch()' },
  template: `
    <div class="pill" [class.disabled]="!search().canSearch()" [class.focused]="search().searchInputFocused()">
      @if (icon()) {
        <ion-icon name="search-outline" aria-hidden="true" />
      }
      <input
        #field
        type="search"
        autocomplete="off"
        spellcheck="false"
        enterkeyhint="search"
        [attr.aria-label]="texts.title"
        [placeholder]="search().searchPlaceholder()"
        [disabled]="!search().canSearch()"
        [value]="search().searchQuery()"
        (input)="search().onSearchInput($any($event.target).value)"
        (focus)="search().onSearchFocus()"
        (blur)="search().onSearchBlur()"
        (keydown)="search().onSearchKeyDown($event)"
      />
      @if (search().searchQuery() && search().canSearch()) {
        <button
          type="button"
          [attr.aria-label]="texts.clear"
          (mousedown)="$event.preventDefault()"
          (focus)="search().onListFocus()"
          (blur)="search().onSearchBlur()"
          (click)="search().onClearSearchClick()"
        >
          <ion-icon name="close-circle" aria-hidden="true" />
        </button>
      }
    </div>
  `,
  styleUrl: '../../core/ui/lists/search-field.component.css',
  styles: `
    .pill {
      border-radius: var(--t-round);
      box-shadow: none;
    }
    .pill.focused,
    .pill:has(input:focus) {
      border-color: var(--t-brand);
      box-shadow: 0 0 0 4px var(--t-brand-soft);
    }
    .disabled {
      cursor: default;
    }
    /* Its taps go to the frame. */
    .disabled input {
      pointer-events: none;
    }
  `,
})
export class ReferenceSearchFieldComponent {
  /**
   * The state lives in the view that is passed in; this component keeps nothing of the search but
   * isAwaited.
   */
  readonly search = input.required<SearchView>();
  /** Where no heading beside the field has one. */
  readonly icon = input(false);
  protected readonly texts = texts;
  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');
  /** Somebody tapped the field before it opened, or was in it when it closed. */
  protected isAwaited = false;

  /**
   * The effect runs again when canSearch or the field changes, not when isAwaited does, for that
   * is a plain property. A tap on the closed field therefore only sets the flag, and the later
   * change of canSearch acts on it.
   */
  constructor() {
    addIcons({ closeCircle, searchOutline });
    afterRenderEffect(() => {
      const { nativeElement: field } = this.field();
      if (!this.search().canSearch()) {
        // The ||= keeps an earlier tap: without it, a run that finds the focus elsewhere would
        // reset the flag to false.
        this.isAwaited ||= document.activeElement === field;
      } else if (this.isAwaited) {
        // Cleared even if the focus turns out to be taken, so that a later opening does not pull
        // the focus for an old tap.
        this.isAwaited = false;
        if (isFocusFree()) field.focus();
      }
    });
  }
}
