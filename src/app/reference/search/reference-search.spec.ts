/*
 * Drives ReferenceSearchController through its public methods against a fake UpToDateService, and
 * in one case together with the rendered field. The fake records each request beside a Subject, so
 * a test decides when an answer arrives and in which order, and can leave it out altogether.
 * Timers are faked: typing takes effect once the clock is moved on. The setup builds a new
 * controller for each case and focuses it, while the two signals for the book and for canSearch
 * are shared and set back.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { Subject } from 'rxjs';
import { Opening } from '../../article/ways/opening';
import { DialogsService } from '../../core/ui/dialogs.service';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import type { MedicalBook } from '../../library/records/medical-book';
import type { SearchResult, SearchSuggestion } from '../../library/records/search-results';
import type { UpToDateSearchQuery } from '../../library/search/reference-search';
import { ReferenceSearchController } from './reference-search-controller';
import { ReferenceSearchFieldComponent } from './reference-search-field.component';

/**
 * Ids count from 1 in the order given: words('heart', 'heart failure') yields the ids '1' and '2',
 * which the expectations on lastSuggestId rely on.
 */
const words = (...all: string[]): SearchSuggestion[] => all.map((word, place) => ({ id: `${place + 1}`, word }));
const hit = (id: string) => ({ id, title: `Article ${id}` }) as SearchResult;

describe('ReferenceSearchController', () => {
  // Requests stand here in the order they were sent, so an index such as suggested[1] also asserts
  // that a second request went out.
  let suggested: { query: string; reply: Subject<SearchSuggestion[]> }[];
  let searched: { search: UpToDateSearchQuery; reply: Subject<SearchResult[]> }[];
  let toasts: string[];
  let search: ReferenceSearchController;
  const canSearch = signal(true);
  const book = signal<MedicalBook | null>(null);

  beforeEach(() => {
    // Comes before the controller is built, so that its waiting runs on the clock the tests move.
    vi.useFakeTimers();
    [suggested, searched, toasts] = [[], [], []];
    canSearch.set(true);
    book.set({ id: 'u' });
    const uptodate = {
      mode: 'online',
      offlineState: 'none',
      // A getter rather than a copied value, so that a computed or an effect that reads it follows
      // the signal when a test changes it.
      get canSearch() {
        return canSearch();
      },
      // The comma expression first records the request, then returns the reply just recorded.
      loadSuggestions: (query: string) => (suggested.push({ query, reply: new Subject() }), suggested.at(-1)!.reply),
      searchArticles: (_: MedicalBook, query: UpToDateSearchQuery) => (
        searched.push({ search: query, reply: new Subject() }),
        searched.at(-1)!.reply
      ),
    };
    TestBed.configureTestingModule({
      providers: [
        Opening,
        provideRouter([]),
        { provide: UpToDateService, useValue: uptodate },
        { provide: DialogsService, useValue: { toast: (text: string) => toasts.push(text) } },
      ],
    });
    // The controller is made with new, not by the injector, so it needs an injection context
    // around it to reach the services provided above.
    search = TestBed.runInInjectionContext(() => new ReferenceSearchController(book));
    search.onSearchFocus();
  });
  afterEach(() => vi.useRealTimers());

  // Long enough for the wait after typing and for the one after a blur. Tests that need to stay
  // within a wait move the clock by 100 instead.
  const pause = () => vi.advanceTimersByTimeAsync(250);
  const type = async (text: string) => {
    search.onSearchInput(text);
    await pause();
  };
  // Moving the clock by nothing still lets pending promise callbacks run, so the controller has
  // dealt with the answer before the test looks.
  const answer = async <T>(reply: Subject<T>, value: T) => {
    reply.next(value);
    reply.complete();
    await vi.advanceTimersByTimeAsync(0);
  };
  const fail = async (reply: { error(failure: Error): void }) => {
    reply.error(new Error('cut'));
    await vi.advanceTimersByTimeAsync(0);
  };
  const press = (key: string) => search.onSearchKeyDown(new KeyboardEvent('keydown', { key, cancelable: true }));
  const sent = () =>
    searched.map(({ search: { searchText, lastSuggestId, searchGroup } }) => [searchText, lastSuggestId, searchGroup]);

  // The text 'hy' is replaced after 100 ms and is not asked for. While 'hyp' is unanswered, 'hype'
  // and 'hyper' wait; its answer is dropped as outdated, and only the newest text follows. Four
  // inputs thus make two requests.
  it('asks once for each pause, one request at a time, and once more for what was typed meanwhile', async () => {
    search.onSearchInput('hy');
    await vi.advanceTimersByTimeAsync(100);
    await type('hyp');
    await type('hype');
    await type('hyper');
    expect(suggested.map(({ query }) => query)).toEqual(['hyp']);
    await answer(suggested[0].reply, words('hypertension'));
    expect(search.searchSuggestions()).toEqual([]);
    expect(suggested.map(({ query }) => query)).toEqual(['hyp', 'hyper']);
    await answer(suggested[1].reply, words('hyperkalaemia'));
    expect(search.searchSuggestions()).toEqual(words('hyperkalaemia'));
    expect(search.searchLoading()).toBe(false);
  });

  // Both cases get 'heart' as 1 and 'heart failure' as 2. 'HEART failure' matches the second
  // without regard to case; 'heart f' matches neither and takes the first. The request carries the
  // typed text, while the field then shows the suggested word.
  it.each([
    ['the word itself, whatever its letter case', 'HEART failure', ['HEART failure', '2', 'all'], 'heart failure'],
    ['else the first, with the text as typed', 'heart f', ['heart f', '1', 'all'], 'heart'],
  ])('takes on Enter %s', async (_, text, expected, shown) => {
    await type(text);
    await answer(suggested[0].reply, words('heart', 'heart failure'));
    press('a');
    expect(searched).toEqual([]);
    press('Enter');
    expect([sent(), search.searchQuery()]).toEqual([[expected], shown]);
  });

  // The old list stays visible while new letters await their pause, but it belongs to 'hyp'. Enter
  // must then send the text with no suggestion id, or the field would change to 'hypothyroidism'.
  it('never takes a suggestion on Enter that answers earlier letters', async () => {
    await type('hyp');
    await answer(suggested[0].reply, words('hypothyroidism'));
    search.onSearchInput('hyperkalaemia');
    expect(search.searchSuggestions()).toEqual(words('hypothyroidism'));
    press('Enter');
    expect([sent(), search.searchQuery()]).toEqual([[['hyperkalaemia', null, 'all']], 'hyperkalaemia']);
  });

  // The suggestions for 'sepsis' are never answered here, yet 'sep' is asked for as the second
  // request: Enter has freed the place of the first.
  it('lets no late article answer touch what was typed since', async () => {
    await type('sepsis');
    press('Enter');
    search.onSearchInput('sep');
    // Checked before the pause: the keystroke itself ends the waiting for articles, not the next
    // request.
    expect(search.loadingArticles()).toBe(false);
    await pause();
    await answer(suggested[1].reply, words('sepsis'));
    await answer(searched[0].reply, [hit('7')]);
    expect([search.searchSuggestions(), search.searchArticles(), search.searchDropdownMode()]).toEqual([
      words('sepsis'),
      [],
      'suggestions',
    ]);
    // The suggestion request that was running when the field was cleared must not lock the next one out.
    await type('sho');
    search.onClearSearchClick();
    await answer(suggested[2].reply, []);
    await type('shock');
    expect(suggested.at(-1)!.query).toBe('shock');
  });

  // Choosing the same group twice sends one request. The answer for 'all' comes after 'graphic'
  // was asked for and is dropped. Typing 'chest x' in that group goes straight to the articles,
  // without a suggestion request and without the old id; blank text sets the group back to 'all'.
  it('keeps the chosen suggestion for another group, and forgets both with the text', async () => {
    await type('chest');
    await answer(suggested[0].reply, words('chest pain'));
    search.onSuggestionClick(words('chest pain')[0]);
    search.onSearchGroupChange('graphic');
    search.onSearchGroupChange('graphic');
    expect(sent()).toEqual([
      ['chest pain', '1', 'all'],
      ['chest pain', '1', 'graphic'],
    ]);
    await answer(searched[0].reply, [hit('1')]);
    expect(search.searchArticles()).toEqual([]);
    await type('chest x');
    expect([suggested.length, sent().at(-1)]).toEqual([1, ['chest x', null, 'graphic']]);
    search.onSearchInput(' ');
    expect(search.searchGroup()).toBe('all');
  });

  // Loading is reported from the first letter, before anything is sent, so that an empty list is
  // not taken for a result. No suggestions leads on to an article search by itself, and an empty
  // answer to that one is no failure.
  it('looks for articles where no word is suggested, and claims nothing before it has looked', async () => {
    search.onSearchInput('zz');
    expect([search.showSuggestionsPanel(), search.searchLoading()]).toEqual([true, true]);
    await pause();
    await answer(suggested[0].reply, []);
    expect(sent()).toEqual([['zz', null, 'all']]);
    expect([search.showArticlesPanel(), search.searchLoading()]).toEqual([true, true]);
    await answer(searched[0].reply, []);
    expect([search.searchLoading(), search.searchFailure()]).toEqual([false, '']);
  });

  // Each failure gives one toast and a lasting text. The retry sends its request without a typing
  // pause, and its success removes the text.
  it('says that a search failed, and tries again', async () => {
    await type('sep');
    await fail(suggested[0].reply);
    expect([toasts.length, !!search.searchFailure(), search.searchLoading()]).toEqual([1, true, false]);
    search.onSearchRetry();
    await answer(suggested[1].reply, words('sepsis'));
    expect([search.searchFailure(), search.searchSuggestions()]).toEqual(['', words('sepsis')]);
    press('Enter');
    await fail(searched[0].reply);
    expect([toasts.length, !!search.searchFailure()]).toEqual([2, true]);
  });

  // The list takes the focus 100 ms after the blur, which calls off the pending closing. The
  // second blur is followed by nothing and closes.
  it('stays open for a tap, and for whoever goes on into the list', async () => {
    await type('sep');
    search.onSearchBlur();
    await vi.advanceTimersByTimeAsync(100);
    search.onListFocus();
    await pause();
    expect(search.showSearchSuggestions()).toBe(true);
    search.onSearchBlur();
    await pause();
    expect(search.showSearchSuggestions()).toBe(false);
  });

  // Without a book nothing is sent, but the search counts as loading. The tick runs the effects
  // that notice the book. This holds for typing and for Enter alike, and Enter still takes the
  // suggestion with id '1'.
  it('looks for what was typed before the book was there as soon as it is', async () => {
    book.set(null);
    await type('sep');
    expect([suggested.length, search.searchLoading()]).toEqual([0, true]);
    book.set({ id: 'u' });
    TestBed.tick();
    await answer(suggested[0].reply, words('sepsis'));
    expect(search.searchSuggestions()).toEqual(words('sepsis'));

    book.set(null);
    press('Enter');
    expect([searched.length, search.searchLoading()]).toEqual([0, true]);
    book.set({ id: 'u' });
    TestBed.tick();
    expect([sent(), search.searchQuery()]).toEqual([[['sep', '1', 'all']], 'sepsis']);
    // Another pass of the effects must not send the kept request a second time.
    TestBed.tick();
    expect(searched.length).toBe(1);
  });

  // The answer for 'sept' arrives after the list was closed and does not count, so the focus asks
  // for the same text a third time.
  it('asks again for what was suggested while the field was left', async () => {
    await type('sep');
    await answer(suggested[0].reply, words('sepsis'));
    await type('sept');
    search.closeSearchSuggestions();
    await answer(suggested[1].reply, words('septic shock'));
    search.onSearchFocus();
    await answer(suggested[2].reply, words('septic shock'));
    expect([suggested[2].query, search.searchSuggestions()]).toEqual(['sept', words('septic shock')]);
  });

  it('gives the field back to whoever tapped it before it opened, or was in it when it closed', async () => {
    canSearch.set(false);
    const fixture = TestBed.createComponent(ReferenceSearchFieldComponent);
    fixture.componentRef.setInput('search', search);
    document.body.append(fixture.nativeElement);
    // Lets pending work finish and then ticks, so that the field is rendered and its effect after
    // rendering has run before the focus is checked.
    const show = async (isOpen: boolean) => {
      canSearch.set(isOpen);
      await vi.advanceTimersByTimeAsync(0);
      TestBed.tick();
    };
    await show(false);
    const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
    const { x, y } = field.getBoundingClientRect();
    // Clicks whatever lies at that point instead of the input itself, since the closed input takes
    // no pointer events and the frame gets the tap. This needs a page with real layout, which is
    // why the fixture was put into the body.
    (document.elementFromPoint(x + 9, y + 9) as HTMLElement).click();
    await show(true);
    expect(document.activeElement).toBe(field);
    await show(false);
    // Takes the focus away by hand, so that finding it in the field afterwards proves that the
    // component gave it back.
    field.blur();
    expect(document.activeElement).toBe(document.body);
    await show(true);
    expect(document.activeElement).toBe(field);
    fixture.nativeElement.remove();
  });

  it('stays as it is for whoever opens what it found, and closes for whoever goes elsewhere', async () => {
    await type('sepsis');
    const opening = TestBed.inject(Opening);
    // The promise never settles, so the opening stays under way until takeBack ends it. A blur in
    // between leaves the list open; the same blur afterwards closes it.
    void opening.open(hit('1'), () => new Promise(() => {}));
    search.onSearchBlur();
    await pause();
    expect([search.showSearchSuggestions(), search.searchInputFocused()]).toEqual([true, false]);
    opening.takeBack();
    search.onSearchBlur();
    await pause();
    expect(search.showSearchSuggestions()).toBe(false);
  });

  it('does nothing while searching is impossible', async () => {
    canSearch.set(false);
    await type('sepsis');
    expect([search.searchQuery(), suggested, search.showSearchSuggestions()]).toEqual(['', [], false]);
  });
});
