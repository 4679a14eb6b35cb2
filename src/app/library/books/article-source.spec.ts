import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { localDataReadErrorMessage, noInternetMessage } from '../../core/texts';
import { OfflineContextService } from '../reading-mode/offline-context.service';
import { libraryWithServer, settled, type Reply } from '../testing/library-with-server';
import { shellThatReads } from '../testing/shell-that-reads';

const book = { id: 'b1', title: 'Ward Medicine', type: 'springer', folderName: 'Ward_Medicine' };
/**
 * Matches `book` by id and folder name. Only a library built with this list has the book on the
 * device; the others know it from the server alone.
 */
const packages = [{ bookId: 'b1', folderName: 'Ward_Medicine' }];
const offline = { book, offlineMode: 'offline' as const };

describe('where an article comes from', () => {
  afterEach(() => vi.unstubAllGlobals());

  // Gives folder and id back in the article, while the fixed HTML tells a package read from a
  // server reply.
  const article = (folder: string, id: string) => ({ contentId: id, title: folder, contentHtml: '<p>from the package</p>' });
  const inShell = (getGenericBookContent: () => object = article as () => object) => shellThatReads({ getGenericBookContent });

  it('is the server, with the words of a refusal', async () => {
    const { books, asked } = libraryWithServer();
    const path = '/pwa/book/loadContent/sara';
    const { answer, body } = await asked(books.loadContent('b1', 'c1'), path, { contentHtml: '<p>Hello</p>' });
    expect(answer.contentHtml).toBe('<p>Hello</p>');
    expect(body).toMatchObject({ bookId: 'b1', contentId: 'c1', username: 'sara' });
    // Two scripts look alike, but only the second has the real `id`. A search that also matched
    // `data-id` would take the first and yield 0 instead of `{ nodes: {} }`.
    const contentHtml = '<script data-id="pathway-manifest">0</script><script id="pathway-manifest">{"nodes":{}}</script>';
    const pathway = await asked(books.loadContent('b1', 'c1'), path, { contentHtml });
    expect(pathway.answer).toEqual({ contentHtml, pathwayManifest: { nodes: {} } });
    // A bare number as reply is an HTTP status, so this call fails, whereas the next one succeeds
    // with an `error` in its body. Both must end as an answer with `error`.
    expect((await asked(books.loadContent('b1', 'c1'), path, 403)).answer).toEqual({ error: 'refused 403' });
    const conflict = await asked(books.loadContent('b1', 'c1'), path, { error: 'Token user mismatch' });
    expect(conflict.answer.error).toContain('خارج شوید');
  });

  it('is the package when the book is read offline, and its answer is final', async () => {
    inShell();
    const { books, openCalls } = libraryWithServer({ packages, user: '' });
    expect(await firstValueFrom(books.loadContent('b1', 'c1', offline))).toMatchObject({
      contentHtml: '<p>from the package</p>',
    });
    inShell(() => ({ error: 'row missing' }));
    // The shell's "row missing" is replaced by words meant for readers, and the server is not
    // asked for a second opinion.
    expect(await firstValueFrom(books.loadContent('b1', 'c1', offline))).toEqual({ error: localDataReadErrorMessage });
    expect(openCalls()).toEqual([]);
  });

  it('is the server for an older edition, whatever is on the device', async () => {
    inShell();
    const { books, asked, setOnline } = libraryWithServer({ packages });
    // Offline mode and a ready package are both given, so only the archive folder can be what
    // sends this read to the server.
    const older = { ...offline, archiveFolderName: 'uptodate_202501' };
    const { body } = await asked(books.loadContent('b1', 'c1', older), '/pwa/book/loadContent/sara', { contentHtml: 'x' });
    expect(body['archiveFolderName']).toBe('uptodate_202501');
    setOnline(false);
    // The package holds another edition, so without a connection the reader gets an error and not
    // the wrong text.
    expect(await firstValueFrom(books.loadContent('b1', 'c1', older))).toEqual({ error: noInternetMessage });
  });

  it('is the server again when the book is read online, and its failure stays a failure', async () => {
    inShell();
    const { books, asked } = libraryWithServer({ packages });
    const online = { book, offlineMode: 'online' as const };
    // Status 0 is a call that got no response. The package is on the device, yet must not stand in
    // for a book that is explicitly read online.
    const { answer } = await asked(books.loadContent('b1', 'c1', online), '/pwa/book/loadContent/sara', 0);
    expect(answer).toEqual({ error: noInternetMessage });
  });

  it('is where the book itself is read, whichever book was opened since', async () => {
    inShell();
    const { books, asked, openCalls } = libraryWithServer({ packages });
    const context = TestBed.inject(OfflineContextService);
    context.setModeForBook('b1', 'offline');
    // Opening b2 in the opposite mode must not change how b1 is read; the second half of the test
    // swaps both modes to rule out a lucky default.
    context.setActiveBook({ id: 'b2', title: 'Other' }, 'online');
    expect(await firstValueFrom(books.loadContent('b1', 'c1'))).toMatchObject({ contentHtml: '<p>from the package</p>' });
    expect(openCalls()).toEqual([]);
    context.setModeForBook('b1', 'online');
    context.setActiveBook({ id: 'b2', title: 'Other' }, 'offline');
    const { answer } = await asked(books.loadContent('b1', 'c1', { book }), '/pwa/book/loadContent/sara', { contentHtml: 'x' });
    expect(answer.contentHtml).toBe('x');
  });

  it.each([200, 502])('is no lost connection when the server answers %i with what nobody can read', async (status) => {
    const { books, expectCall } = libraryWithServer();
    const answer = firstValueFrom(books.loadContent('b1', 'c1'));
    // A `ProgressEvent` usually means a broken line, but here a status did arrive, so the text
    // must not blame the connection.
    expectCall('/pwa/book/loadContent/sara').error(new ProgressEvent('error'), { status });
    expect(await answer).toEqual({ error: 'Could not load content.' });
  });

  it('is nowhere when a book is read offline that is not on the device', async () => {
    const { books, asked, setOnline } = libraryWithServer();
    const path = '/pwa/book/loadContent/sara';
    // Offline mode without a package still tries the server. Its status 0 gives the general text
    // here, where the online read above gives `noInternetMessage`, because this source may fall
    // back.
    expect((await asked(books.loadContent('b1', 'c1', offline), path, 0)).answer).toEqual({ error: 'Could not load content.' });
    setOnline(false);
    expect(await firstValueFrom(books.loadContent('b1', 'c1', offline))).toEqual({ error: 'Could not load content.' });
    expect(await firstValueFrom(books.loadContentOutline('b1', 'c1', offline))).toEqual({
      error: 'Could not load content outline.',
    });
    // A failed table of contents keeps an empty `list` beside its `error`, so that callers can go
    // through it either way.
    expect(await firstValueFrom(books.loadToc('b1', 0, offline))).toEqual({
      list: [],
      error: 'Could not load table of contents.',
    });
  });

  // These replies arrive as successful calls without an article. The server's own message wins, a
  // refusal without words gets the general text, and a known code gets its own.
  it.each<[Reply, string]>([
    [{ success: false, message: 'Not in your subscription' }, 'Not in your subscription'],
    [{ success: false }, 'Could not load content.'],
    [{ ready: false, code: 'BOOK_UPDATING' }, 'مرجع مورد نظر در حال به‌روزرسانی است'],
  ])('never takes the refusal %j for an empty article', async (reply, text) => {
    const { books, asked } = libraryWithServer();
    const { answer } = await asked(books.loadContent('b1', 'c1'), '/pwa/book/loadContent/sara', reply);
    expect(answer.error).toBe(text);
  });

  it('asks guests to sign in, but for outlines of publishers', async () => {
    const { books, asked } = libraryWithServer({ user: '' });
    expect(await firstValueFrom(books.loadContent('b1', 'c1'))).toEqual({ error: 'Not authenticated' });
    const path = '/pwa/book/loadContentOutline/guest';
    const outline = { outlineHtml: '<ul><li>One</li></ul>' };
    // The guest's outline request goes out under `guest` in the path. With the same outline, a
    // publisher's book opens it, while the `uptodate2` book below leads to the login with a way
    // back to the outline.
    const publisher = books.resolveContentEntryRoute('b1', 'c1', 'Sepsis', false, { book });
    expect((await asked(publisher, path, outline)).answer).toEqual({ type: 'outline' });
    const reference = books.resolveContentEntryRoute('b1', 'c1', 'Sepsis', false, { book: { ...book, type: 'uptodate2' } });
    const { answer } = await asked(reference, path, outline);
    expect(answer).toMatchObject({ type: 'login', returnUrl: expect.stringContaining('/content-outline?bookId=b1') });
  });
});

it('hands an outline on to the page that shows it, once and to the same reader', async () => {
  const { books, asked, openCalls } = libraryWithServer();
  const path = '/pwa/book/loadContentOutline/sara';
  const outline = { outlineHtml: '<a>Treatment</a>' };
  expect((await asked(books.hasContentOutline('b1', 'c1'), path, outline)).answer).toBe(true);
  expect(await firstValueFrom(books.loadContentOutline('b1', 'c1'))).toEqual(outline);
  expect(openCalls()).toEqual([]);
  // Needs a new call, since the read above has used up the kept outline. The last two lines keep
  // c1 again and then ask for c2, which must not receive it.
  await asked(books.loadContentOutline('b1', 'c1'), path, outline);
  await asked(books.hasContentOutline('b1', 'c1'), path, outline);
  await asked(books.loadContentOutline('b1', 'c2'), path, outline);
});

describe('a long table of contents', () => {
  const node = (id: number) => ({ id, title: `Chapter ${id}`, hasChild: 0, contentId: String(id) });

  it('comes in pages, and ends when the server does not go on', async () => {
    const { books, expectCall } = libraryWithServer();
    const level = firstValueFrom(books.loadToc('b1'));
    // No `nextOffset` is given, so the next page starts at the number of entries received, 1.
    expectCall('/pwa/book/loadToc').flush({ list: [node(1)], hasMore: true, parentName: 'Root' });
    // The next request is sent only after the awaited first page has passed through its promises,
    // so `expectCall` would come too early without this.
    await settled();
    const second = expectCall('/pwa/book/loadToc');
    expect(second.request.body).toMatchObject({ tocOffset: 1 });
    // Claims more, yet offers no entries and an offset equal to the one just asked for. Reading
    // must stop here, with `parentName` still the one from the first page.
    second.flush({ list: [], hasMore: true, nextOffset: 1 });
    expect(await level).toMatchObject({ parentName: 'Root', list: [{ id: 1 }] });
  });

  it('is not empty when the server refuses it', async () => {
    const { books, asked } = libraryWithServer();
    const { answer } = await asked(books.loadToc('b1'), '/pwa/book/loadToc', { success: false, message: 'Token user mismatch' });
    expect(answer.error).toContain('خارج شوید');
  });

  it('fails whole when one page fails', async () => {
    const { books, expectCall } = libraryWithServer();
    const level = firstValueFrom(books.loadToc('b1'));
    expectCall('/pwa/book/loadToc').flush({ list: [node(1)], hasMore: true });
    await settled();
    // The entry of the first page is dropped too: half a level would look like a complete one.
    expectCall('/pwa/book/loadToc').flush(null, { status: 500, statusText: '' });
    expect(await level).toMatchObject({ list: [], error: 'Could not load table of contents.' });
  });
});
