/*
 * Searches the text of the article element that the page hands in and steps through the matches.
 * An effect starts a search when the element or the query changes; the resulting marks land in one
 * signal, from which the count and the label follow. Marking runs in pieces and can be overtaken,
 * so each search takes a token from `latestRequest` and publishes its marks only while that token
 * is current.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  input,
  model,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { addIcons } from 'ionicons';
import { chevronDownOutline, chevronUpOutline } from 'ionicons/icons';
import { latestRequest } from '../../core/state/latest-request';
import { inPieces } from '../../core/ui/in-pieces';
import { TypedTextDirective } from '../../core/ui/lists/typed-text.directive';
import { SearchBar } from '../../core/ui/search-bar';
import type { ContentScroller } from '../../toolkit/reading/content-scroller';
import { activateSearchMark, clearMarksInPieces, markMatchesInPieces } from '../../toolkit/search/in-article-search';
import { resolveTextDirection } from '../../toolkit/search/text-direction';

/** Finds words in the article of a page: all matches are marked, one at a time is in view. */
@Component({
  selector: 'app-find-bar',
  imports: [IonIcon, SearchBar, TypedTextDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './find-bar.component.html',
  styleUrl: './find-bar.component.css',
})
export class FindBarComponent {
  readonly body = input.required<HTMLElement | null>();
  readonly scroller = input.required<ContentScroller | null>();
  readonly searchQuery = model('');
  /** Of the article's language, until a typed letter tells. */
  readonly direction = input<'ltr' | 'rtl'>('ltr');
  readonly placeholder = input('Search in article...');
  readonly noMatches = input('No matches');
  /** Between the current match and their number. */
  readonly slash = input(' / ');

  private readonly field = viewChild.required(IonSearchbar);
  private readonly searches = latestRequest();
  private readonly searchMarks = signal<HTMLElement[]>([]);
  protected readonly searchMatchCount = computed(() => this.searchMarks().length);
  protected readonly searchCurrentIndex = signal(0);
  protected readonly searchInputDir = computed(() => resolveTextDirection(this.searchQuery(), this.direction()));
  /**
   * The index counts from 0 and the label from 1: index 0 of 12 marks reads "1 / 12".
   */
  protected readonly searchMatchLabel = computed(() =>
    this.searchMatchCount() ? this.searchCurrentIndex() + 1 + this.slash() + this.searchMatchCount() : this.noMatches(),
  );

  constructor() {
    addIcons({ chevronDownOutline, chevronUpOutline });
    afterNextRender(() => void this.waitForWords());
    // Depends on the body alone, so the clean-up runs when the element is replaced or the bar is
    // destroyed, not with each letter. It holds the old element, whose marks have to go.
    effect((cleanUp) => {
      const body = this.body();
      cleanUp(() => {
        this.searches.cancel();
        if (body) void inPieces(clearMarksInPieces(body));
      });
    });
    effect(() => {
      const body = this.body();
      if (!body) return;
      const query = this.searchQuery();
      // Untracked, so that signals read while the search starts do not become reasons to run this
      // effect again.
      untracked(() => void this.runInPageSearch(body, query));
    });
  }

  /** Call it when the page shows other text than before. */
  searchAgain(): void {
    // New text inside the same element does not change the `body` signal, so the effect would not
    // notice it.
    const body = this.body();
    if (body) void this.runInPageSearch(body, this.searchQuery());
  }

  /** Who opens the bar wants to type; who comes with a word wants to read. */
  private async waitForWords(): Promise<void> {
    if (this.searchQuery()) return;
    const input = await this.field().getInputElement();
    input.focus();
  }

  protected goToNextSearchMatch(): void {
    this.focusSearchMatch(this.searchCurrentIndex() + 1);
  }

  protected goToPreviousSearchMatch(): void {
    this.focusSearchMatch(this.searchCurrentIndex() - 1);
  }

  private async runInPageSearch(body: HTMLElement, query: string): Promise<void> {
    const isCurrent = this.searches.begin();
    const marks = await inPieces(markMatchesInPieces(body, query), isCurrent);
    // An overtaken search leaves the marks and the index to its successor.
    if (!marks || !isCurrent()) return;
    this.searchMarks.set(marks);
    // Must follow the new marks, since it reads them from the signal.
    this.focusSearchMatch(0);
  }

  private focusSearchMatch(index: number): void {
    const marks = this.searchMarks();
    if (!marks.length) return;
    // Adding the length keeps a step back from the first match in range: with 5 marks, -1 becomes
    // 4, and 5 becomes 0.
    const wrapped = (index + marks.length) % marks.length;
    // Marks of an earlier word, while the next one is looked for.
    if (!marks[wrapped].isConnected) return;
    this.searchCurrentIndex.set(wrapped);
    void activateSearchMark(marks[wrapped], this.scroller(), this.body());
  }
}
