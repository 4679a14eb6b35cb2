/*
 * Checks how an address turns into an edition title and how ArchiveSearch treats late, empty and
 * failed answers. The search service is replaced by one that returns a new Subject for each call,
 * so the test decides when and how each request ends.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { convertToParamMap, provideRouter } from '@angular/router';
import { Subject } from 'rxjs';
import { Opening } from '../../article/ways/opening';
import { ConnectivityService } from '../../core/transport/connectivity.service';
import type { SearchResult, SearchSuggestion } from '../../library/records/search-results';
import { SearchService } from '../../library/search/search.service';
import { readArchiveEdition } from './archive-edition';
import { ArchiveSearch } from './archive-search';

const editionOf = (query: Record<string, string>) => readArchiveEdition(convertToParamMap(query));

// The month comes from the version, or else from the folder name. 'soon' is no number and 'utd_1'
// holds no month, so the label says unknown; without a folder there is no edition, hence
// undefined.
it.each([
  [{ folderName: ' utd_1 ', version: '202403', title: 'Old' }, 'Old (March 2024)'],
  [{ folderName: 'utd_1', version: 'soon' }, 'UpToDate (نامشخص)'],
  [{ folderName: 'utd_202403' }, 'UpToDate (March 2024)'],
  [{ version: '202403' }, undefined],
])('names the edition of an address in every title (%o)', (query, expected) => {
  expect(editionOf(query)?.bookTitle).toBe(expected);
});

it('lists nothing of another edition or of earlier letters, and says how a search ended', async () => {
  // The index is the order of the calls: articles[1] answers the second article search.
  const suggestions: Subject<SearchSuggestion[]>[] = [];
  const articles: Subject<SearchResult[]>[] = [];
  const searches = {
    loadUpToDateSuggestions: () => (suggestions.push(new Subject()), suggestions.at(-1)),
    searchUpToDateArticles: () => (articles.push(new Subject()), articles.at(-1)),
  };
  TestBed.configureTestingModule({
    providers: [
      Opening,
      provideRouter([]),
      { provide: SearchService, useValue: searches },
      { provide: ConnectivityService, useValue: { onlineSignal: signal(true) } },
    ],
  });
  const edition = signal(editionOf({ folderName: 'utd_1' }));
  // ArchiveSearch calls inject() in its fields and constructor, so it has to be built in an
  // injection context.
  const search = TestBed.runInInjectionContext(() => new ArchiveSearch(edition));
  // A timer fires after the waiting promise callbacks, so the search has dealt with the answer by
  // then.
  const settled = () => new Promise((resolve) => setTimeout(resolve));
  const enter = () => search.onSearchKeyDown(new KeyboardEvent('keydown', { key: 'Enter' }));

  search.onSearchInput('sepsis');
  // Enter searches at once and clears the timer that the typing started.
  enter();
  search.reset();
  edition.set(editionOf({ folderName: 'utd_2' }));
  // This answers the search that reset() cancelled, so the list must stay empty while the text
  // remains.
  articles[0].next([{ id: '1' } as SearchResult]);
  await settled();
  expect([search.searchArticles(), search.loadingArticles(), search.searchQuery()]).toEqual([[], false, 'sepsis']);

  enter();
  // An empty list is a successful answer, reported differently from the failure below.
  articles[1].next([]);
  await settled();
  expect(search.error()).toBe('نتیجه‌ای در این نسخه یافت نشد.');
  enter();
  articles[2].error(new Error('cut'));
  await settled();
  expect([search.error(), search.searchFailure()]).toEqual(Array(2).fill('جستجو در آرشیو ناموفق بود.'));
  search.onSearchInput('');
  expect(search.error()).toBe('');
});
