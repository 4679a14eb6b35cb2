import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { UpToDateService } from '../../library/clinical-reference/uptodate.service';
import { resolveSubmitSuggestion, TopicSearch } from './topic-search';

describe('what Enter searches for', () => {
  const words = [
    { id: '1', word: 'asthma in children' },
    { id: '2', word: 'Asthma' },
  ];
  // "asthma " is trimmed and matches "Asthma" whatever the case, so id 2 beats the earlier id 1.
  // "asth" equals no word and takes the first. "gout" against suggestions for "asthma" gives null,
  // read here as undefined.
  it.each([
    ['asthma ', 'asthma', '2'],
    ['asth', 'asth', '1'],
    ['gout', 'asthma', undefined],
    ['', '', undefined],
  ])('"%s" with suggestions for "%s"', (typed, suggestedFor, id) =>
    expect(resolveSubmitSuggestion(typed, words, suggestedFor)?.id).toBe(id),
  );
});

describe('searching while somebody types', () => {
  const asked: { text: string; query?: object; answer: Subject<object[]> }[] = [];
  const ask = (text: string, query?: object) => {
    const answer = new Subject<object[]>();
    asked.push({ text, query, answer });
    return answer;
  };
  /** The service's answer, and the page's turn after it. */
  const answer = async (place: number, found: object[]) => {
    asked[place].answer.next(found);
    // Lets the promises waiting on the answer run on; without it the signals would be read before
    // they are set.
    await vi.advanceTimersByTimeAsync(0);
  };
  let search: TopicSearch;

  beforeEach(() => {
    vi.useFakeTimers();
    // Shared by both tests, so places in it start from 0 again.
    asked.length = 0;
    const reference = {
      canSearch: true,
      loadSuggestions: (text: string) => ask(text),
      searchArticles: (_: object, query: { searchText: string }) => ask(query.searchText, query),
    };
    TestBed.configureTestingModule({ providers: [TopicSearch, { provide: UpToDateService, useValue: reference }] });
    search = TestBed.inject(TopicSearch);
    // Without a book a topic search returns before asking.
    search.book.set({ id: '1' });
  });
  afterEach(() => void vi.useRealTimers());

  it('asks once for a word typed in one go, and a late answer neither shows nor ends the waiting', async () => {
    // 200 ms is shorter than the pause of 250 ms, so each letter starts the wait anew and nothing
    // has been asked after the loop.
    for (const text of ['g', 'go', 'gou']) {
      search.onSearchInput(text);
      await vi.advanceTimersByTimeAsync(200);
    }
    expect(asked).toEqual([]);
    await vi.advanceTimersByTimeAsync(50);
    search.onSearchInput('gout');
    await vi.advanceTimersByTimeAsync(250);
    expect(asked.map(({ text }) => text)).toEqual(['gou', 'gout']);
    // Request 0 was overtaken by request 1, which still keeps the loading sign on.
    await answer(0, [{ id: '1', word: 'gouge' }]);
    expect([search.searchSuggestions(), search.searchLoading()]).toEqual([[], true]);
    await answer(1, [{ id: '2', word: 'gout' }]);
    expect([search.searchSuggestions(), search.searchLoading()]).toEqual([[{ id: '2', word: 'gout' }], false]);
    // Blank text empties the list at once and sends no third request.
    search.onSearchInput(' ');
    await vi.advanceTimersByTimeAsync(250);
    expect([search.searchSuggestions(), asked.length]).toEqual([[], 2]);
  });

  it('lists topics of the chosen group only, and searches again when the group changes', async () => {
    search.onSearchGroupChange('adult');
    expect(asked).toEqual([]);
    void search.runArticleSearch({ id: '7', word: 'Gout' });
    search.onSearchGroupChange('pediatric');
    // Choosing the same group twice asks only once.
    search.onSearchGroupChange('pediatric');
    expect(asked.map(({ query }) => query)).toEqual(
      ['adult', 'pediatric'].map((searchGroup) => ({ searchText: 'Gout', lastSuggestId: '7', searchGroup })),
    );
    const topic = { id: '3', resultKind: 'article' };
    // The newer request is answered first; the older answer after it must not replace the list.
    await answer(1, [topic, { id: '4', resultKind: 'graphic' }]);
    await answer(0, [{ id: '5', resultKind: 'article' }]);
    expect(search.searchArticles()).toEqual([topic]);
  });
});
