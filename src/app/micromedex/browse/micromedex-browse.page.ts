/*
 * Lists the articles of one module, by letter or by search text, and opens the one that is chosen.
 * Letters and searches both go through load, which shows the waiting state, asks, and writes the
 * list or the error unless a newer request has begun. A new book or module in the query resets
 * text and letter. Before opening, openHit checks that the list still comes from the copy of the
 * database in use.
 */
import { ChangeDetectionStrategy, Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { alertCircleOutline, chevronForwardOutline, searchOutline } from 'ionicons/icons';
import { latestRequest } from '../../core/state/latest-request';
import { readEntries, textOf } from '../../core/transport/replies';
import { ListSkeletonComponent } from '../../core/ui/lists/list-skeleton.component';
import { SearchFieldComponent } from '../../core/ui/lists/search-field.component';
import { PageStateComponent } from '../../core/ui/page-state.component';
import { SharedModule } from '../../core/ui/shared.module';
import { buildMicromedexRoute } from '../../library/drug-references/drug-routes';
import type { MicromedexHit, MicromedexHitSection, MicromedexModuleKey } from '../micromedex-records';
import { asReply, MicromedexService, type MicromedexReply, type MicromedexRequestContext } from '../micromedex.service';
import { ModuleBook, readModule } from '../module-book';
import { ModuleHeadComponent } from '../module-head.component';
import { browseTexts as texts, frameTexts, micromedexModuleTitles } from '../texts';

const micromedexBrowseLetters = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ#'];
/**
 * Milliseconds without typing before a search goes out.
 */
const pauseMs = 300;

/**
 * Searches and letters are answered in this one shape, so load can serve both; any part of the
 * result may be missing.
 */
type Found = MicromedexReply<{ result: { letter?: string; sections?: MicromedexHitSection[] } }>;

type Fields = Record<string, unknown>;

/** Without a number no article opens. */
const hitOf = (hit: Fields): MicromedexHit | null => {
  // '12' becomes 12; a missing number or 'x' becomes 0, and the hit is then answered with null.
  const articleId = Number(hit['articleId']) || 0;
  const title = textOf(hit['title']) || textOf(hit['displayTitle']);
  return articleId && title ? { ...hit, articleId, title } : null;
};

const sectionOf = ({ key, title, hits }: Fields): MicromedexHitSection | null => {
  const read = readEntries(hits, hitOf);
  // Hits that cannot be read make the whole section null, so it cannot pass for an empty one.
  return read && { key: textOf(key), title: textOf(title), hits: read };
};

/**
 * Two contexts count as the same copy when mode and folder agree.
 */
const copyOf = ({ folderName, mode }: MicromedexRequestContext) => `${mode} ${folderName}`;

/** The articles of one module, by letter or as a search finds them. */
@Component({
  selector: 'app-micromedex-browse',
  imports: [ListSkeletonComponent, ModuleHeadComponent, PageStateComponent, SearchFieldComponent, SharedModule],
  providers: [ModuleBook],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './micromedex-browse.page.html',
  styleUrls: ['../../core/ui/lists/rows.css', './micromedex-browse.page.css'],
})
export class MicromedexBrowsePage {
  private readonly micromedex = inject(MicromedexService);
  /**
   * Shared by searches and letters, so the latest of either wins.
   */
  private readonly requests = latestRequest();
  protected readonly book = inject(ModuleBook);
  private searchTimer?: ReturnType<typeof setTimeout>;
  private loadedModuleKey = '';
  /** From which copy of the database the list on show came. */
  private listedFrom = '';

  protected readonly texts = texts;
  protected readonly frame = frameTexts;
  protected readonly browseLetters = micromedexBrowseLetters;
  protected readonly module = signal<MicromedexModuleKey>('drugref');
  protected readonly title = computed(() => micromedexModuleTitles[this.module()]);
  protected readonly searchText = signal('');
  protected readonly isBrowsing = computed(() => !this.searchText().trim());
  protected readonly searching = signal(false);
  protected readonly searchError = signal('');
  protected readonly browseLetter = signal('A');
  /** The last answer; null until there is one to what is asked now. */
  protected readonly sections = signal<readonly MicromedexHitSection[] | null>(null);

  constructor() {
    addIcons({ alertCircleOutline, chevronForwardOutline, searchOutline });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.searchTimer));
    this.book.query.subscribe((query) => {
      // The module is settled first, as the key below is built from it.
      this.module.update((before) => readModule(query, before));
      const { bookId, folderName } = this.book.fields();
      const key = [bookId, folderName, this.module()].join(':');
      // The same book and module again keep the text, letter and list that are on show.
      if (key === this.loadedModuleKey) return;
      this.loadedModuleKey = key;
      // A search still waiting would run after the reset and ask for the letter a second time.
      clearTimeout(this.searchTimer);
      this.searchText.set('');
      this.browseLetter.set('A');
      void this.loadBrowseLetter('A');
    });
  }

  protected onSearchInput(text: string): void {
    this.searchText.set(text);
    clearTimeout(this.searchTimer);
    // What is on show, or on its way, answers to the text before.
    this.requests.cancel();
    // Waiting shows already during the pause, so the old list cannot be taken for the answer to
    // the new text.
    this.showWaiting();
    // The text is read when the timer fires. Three keys 100 ms apart start one search, 300 ms
    // after the last.
    this.searchTimer = setTimeout(() => void this.runSearch(), pauseMs);
  }

  protected onSearchSubmit(): void {
    // Otherwise the waiting timer would send the same search again.
    clearTimeout(this.searchTimer);
    void this.runSearch();
  }

  protected selectBrowseLetter(letter: string): void {
    // Letters do nothing while there is text to search for.
    if (!this.isBrowsing()) return;
    // Text that was just emptied leaves a timer behind, which would load the letter once more.
    clearTimeout(this.searchTimer);
    this.browseLetter.set(letter);
    void this.loadBrowseLetter(letter);
  }

  protected async runSearch(): Promise<void> {
    const text = this.searchText().trim();
    // With the text emptied, the list goes back to the letter chosen last.
    if (!text) return this.loadBrowseLetter(this.browseLetter());
    await this.load(texts.searchFailed, (context) => this.micromedex.searchContent(text, this.module(), context));
  }

  private async loadBrowseLetter(letter: string): Promise<void> {
    const ask = (context: MicromedexRequestContext) => this.micromedex.browseContent(this.module(), letter, context);
    const reply = await this.load(texts.listFailed, ask);
    // The server may answer with another letter than the one asked for: 'R' for 'Q' marks R. After
    // a failure or a newer request the mark stays.
    if (reply) this.browseLetter.set(reply.result?.letter || letter);
  }

  /** Answers nothing where a newer question took its place, or where it failed. */
  private async load(fallback: string, ask: (context: MicromedexRequestContext) => Promise<Found>): Promise<Found | null> {
    const isCurrent = this.requests.begin();
    this.showWaiting();
    // Read once, so the request and the note of where the list came from speak of the same copy.
    const context = this.book.context();
    this.listedFrom = copyOf(context);
    const reply = await asReply(ask(context));
    // The newer request has set the waiting state for itself, so nothing is touched here.
    if (!isCurrent()) return null;
    this.searching.set(false);
    // Without a list that can be read, nobody can say that there is no such drug.
    const sections = reply.success ? readEntries(reply.result?.sections, sectionOf) : null;
    // An empty list is no error, only one that is missing or unreadable; the server's own words go
    // before the fallback.
    if (!sections) this.searchError.set(reply.error || fallback);
    this.sections.set(sections);
    // Gives the reply for an empty list as well, since an empty array counts as true.
    return sections && reply;
  }

  private showWaiting(): void {
    this.searching.set(true);
    this.searchError.set('');
    this.sections.set(null);
  }

  protected async openHit({ module, articleId, title: pageTitle }: MicromedexHit): Promise<void> {
    // Compares the copy in use now with the one noted when the list was asked for.
    if (copyOf(this.book.context()) !== this.listedFrom) {
      // An update came, or the connection went: the number of the article can mean another drug there.
      await this.runSearch();
      const hits = this.sections()?.flatMap((section) => section.hits);
      // Number and title must both be in the fresh list. If 42 was Aspirin and is now Atenolol,
      // nothing opens and the new list stays on show; the same holds if the search failed or was
      // overtaken.
      if (!hits?.some((hit) => hit.articleId === articleId && hit.title === pageTitle)) return;
    }
    // Read anew, since the copy may have changed during the search above.
    const { folderName } = this.book.context();
    // A hit's own module goes before the one on show.
    this.book.open('content', { folderName, module: module || this.module(), articleId, pageTitle });
  }

  protected onBack(): void {
    this.book.back(buildMicromedexRoute);
  }
}
