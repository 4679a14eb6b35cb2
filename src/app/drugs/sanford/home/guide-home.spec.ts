/*
 * Tests book, tiles and search of the guide's home together: the real classes run over faked
 * sign-in, catalogue and server. Each test starts with `open`, which boots the book before it
 * loads the screen, because the screen's load reads the source that the book provides. Search
 * replies are held back and released by hand, so a test decides in which order they arrive.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { of } from 'rxjs';
import { AuthService } from '../../../core/session/auth.service';
import { BookService } from '../../../library/books/book.service';
import { BookReading } from '../../../library/reading-mode/book-reading';
import type { MedicalBook } from '../../../library/records/medical-book';
import { settled } from '../../../library/testing/fake-shell';
import { GuideVisit } from '../guide-visit';
import type { SanfordResponse, SanfordSearchHit } from '../sanford-records';
import { SanfordService } from '../sanford.service';
import { homeTexts } from '../texts';
import { GuideBook } from './guide-book';
import { GuideSearch } from './guide-search';
import { HomeScreen } from './home-screen';

const guide: MedicalBook = { id: 'g', title: 'Guide', type: 'Pharma Suite', categories: ['antimicrobial_guide'] };

/**
 * `loadBookById` answers with `book` whatever id is asked for, so a test picks the kind of book
 * through the options. An empty id names no book, and `bootstrap` then falls back to the nameless
 * guide.
 */
async function open(bookId: string, { book = guide, isSignedIn = true } = {}) {
  // Storage outlives the TestBed, so what one test leaves there would reach the next.
  localStorage.clear();
  // Holds the resolver of each pending search under its query text; calling it is the moment the
  // server answers. A second search for the same text replaces the first resolver.
  const searches = new Map<string, (reply: SanfordResponse<SanfordSearchHit[]>) => void>();
  const sanford = {
    isAvailable: () => true,
    getHomeScreen: vi.fn(async () => ({ success: true, result: { primary: [{ id: 't', title: 'Tile' }] } })),
    getStatus: async () => ({ available: true }),
    search: vi.fn((query: string) => new Promise((answer) => searches.set(query, answer))),
  };
  // Just the parts of the visit that GuideBook reads and writes: the book as a signal, the mode as
  // a plain field.
  const visit = { book: signal({ bookId, bookTitle: 'Guide', folderName: 'sanford' }), mode: 'online' };
  const isAuthenticated = isSignedIn;
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      BookReading,
      GuideBook,
      GuideSearch,
      HomeScreen,
      { provide: AuthService, useValue: { isAuthenticated, sessionSignal: signal(isSignedIn ? {} : null) } },
      { provide: BookService, useValue: { loadBookById: () => of(book) } },
      { provide: GuideVisit, useValue: visit },
      { provide: SanfordService, useValue: sanford },
    ],
  });
  // Must be in place before `bootstrap`, which sends guests to the sign-in while it runs.
  const navigate = vi.spyOn(TestBed.inject(Router), 'navigate').mockResolvedValue(true);
  await TestBed.inject(GuideBook).bootstrap();
  const screen = TestBed.inject(HomeScreen);
  await screen.load();
  return { screen, search: TestBed.inject(GuideSearch), sanford, searches, navigate };
}

// 'springer' is neither kind that `applyBook` accepts. The refused book leaves the source null, so
// `load` returns before it asks for tiles, and the refusal stays as the error.
it('stays with its refusal of a book that is no guide', async () => {
  const { screen, sanford } = await open('s', { book: { id: 's', title: 'Surgery', type: 'springer' } });
  expect([screen.loadError(), screen.canUseGuide()]).toEqual([homeTexts.otherBook, false]);
  expect(sanford.getHomeScreen).not.toHaveBeenCalled();
});

// With 'g' the way back carries id, title and folder; without an id GuideBook passes on the title
// alone, hence the shorter address.
it.each([
  ['g', '/pharmasuite/sanford?bookId=g&bookTitle=Guide&folderName=sanford'],
  ['', '/pharmasuite/sanford?bookTitle=Guide'],
])('asks guests to sign in, with the book "%s" as without one, and leads back', async (bookId, returnUrl) => {
  const { sanford, navigate } = await open(bookId, { isSignedIn: false });
  expect(navigate).toHaveBeenCalledWith(['/login'], expect.objectContaining({ queryParams: { returnUrl }, replaceUrl: true }));
  expect(sanford.getHomeScreen).not.toHaveBeenCalled();
});

it('shows only what was found for the text in the field, whenever it comes', async () => {
  const { search, searches } = await open('g');
  const find = (text: string) => {
    search.onSearchInput(text);
    void search.runSearch();
  };
  const found = (title: string) => ({ success: true, result: [{ title }] });
  const shown = () => search.searchHits().map(({ title }) => title);
  find('sepsis');
  find('malaria');
  // The later search is answered first. The reply for 'sepsis' then belongs to a superseded
  // request and must not replace the hits.
  searches.get('malaria')!(found('Malaria'));
  await settled();
  searches.get('sepsis')!(found('Sepsis'));
  await settled();
  expect(shown()).toEqual(['Malaria']);
  find('measles');
  // No hits yet, but no answer either: the empty state has to wait for the reply.
  expect(search.showSearchEmptyState()).toBe(false);
  // Emptying the field cancels the pending request, so the reply released next changes nothing.
  search.onSearchInput('');
  searches.get('measles')!(found('Measles'));
  await settled();
  expect(shown()).toEqual([]);
  find('xyz');
  // A refused search counts as unanswered: it shows its error and not the empty state.
  searches.get('xyz')!({ success: false });
  await settled();
  expect([search.searchError(), search.showSearchEmptyState()]).toEqual([homeTexts.searchFailed, false]);
});

it('shows nothing from one part of the guide under the name of another', async () => {
  const { search, searches } = await open('g');
  search.onSearchInput('sepsis');
  void search.runSearch();
  searches.get('sepsis')!({ success: true, result: [{ title: 'Sepsis' }] });
  await settled();
  expect(search.searchHits()).toHaveLength(1);
  // The filter restarts the search at once, without the typing pause, so the old hits are gone and
  // the new search is under way before anything is awaited.
  search.setFilter('pathogens');
  expect([search.searchHits(), search.searching()]).toEqual([[], true]);
});

it('asks nobody while it is to be read offline and is not on the device', async () => {
  const { search, sanford } = await open('g');
  TestBed.inject(GuideBook).onModeChange('offline');
  search.onSearchInput('sepsis');
  await search.runSearch();
  expect(sanford.search).not.toHaveBeenCalled();
});
