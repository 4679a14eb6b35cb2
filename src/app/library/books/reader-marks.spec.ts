/*
 * Checks highlights, notes, bookmarks and reading history of a library whose server replies are
 * written in the tests. Many calls go through asked, which takes a call, a path and a reply and
 * hands back the answer and the request body. Tests about timing hold a request open with
 * expectCall and flush it after something else has happened, so the order of their lines is what
 * they test. Reading again after setOnline(false) shows what was kept without the server. The last
 * tests work on plain lists of visits, grouped by day or counted.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, type Observable } from 'rxjs';
import { buildApiUrl } from '../../core/platform/api-address';
import type { ContentInfo } from '../records/content-records';
import { libraryWithServer, readBody, sessionOf, settled, type Reply } from '../testing/library-with-server';
import { GraphicBookmarksService } from './graphic-bookmarks.service';
import { countMostViewed, groupHistoryByDay } from './history-views';
import type { HistoryEntry } from './history-entry';

/**
 * The defaults make a record that counts as a highlight; tests override single fields to turn it
 * into another case.
 */
const mark = (fields: Partial<ContentInfo> = {}): ContentInfo => ({
  bookId: 'b',
  contentId: '7',
  contentTitle: 'T',
  highlightedText: 'words',
  colour: 'yellow',
  ...fields,
});
/**
 * Article notes travel in the same kind of record as highlights and are told apart by this text
 * and colour. The spaces around 'mine' are there to show that reading trims them.
 */
const notes = mark({ highlightedText: '__article_notes__', colour: 'notes', notes: ' mine ' });

describe('highlights and notes', () => {
  const load = '/pwa/book/loadContentInfo';
  const save = '/pwa/book/saveContentInfo';

  // In the first row one of four records counts: notes, a white mark and a mark without text are
  // left out. The second row sends a bare object in place of a list, which must be read as a list
  // of one. An empty reply and a 503 look the same here, unlike for notes in the next test.
  it.each<[Reply, number]>([
    [{ contentInfo: [mark(), notes, mark({ colour: 'white' }), mark({ highlightedText: '' })] }, 1],
    [{ contentInfo: mark() }, 1],
    [{}, 0],
    [503, 0],
  ])('reads highlights from %j', async (reply, count) => {
    const { books, asked } = libraryWithServer();
    // The cast passes a number where a string is declared; the request body must still carry '7'
    // as text.
    const { answer, body } = await asked(books.loadContentInfo('b', 7 as unknown as string), load, reply);
    expect(answer).toHaveLength(count);
    expect(body).toMatchObject({ bookId: 'b', contentId: '7', username: 'sara' });
  });

  it('tells notes that are empty from notes that could not be read', async () => {
    const { books, asked } = libraryWithServer();
    const ask = async (reply: Reply) => (await asked(books.loadArticleNotes('b', '7'), load, reply)).answer;
    expect(await ask({ contentInfo: [mark(), notes] })).toEqual({ notes: 'mine' });
    expect(await ask({})).toEqual({ notes: '' });
    // Both a refusal in the reply and a failed call must give an error. The pattern asks for at
    // least one character, so the wording is free to change.
    expect(await ask({ error: 'no' })).toEqual({ error: expect.stringMatching(/./) });
    expect(await ask(503)).toEqual({ error: expect.stringMatching(/./) });
  });

  it('announces what was stored, and only that', async () => {
    const { books, asked } = libraryWithServer();
    const announced: ContentInfo[] = [];
    books.contentHighlightChanges$.subscribe((record) => announced.push(record));
    const refused = await asked(books.saveContentInfo(mark()), save, { error: 'full' });
    expect(refused.answer).toEqual({ error: 'full' });
    // A refusal without a text of its own gets the standard message, whereas 'full' above was
    // passed on unchanged.
    expect((await asked(books.saveContentInfo(mark()), save, { success: false })).answer.error).toBe('Could not save highlight.');
    // Looked at before the successful saves below, so that a record announced by either refused
    // save would show up here.
    expect(announced).toEqual([]);
    // Removing goes through the save path: the record is stored again with the colour white, which
    // is why the highlights test leaves white marks out. Blank notes are treated likewise, with
    // the text trimmed to nothing.
    await asked(books.removeContentHighlight(mark({ contentId: 7 as unknown as string })), save, { success: true });
    await asked(books.saveArticleNotes({ bookId: 'b', contentId: '7', contentTitle: 'T', notes: ' ' }), save, { success: true });
    expect(announced).toEqual([mark({ colour: 'white' }), { ...notes, colour: 'white', notes: '' }]);
  });
});

describe('bookmarks', () => {
  const bookmark = (contentId: string) => ({ contentId, contentTitle: 'T', bookId: 'b', bookTitle: 'B' });
  const load = '/app/book/loadBookmark';

  it('are kept for the time offline, whatever the server refuses meanwhile', async () => {
    const { books, asked, setOnline, openCalls } = libraryWithServer();
    const { body } = await asked(books.loadBookmarksForBook('b'), load, { bookmarks: [bookmark('1'), bookmark('2')] });
    expect(body).toMatchObject({ bookId: 'b', username: 'sara' });
    // Three ways of not getting a list: an error text, a reply without the list, and a failed
    // call. With a copy from the first load, each must answer with the two kept bookmarks.
    for (const refusal of [{ error: 'Token user mismatch' }, {}, 500]) {
      expect((await asked(books.loadBookmarksForBook('b'), load, refusal)).answer).toHaveLength(2);
    }
    await asked(books.saveBookmark(bookmark('2')), '/pwa/book/saveFavorite', { success: true });
    const refused = await asked(books.removeBookmark('b', '1'), '/pwa/book/removeFavorite', { success: false });
    expect(refused.answer).toEqual({ error: 'Could not remove bookmark.' });
    setOnline(false);
    // Saving '2' again moved it to the front without doubling it, and the refused removal left '1'
    // in place.
    expect((await firstValueFrom(books.loadBookmarksForBook('b'))).map(({ contentId }) => contentId)).toEqual(['2', '1']);
    expect(await firstValueFrom(books.loadAllBookmarks(1))).toEqual([bookmark('2')]);
    const failed = await asked(books.saveBookmark(bookmark('3')), '/pwa/book/saveFavorite', 400);
    expect(failed.answer).toEqual({ error: 'refused 400' });
    // The failed save of '3' must not touch the copy, which still holds two.
    expect(await firstValueFrom(books.loadBookmarksForBook('b'))).toHaveLength(2);
    expect(openCalls()).toEqual([]);
  });

  it('of all books come together, and the copy grows to 200 for each book', async () => {
    const { books, asked, setOnline, http } = libraryWithServer({ userFields: { bookIds: ['b', 'c'] } });
    const all = firstValueFrom(books.loadAllBookmarks());
    // The user has two books, so one call for all bookmarks sends two requests to the same path.
    const [first, second] = http.match(buildApiUrl(load));
    second.flush({ bookmarks: [{ ...bookmark('9'), bookId: 'c' }] });
    first.flush({ bookmarks: Array.from({ length: 200 }, (_, place) => bookmark(`${place}`)) });
    // The second book was answered first, and its '9' heads the result. Of the 201 bookmarks sent,
    // eight come back when no number is given.
    expect((await all).map(({ contentId }) => contentId)).toEqual(['9', '0', '1', '2', '3', '4', '5', '6']);
    await asked(books.saveBookmark(bookmark('new')), '/pwa/book/saveFavorite', { success: true });
    setOnline(false);
    const kept = await firstValueFrom(books.loadBookmarksForBook('b'));
    // The copy was already full with '0' to '199'. 'new' goes in front and pushes '199' out, so
    // 200 remain and '198' is the last.
    expect([kept.length, kept[0].contentId, kept.at(-1)?.contentId]).toEqual([200, 'new', '198']);
  });

  it('are not brought back by a list that was read before one was removed', async () => {
    const { books, asked, expectCall, setOnline } = libraryWithServer();
    const late = firstValueFrom(books.loadBookmarksForBook('b'));
    const request = expectCall(load);
    await asked(books.removeBookmark('b', '1'), '/pwa/book/removeFavorite', { success: true });
    request.flush({ bookmarks: [bookmark('1'), bookmark('2')] });
    // The reply above was written before the removal and still lists '1'. It must be thrown away
    // and the list asked for again, hence this second request; both the answer and the copy come
    // from the second reply.
    expectCall(load).flush({ bookmarks: [bookmark('2')] });
    expect(await late).toEqual([bookmark('2')]);
    setOnline(false);
    expect(await firstValueFrom(books.loadBookmarksForBook('b'))).toEqual([bookmark('2')]);
  });

  it('are not begun by one that is added or removed: it would pass for all of them', async () => {
    const { books, asked, setOnline } = libraryWithServer();
    await asked(books.saveBookmark(bookmark('1')), '/pwa/book/saveFavorite', { success: true });
    await asked(books.removeBookmark('b', '2'), '/pwa/book/removeFavorite', { success: true });
    setOnline(false);
    // No list was loaded before, so there is nothing complete to keep. A copy holding just '1'
    // would look offline like the whole list; failing is the honest answer.
    await expect(firstValueFrom(books.loadBookmarksForBook('b'))).rejects.toThrow();
  });

  it('never reach the next user', async () => {
    const { books, auth, asked, expectCall, setOnline } = libraryWithServer();
    await asked(books.loadBookmarksForBook('b'), load, { bookmarks: [bookmark('1')] });
    const late = firstValueFrom(books.loadBookmarksForBook('b'));
    const request = expectCall(load);
    // The user changes while a request of the previous one is open. Its reply must neither answer
    // the waiting call nor become a copy for the new user, who gets a failure when offline.
    auth.setSession(sessionOf('omid'));
    request.flush({ bookmarks: [bookmark('1')] });
    await expect(late).rejects.toThrow();
    setOnline(false);
    await expect(firstValueFrom(books.loadBookmarksForBook('b'))).rejects.toThrow();
    auth.logout();
    // Saving without a session answers with an error object, while the reads above reject.
    expect(await firstValueFrom(books.saveBookmark(bookmark('1')))).toEqual({ error: 'Not authenticated' });
  });

  it('of figures are known by the figure', async () => {
    const { books, asked, setOnline } = libraryWithServer();
    const figure = (graphicId: string) => ({ ...bookmark('1'), graphicId, graphicTitle: 'G' });
    // Loading a list first, even an empty one, is needed here: as shown above, a save alone does
    // not begin a copy.
    await asked(books.loadGraphicBookmarksForBook('b'), '/app/book/loadGraphicBookmark', { graphicBookmarks: [] });
    const { body } = await asked(books.saveGraphicBookmark(figure('f')), '/pwa/book/saveGraphicFavorite', { success: true });
    expect(body.graphicFavorite).toEqual({ ...figure('f'), graphicKind: '' });
    await asked(books.saveGraphicBookmark(figure('g')), '/pwa/book/saveGraphicFavorite', { success: true });
    await asked(books.removeGraphicBookmark('b', 'f'), '/pwa/book/removeGraphicFavorite', { success: true });
    setOnline(false);
    // Both figures belong to article '1', so removing 'f' by the article would have taken 'g' away
    // too.
    expect((await firstValueFrom(books.loadGraphicBookmarksForBook('b'))).map(({ graphicId }) => graphicId)).toEqual(['g']);
  });

  it('switch their buttons, one press at a time and for one user only', async () => {
    const { auth, expectCall, openCalls } = libraryWithServer();
    const buttons = TestBed.inject(GraphicBookmarksService);
    // The id has spaces around it, yet the checks below ask for 'f': the buttons must know a
    // figure by its trimmed id.
    const figure = { ...bookmark('1'), graphicId: ' f ', graphicTitle: 'G' };
    const first = firstValueFrom(buttons.toggle(figure));
    // The second press comes while the first save is open. It answers at once with the state as it
    // still is, false, and must not send a request of its own.
    expect([buttons.isSaving('f'), await firstValueFrom(buttons.toggle(figure))]).toEqual([true, { bookmarked: false }]);
    expectCall('/pwa/book/saveGraphicFavorite').flush({ success: true });
    expect([await first, buttons.isSaving('f'), buttons.bookmarkIcon('b', 'f')]).toEqual([
      { bookmarked: true },
      false,
      'bookmark',
    ]);

    const second = firstValueFrom(buttons.toggle(figure));
    expectCall('/pwa/book/removeGraphicFavorite').flush(null, { status: 500, statusText: '' });
    // A failed removal leaves the button switched on and reports the error beside that state.
    expect(await second).toEqual({ bookmarked: true, error: 'Could not remove graphic bookmark.' });
    auth.setSession(sessionOf('omid'));
    expect(buttons.isBookmarked('b', 'f')).toBe(false);
    auth.logout();
    expect(await firstValueFrom(buttons.toggle(figure))).toEqual({ bookmarked: false, error: 'Not authenticated' });
    expect(openCalls()).toEqual([]);
  });
});

it.each([
  ['loadBookmarksForBook', '/app/book/loadBookmark', 'bookmarks'],
  ['loadGraphicBookmarksForBook', '/app/book/loadGraphicBookmark', 'graphicBookmarks'],
  ['loadHistoryForBook', '/app/book/loadHistory', 'histories'],
] as const)('%s tells a list that nobody could load from an empty one', async (load, path, list) => {
  const { books, asked, setOnline } = libraryWithServer();
  // The three methods return different record types; the cast gives them one type, so that the
  // same steps serve each row.
  const question = books[load]('b') as Observable<object[]>;
  await expect(asked(question, path, 503)).rejects.toThrow();
  // This is the same observable that has just failed. Asking it again must send a new request, and
  // an empty list is then a proper answer.
  expect((await asked(question, path, { [list]: [] })).answer).toEqual([]);
  setOnline(false);
  // Book 'c' was not loaded before. The empty list kept for 'b' says nothing about it, so the
  // offline read must fail.
  await expect(firstValueFrom(books[load]('c') as Observable<object[]>)).rejects.toThrow();
});

describe('reading history', () => {
  const open = (clickedItemId: string | number) => ({
    bookId: 'b',
    bookName: 'B',
    clickedTitle: `T${clickedItemId}`,
    clickedItemId,
  });
  const sync = '/app/syncHistory';
  // Ids are compared as text, since a visit opened with the number 1 is sent as '1'.
  const sentIds = (body: unknown) =>
    (readBody(body).newHistoryInsertedList as HistoryEntry[]).map(({ clickedItemId }) => clickedItemId);

  it('sends visits made offline once, when the server is back', async () => {
    const { books, setOnline, expectCall, openCalls } = libraryWithServer({ online: false });
    books.logUserActivity(open(1));
    books.logUserActivity({ ...open('toc-2'), searchedText: 'q' });
    // The list shows the latest visit first, whereas the queue is sent oldest first, as the sync
    // request below shows.
    expect(await firstValueFrom(books.loadHistoryForBook('b'))).toMatchObject([
      { clickedItemId: 'toc-2', searchedText: 'q' },
      {},
    ]);
    setOnline(true);
    // Coming back online starts a flush by itself, and this one comes on top. Together they may
    // send one request; a second would be left among the open calls at the end.
    void books.flushPendingHistory();
    await settled();
    const request = expectCall(sync);
    expect(sentIds(request.request.body)).toEqual(['1', 'toc-2']);

    // This visit is opened while the first sync is still unanswered, and its own save fails, so it
    // joins the queue. The success that follows must take away just the two visits that were sent,
    // leaving '3' for the next sync.
    books.logUserActivity(open(3));
    expectCall('/pwa/book/saveHistory').flush(null, { status: 503, statusText: '' });
    request.flush({ success: true });
    await settled();
    const next = expectCall(sync);
    expect(sentIds(next.request.body)).toEqual(['3']);
    // An error in the reply keeps '3' in the queue, so the next flush sends it again. After the
    // success below the queue is empty, and a further flush sends nothing.
    next.flush({ error: 'busy' });
    await settled();
    void books.flushPendingHistory();
    await settled();
    expectCall(sync).flush({ success: true });
    await settled();
    void books.flushPendingHistory();
    await settled();
    expect(openCalls()).toEqual([]);
  });

  it('sends a visit again that the server refused in an answer that looks like success', async () => {
    const { books, expectCall, openCalls } = libraryWithServer();
    await settled();
    books.logUserActivity(open(1));
    // The call itself succeeds, but success: false means that the visit was not stored, so it has
    // to go out again with the sync.
    expectCall('/pwa/book/saveHistory').flush({ success: false, error: 'busy' });
    await settled();
    const again = expectCall(sync);
    expect(sentIds(again.request.body)).toEqual(['1']);
    again.flush({ success: true });
    books.logUserActivity(open(2));
    // A reply with no body at all counts as stored: no sync may follow.
    expectCall('/pwa/book/saveHistory').flush(null);
    await settled();
    expect(openCalls()).toEqual([]);
  });

  it('keeps what was opened since another window sent the same visits', async () => {
    const { books, setOnline, expectCall } = libraryWithServer({ online: false });
    books.logUserActivity(open(1));
    // The last part is the user name as PendingVisits writes it, trimmed and in lower case.
    const queue = 'talvora:pending-history:sara';
    setOnline(true);
    await settled();
    // Plays another window that has sent visit 1 and then queued visit 2, while this window's
    // request with visit 1 is open. Visits are taken away by their content; taking away the first
    // one by position would lose visit 2 here.
    localStorage.setItem(queue, JSON.stringify([{ ...open(2), clickedItemId: '2' }]));
    expectCall(sync).flush({ success: true });
    await settled();
    expect(localStorage.getItem(queue)).toContain('"2"');
  });

  it('keeps a queue for each user, also for one who left while it was being sent', async () => {
    const { books, auth, setOnline, expectCall, openCalls } = libraryWithServer({ online: false });
    books.logUserActivity(open(1));
    setOnline(true);
    await settled();
    const request = expectCall(sync);
    // The reply arrives under another user but must clear the queue of the one whose visits were
    // sent. When that user returns, written 'Sara', the same queue is found and nothing is left to
    // send.
    auth.setSession(sessionOf('omid'));
    request.flush({ success: true });
    await settled();
    auth.setSession(sessionOf('Sara'));
    await settled();
    expect(openCalls()).toEqual([]);
  });

  it('keeps the oldest 500 visits in the queue and 200 in the list', async () => {
    const { books } = libraryWithServer({ online: false });
    for (let visit = 1; visit <= 501; visit++) books.logUserActivity(open(visit));
    const queue = JSON.parse(localStorage.getItem('talvora:pending-history:sara')!) as HistoryEntry[];
    // New visits are added at the end and the queue is cut after 500, so the 501st is the one
    // dropped. The list on show works the other way round: it keeps the latest, so '501' comes
    // first.
    expect([queue.length, queue.at(-1)?.clickedItemId]).toEqual([500, '500']);
    const list = await firstValueFrom(books.loadHistoryForBook('b'));
    expect([list.length, list[0].clickedItemId]).toEqual([200, '501']);
  });

  it('tells how the daily exchange went', async () => {
    const { books, connectivity, setOnline, http } = libraryWithServer();
    await settled();
    const exchange = async (reply: object) => {
      const answer = firstValueFrom(books.sync());
      // Checked before the reply is given: the status has to change as soon as the exchange is
      // asked for.
      expect(connectivity.syncStatus).toBe('syncing');
      await settled();
      http.expectOne(buildApiUrl('/app/sync')).flush(reply);
      return [await answer, connectivity.syncStatus];
    };
    expect(await exchange({ success: true })).toEqual([{ success: true }, 'online']);
    // A refused exchange does not reject; it answers with an empty object, and the refusal shows
    // in the status.
    expect(await exchange({ success: false })).toEqual([{}, 'error']);
    setOnline(false);
    expect(await firstValueFrom(books.sync())).toEqual({});
  });

  const visit = (clickedItemId: string, dateAndTime: string, clickedTitle = `T${clickedItemId}`): HistoryEntry => ({
    bookId: 'b',
    bookName: 'B',
    clickedTitle,
    clickedItemId,
    dateAndTime,
  });
  // Counts back in local calendar days, not in steps of 24 hours, so a clock change cannot shift
  // the day. A day number of zero or less rolls back into the month before.
  const daysAgo = (days: number, hour: number) => {
    const now = new Date();
    return new Date(now.getFullYear(), now.getMonth(), now.getDate() - days, hour).toISOString();
  };

  it('shows each article once a day', () => {
    // Article '1' appears twice today under two titles and once yesterday. Further down come
    // entries that must not be shown, because of their id (contents pages, '0', the book's own id,
    // an empty one) or because of their title.
    const entries = [
      visit('1', daysAgo(0, 1), 'old title'),
      visit('1', daysAgo(0, 3)),
      visit('2', daysAgo(0, 2)),
      visit('1', daysAgo(1, 5)),
      visit('3', 'no time'),
      ...['toc-1', '0', 'b', ''].map((id) => visit(id, daysAgo(0, 9))),
      visit('4', daysAgo(0, 9), ' Table of Contents '),
      visit('5', daysAgo(0, 9), 'Lexicomp'),
      visit('7', daysAgo(0, 9), 'Lexi-Drugs'),
      visit('8', daysAgo(0, 1), 'Dyslexia'),
      visit('6', new Date(2024, 0, 5, 23, 59).toISOString()),
    ];
    const days = groupHistoryByDay(entries, 'b');
    // Visits without a readable time come first, then the days from the latest back, with the
    // latest visit first within a day. 'T1' beats 'old title' since it was opened at 3 and not at
    // 1. 'Dyslexia' stays although it has 'lexi' inside, so a hidden title must not be found by
    // those letters alone.
    expect(days.map(({ dayLabel, entries: shown }) => [dayLabel, ...shown.map(({ title }) => title)])).toEqual([
      ['Unknown date', 'T3'],
      ['Today', 'T1', 'T2', 'Dyslexia'],
      ['Yesterday', 'T1'],
      [expect.stringMatching(/Jan.*5.*2024/), 'T6'],
    ]);
    // The visit was at 23:59 local time. The key must come from the local date, as in UTC it may
    // already be the next day.
    expect(days.at(-1)?.dayKey).toBe('2024-01-05');
  });

  it('counts a tap and the opening that follows as one visit', () => {
    const at = (seconds: number, id = '1') => visit(id, new Date(2026, 0, 5, 10, 0, seconds).toISOString());
    const entries = [at(200), at(58), at(0), at(2), at(201), at(59, '2'), at(400)];
    // The times are out of order on purpose. For article '1', seconds 0, 2 and 58 make one visit,
    // 200 and 201 a second, and 400 a third. Article '2' at 59 counts by itself, although it lies
    // close to a visit of '1'.
    expect(countMostViewed(entries, 'b').map(({ clickedItemId, count }) => [clickedItemId, count])).toEqual([
      ['1', 3],
      ['2', 1],
    ]);
  });

  it('counts what was opened most', () => {
    // Without a time, visits cannot be joined, so each one counts. The title comes from the last
    // entry of an article: '7' stands at places 3, 4 and 5 and is shown as 'T5'. The contents page
    // is left out.
    const entries = ['9', '2', '2', '7', '7', '7', 'toc-7'].map((id, place) => visit(id, '', `T${place}`));
    expect(
      countMostViewed(entries, 'b').map(({ clickedItemId, clickedTitle, count }) => [clickedItemId, clickedTitle, count]),
    ).toEqual([
      ['7', 'T5', 3],
      ['2', 'T2', 2],
      ['9', 'T0', 1],
    ]);
  });
});
