/*
 * Checks the grouping functions with plain data, and the list controller against a stubbed book
 * service whose replies the tests set. The dialog stub always consents, so a confirmed deletion
 * goes straight ahead. Each controller test starts with three passages in one article, two of them
 * alike but for blanks, and a fourth in another article, with the first article open.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { of, Subject, throwError } from 'rxjs';
import { articleNotesMarker } from '../../core/records/book-records';
import { DialogsService } from '../../core/ui/dialogs.service';
import { BookService } from '../../library/books/book.service';
import type { GraphicBookmark } from '../../library/books/bookmarks';
import type { ContentInfo } from '../../library/records/content-records';
import { groupGraphicBookmarksByContent, groupHighlightsByArticle } from './by-article';
import { HighlightListController } from './highlight-list-controller';

const mark = (contentId: string, contentTitle: string, highlightedText = 'text', colour = 'yellow'): ContentInfo => ({
  bookId: 'b1',
  contentId,
  contentTitle,
  highlightedText,
  colour,
});
/**
 * Reduces each group to id, title and number of highlights, which keeps the expected rows below
 * short.
 */
const shape = (items: ContentInfo[]) =>
  groupHighlightsByArticle(items, 'Untitled').map(({ contentId, contentTitle, highlights }) => [
    contentId,
    contentTitle,
    highlights.length,
  ]);

// In the first case each mark drops out for a reason of its own: the notes marker, the removed
// colour despite blanks and a capital, a blank passage, and a blank article id. In the last case
// 'É' and 'e' tie, so article 2 stays before article 1.
it.each<[string, ContentInfo[], unknown[]]>([
  [
    'nothing that is no highlight',
    [mark('1', 'A', articleNotesMarker), mark('1', 'A', 'x', ' White '), mark('1', 'A', ' '), mark(' ', 'A')],
    [],
  ],
  ['one article whose ids differ by blanks', [mark('7', 'A'), mark(' 7 ', 'A')], [['7', 'A', 2]]],
  [
    'the last title that says something',
    [mark('7', 'Content'), mark('7', 'Sepsis'), mark('7', 'Content'), mark('7', '')],
    [['7', 'Sepsis', 4]],
  ],
  ['a name for articles without one', [mark('7', ' ')], [['7', 'Untitled', 1]]],
  [
    'titles in order, equal ones as they came',
    [mark('3', 'b'), mark('2', 'É'), mark('1', 'e'), mark('4', 'A')],
    [
      ['4', 'A', 1],
      ['3', 'b', 1],
      ['2', 'É', 1],
      ['1', 'e', 1],
    ],
  ],
])('shows %s', (_, items, expected) => {
  expect(shape(items)).toEqual(expected);
});

it('groups bookmarked figures by article, with the book of the first', () => {
  // The cast allows a fixture with just the fields that grouping reads, plus graphicId to tell the
  // figures apart.
  const figure = (graphicId: string, bookTitle: string) =>
    ({ graphicId, bookId: 'b1', bookTitle, contentId: '7', contentTitle: 'Sepsis' }) as GraphicBookmark;
  // Both figures share article and book id and differ in the book title, so the result shows which
  // of them supplied it.
  const [group, ...others] = groupGraphicBookmarksByContent([figure('g1', 'Heart'), figure('g2', 'Lung')]);
  expect(others).toEqual([]);
  expect(group).toMatchObject({
    contentId: '7',
    contentTitle: 'Sepsis',
    bookTitle: 'Heart',
    graphics: [{ graphicId: 'g1' }, { graphicId: 'g2' }],
  });
});

describe('HighlightListController', () => {
  // Made once for the whole block, so each test sets the reply it needs, and the test that counts
  // calls resets its mock first.
  const books = { removeContentHighlight: vi.fn(), downloadHighlightsListPdf: vi.fn() };
  let list: HighlightListController;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: BookService, useValue: books },
        { provide: DialogsService, useValue: { ask: async () => true } },
      ],
    });
    list = TestBed.runInInjectionContext(() => new HighlightListController(signal({ id: 'b1' })));
    list.highlightItems.set([
      mark('7', 'Sepsis', 'same'),
      mark('7', 'Sepsis', ' same '),
      mark('7', 'Sepsis', 'other'),
      mark('8', 'Shock'),
    ]);
    // Groups are sorted by title, so index 0 is 'Sepsis' with three passages and index 1 is
    // 'Shock'.
    list.openHighlightArticle(list.highlightArticleGroups()[0]);
  });

  it('takes a deleted passage with its copies, and the article with its last one', async () => {
    books.removeContentHighlight.mockReturnValue(of({ success: true }));
    // Takes the first two items, 'same' and ' same ', in one go, because passages are compared
    // trimmed.
    await list.confirmDeleteHighlight(list.highlightItems()[0]);
    expect(list.selectedHighlightArticle()!.highlights.map(({ highlightedText }) => highlightedText)).toEqual(['other']);
    // Index 0 now holds 'other', the last passage of article 7. Its group vanishes with it, and
    // the selection turns null although nobody went back to the articles.
    await list.deleteHighlight(list.highlightItems()[0]);
    expect(list.selectedHighlightArticle()).toBeNull();
    expect(list.highlightArticleGroups().map(({ contentTitle }) => contentTitle)).toEqual(['Shock']);
  });

  // A refusal is an ordinary reply with an error in it, whose text is shown unchanged. A lost
  // request throws, and a fixed text is shown in place of its message.
  it.each([
    ['refused', () => of({ error: 'Not authenticated' }), 'Not authenticated'],
    ['lost', () => throwError(() => new Error('cut')), 'حذف هایلایت انجام نشد.'],
  ])('keeps a highlight whose deletion was %s', async (_, reply, expected) => {
    books.removeContentHighlight.mockImplementation(reply);
    await list.deleteHighlight(list.highlightItems()[2]);
    // The message is there, the busy mark is gone, and the four marks are still listed.
    expect([list.highlightsPdfError(), list.deletingHighlightKey(), list.highlightItems().length]).toEqual([expected, null, 4]);
  });

  it('exports once at a time, even when the article was left meanwhile', async () => {
    // A subject that stays silent keeps the export running until the test ends it.
    const running = new Subject<void>();
    books.downloadHighlightsListPdf.mockReset().mockReturnValue(running);
    const exported = list.exportHighlightsPdf();
    // Not awaited, as the first call has already marked its export as running before it waits for
    // the reply.
    void list.exportHighlightsPdf();
    list.backToHighlightArticles();
    list.openHighlightArticle(list.highlightArticleGroups()[1]);
    // Now another article is open, yet the export of the one that was left still blocks a new one.
    void list.exportHighlightsPdf();
    expect(books.downloadHighlightsListPdf).toHaveBeenCalledTimes(1);
    // An export runs, but not that of the article that shows.
    expect([list.isExporting(), list.highlightsPdfGenerating()]).toEqual([true, false]);
    running.error(new Error('no paper'));
    await exported;
    // The failure belongs to the article that was left, so no message appears under the one that
    // is open.
    expect([list.isExporting(), list.highlightsPdfError()]).toEqual([false, '']);
  });
});
