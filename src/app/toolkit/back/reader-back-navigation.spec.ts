import { convertToParamMap, type Router } from '@angular/router';
import { previousBackStackEntry, resetBackStack } from '../../core/back/back-stack';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { buildReturnMarkerExtras, resolveReturnMarker } from './calculators-return';
import {
  goBackFromBookContent,
  goBackFromOutline,
  goBackFromTopicViewer,
  goBackToBookHub,
  openBookHub,
} from './reader-back-navigation';

/** A router that only notes where it was sent; the back stack has nothing but the reader itself. */
function routerAt(url: string) {
  // Arguments are noted one after another, so a call of `navigate` with commands and extras leaves
  // two entries, and `navigateByUrl` leaves its address as text.
  const visited: unknown[] = [];
  const navigate = (...to: unknown[]) => (visited.push(...to), Promise.resolve(true));
  const parseUrl = () => ({ root: { children: {} }, queryParamMap: convertToParamMap({}) });
  const router = { url, config: [], navigate, navigateByUrl: (to: unknown) => navigate(String(to)), parseUrl };
  resetBackStack(url);
  return { router: router as unknown as Router, visited };
}

/**
 * Having no location works only as long as the way back goes through the router.
 */
const location = null as never;
/**
 * The space, the ampersand and the comma show that values are encoded: they come out as `+`, `%26`
 * and `%2C`.
 */
const book = { bookId: 'b 1', bookTitle: 'Heart & lung', tocPath: '12,57' };

// A contents path without `fromToc` does not reach the reference's address. The empty book id in
// the outline row is replaced by the fixed one, and the chapter row shows that
// `goBackFromBookContent` pays no heed to `returnTo`.
it.each([
  ['a topic', goBackFromTopicViewer, { ...book }, '/reference'],
  ['a topic from the contents', goBackFromTopicViewer, { ...book, fromToc: true }, '/reference?tocPath=12%2C57'],
  [
    'a topic from an outline',
    goBackFromTopicViewer,
    { ...book, bookId: '', fromOutline: true, outlineContentId: '9' },
    `/content-outline?bookId=${uptodateBookId}&contentId=9&title=Content&tocPath=12%2C57`,
  ],
  ['a topic from the calculators', goBackFromTopicViewer, { ...book, returnTo: 'calculators' }, '/calculators'],
  ['an outline of the reference', goBackFromOutline, { ...book, fromToc: true }, '/reference?tocPath=12%2C57'],
  [
    'an older topic',
    goBackFromTopicViewer,
    { ...book, bookTitle: 'UpToDate (May 2024)', fromToc: true, archiveFolderName: 'utd_202405' },
    '/reference/archive/browse?folderName=utd_202405&title=UpToDate&bookId=b+1&tocPath=12%2C57',
  ],
  ['an outline of a book', goBackToBookHub, book, '/bookhub?bookId=b+1&bookTitle=Heart+%26+lung'],
  ['a chapter', goBackFromBookContent, { bookId: 'b1', bookTitle: '', returnTo: 'calculators' }, '/bookhub?bookId=b1'],
  [
    'a chapter from an outline',
    goBackFromBookContent,
    { ...book, fromOutline: true, outlineContentId: 9 },
    '/content-outline?bookId=b+1&contentId=9&title=Heart+%26+lung&bookTitle=Heart+%26+lung&tocPath=12%2C57',
  ],
])('Back from %s', (_, goBack, context, expected) => {
  const { router, visited } = routerAt('/reader');
  goBack(location, router, context);
  expect(visited[0]).toBe(expected);
  expect(previousBackStackEntry()).toBeNull();
});

// `toEqual` treats a property that is undefined like one that is absent, so the second state
// matches although it also carries an undefined `offlineMode`.
it('opens a book hub with what is known of the book', () => {
  const { router, visited } = routerAt('/home');
  openBookHub(router, 'b1');
  openBookHub(router, 'b1', { book: { title: 'Heart' }, replaceUrl: true });
  expect(visited).toEqual([
    ['/bookhub'],
    { queryParams: { bookId: 'b1', bookTitle: undefined }, replaceUrl: false, state: undefined },
    ['/bookhub'],
    { queryParams: { bookId: 'b1', bookTitle: 'Heart' }, replaceUrl: true, state: { book: { title: 'Heart' } } },
  ]);
});

// The query comes first, then the navigation's state, then the history's. A value other than the
// marker does not end the search: `home` is passed over and the marker behind it is found.
it('hands the way back to the calculators from reader to reader', () => {
  expect(resolveReturnMarker(undefined, { returnTo: 'home' }, { returnTo: 'calculators' })).toBe('calculators');
  expect(resolveReturnMarker('home', null)).toBeNull();
  expect(buildReturnMarkerExtras('calculators')).toEqual({
    queryParams: { returnTo: 'calculators' },
    state: { returnTo: 'calculators' },
  });
  expect(buildReturnMarkerExtras('home')).toEqual({ queryParams: {}, state: {} });
});
