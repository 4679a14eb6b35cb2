import { ChangeDetectionStrategy, Component, ElementRef, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { addIcons } from 'ionicons';
import { alertCircleOutline, documentTextOutline, imageOutline, searchOutline } from 'ionicons/icons';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { referenceSearchGroups } from '../../library/search/reference-groups';
import type { SearchResult, SearchSuggestion } from '../../library/records/search-results';
import { MixedTextDirective } from '../../toolkit/html/mixed-text.directive';
import { referenceSearchTexts as texts } from '../texts';
import type { SearchView } from './search-view';

/** What a search of the clinical reference offers: its groups, and below them suggestions or results. */
@Component({
  selector: 'app-found-list',
  imports: [IonIcon, IonSpinner, MixedTextDirective, PageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: {
    class: 't-panel',
    dir: 'ltr',
    role: 'region',
    tabindex: '-1',
    '[attr.aria-label]': "search().searchDropdownMode() === 'suggestions' ? texts.suggestions : texts.results",
    // A press in the list leaves the focus, and a phone's keyboard, where they are.
    '(mousedown)': '$event.preventDefault()',
    '(focusin)': 'search().onListFocus()',
    '(focusout)': 'search().onSearchBlur()',
  },
  templateUrl: './found-list.component.html',
  styleUrl: './found-list.component.css',
})
export class FoundListComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  readonly search = input.required<SearchView>();
  /** The result that is about to open. */
  readonly opening = input<unknown>(null);
  readonly picked = output<SearchResult>();
  protected readonly texts = texts;
  protected readonly searchFilters = referenceSearchGroups;

  constructor() {
    addIcons({ alertCircleOutline, documentTextOutline, imageOutline, searchOutline });
  }

  protected takeSuggestion(suggestion: SearchSuggestion): void {
    // The row goes, and would take the focus of whoever came to it by keyboard along.
    if (this.element.contains(document.activeElement)) this.element.focus();
    this.search().onSuggestionClick(suggestion);
  }
}
