import { firstValueFrom } from 'rxjs';
import { localDataReadErrorMessage, noInternetMessage } from '../../core/messages';
import { libraryWithServer, settled } from '../testing/library-with-server';

const book = { id: 'b1', title: 'Ward Medicine', type: 'springer', folderName: 'Ward_Medicine' };
const packages = [{ bookId: 'b1', folderName: 'Ward_Medicine' }];
const offline = { book, offlineMode: 'offline' as const };

describe('where an article comes from', () => {
  afterEach(() => {
    delete (window as { talvoraDownload?: unknown }).talvoraDownload;
    delete (window as { process?: unknown }).process;
  });

  const inShell = (operations: object = {}) => {
    const none = async () => ({ error: 'not asked' });
    const article = async (folder: string, id: string) => ({ contentId: id, title: folder, contentHtml: '<p>from the package</p>' });
    const bridge = { loadLocalToc: none, getLocalBookContent: none, searchLocalBook: none, getGenericBookContent: article };
    Object.assign(window, { talvoraDownload: { ...bridge, ...operations }, process: { type: 'renderer' } });
  };

  it('is the server, with the words of a refusal', async () => {
    const { books, asked } = libraryWithServer();
    const path = '/pwa/book/loadContent/sara';
    const { answer, body } = await asked(books.loadContent('b1', 'c1'), path, { contentHtml: '<p>Hello</p>' });
    expect(answer.contentHtml).toBe('<p>Hello</p>');
    expect(body).toMatchObject({ bookId: 'b1', contentId: 'c1', username: 'sara' });
    expect((await asked(books.loadContent('b1', 'c1'), path, 403)).answer).toEqual({ error: 'refused 403' });
    const conflict = await asked(books.loadContent('b1', 'c1'), path, { error: 'Token user mismatch' });
    expect(conflict.answer.error).toContain('خارج شوید');
  });

  it('is the package when the book is read offline, and its answer is final', async () => {
    inShell();
    const { books, openCalls } = libraryWithServer({ packages, user: '' });
    expect(await firstValueFrom(books.loadContent('b1', 'c1', offline))).toMatchObject({ contentHtml: '<p>from the package</p>' });
    inShell({ getGenericBookContent: async () => ({ error: 'row missing' }) });
    expect(await firstValueFrom(books.loadContent('b1', 'c1', offline))).toEqual({ error: localDataReadErrorMessage });
    expect(openCalls()).toEqual([]);
  });

  it('is the server for an older edition, whatever is on the device', async () => {
    inShell();
    const { books, asked, setOnline } = libraryWithServer({ packages });
    const older = { ...offline, archiveFolderName: 'uptodate_202501' };
    const { body } = await asked(books.loadContent('b1', 'c1', older), '/pwa/book/loadContent/sara', { contentHtml: 'x' });
    expect(body['archiveFolderName']).toBe('uptodate_202501');
    setOnline(false);
    expect(await firstValueFrom(books.loadContent('b1', 'c1', older))).toEqual({ error: noInternetMessage });
  });

  it('asks guests to sign in, but for outlines of publishers', async () => {
    const { books, asked } = libraryWithServer({ user: '' });
    expect(await firstValueFrom(books.loadContent('b1', 'c1'))).toEqual({ error: 'Not authenticated' });
    const path = '/pwa/book/loadContentOutline/guest';
    const outline = { outlineHtml: '<ul><li>One</li></ul>' };
    const publisher = books.resolveContentEntryRoute('b1', 'c1', 'Sepsis', false, { book });
    expect((await asked(publisher, path, outline)).answer).toEqual({ type: 'outline' });
    const reference = books.resolveContentEntryRoute('b1', 'c1', 'Sepsis', false, { book: { ...book, type: 'uptodate2' } });
    const { answer } = await asked(reference, path, outline);
    expect(answer).toMatchObject({ type: 'login', returnUrl: expect.stringContaining('/content-outline?bookId=b1') });
  });
});

describe('a long table of contents', () => {
  const node = (id: number) => ({ id, title: `Chapter ${id}`, hasChild: 0, contentId: String(id) });

  it('comes in pages, and ends when the server does not go on', async () => {
    const { books, expectCall } = libraryWithServer();
    const level = firstValueFrom(books.loadToc('b1'));
    expectCall('/pwa/book/loadToc').flush({ list: [node(1)], hasMore: true, parentName: 'Root' });
    await settled();
    const second = expectCall('/pwa/book/loadToc');
    expect(second.request.body).toMatchObject({ tocOffset: 1 });
    second.flush({ list: [], hasMore: true, nextOffset: 1 });
    expect(await level).toMatchObject({ parentName: 'Root', list: [{ id: 1 }] });
  });

  it('fails whole when one page fails', async () => {
    const { books, expectCall } = libraryWithServer();
    const level = firstValueFrom(books.loadToc('b1'));
    expectCall('/pwa/book/loadToc').flush({ list: [node(1)], hasMore: true });
    await settled();
    expectCall('/pwa/book/loadToc').flush(null, { status: 500, statusText: '' });
    expect(await level).toMatchObject({ list: [], error: 'Could not load table of contents.' });
  });
});

it('asks for each picture once, by ids that are ids', async () => {
  const { books, asked } = libraryWithServer();
  const { body, answer } = await asked(books.loadBookImages('b1', [' 12 ', '12', 'a/b', '']), '/pwa/book/loadBookImages', { images: [{ id: '12' }] });
  expect(body['imageIds']).toEqual(['12']);
  expect(answer).toEqual([{ id: '12' }]);
});
