/*
 * The tests set an address, build a library with a simulated server and run the early request,
 * then compare what loadContent receives with the calls that reached the server. The reading of
 * addresses is checked alone first, then how an early answer is used, and last who must neither
 * get nor cause one.
 */
import { firstValueFrom } from 'rxjs';
import { Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { articleCallKey } from '../core/settings/storage-keys';
import { libraryWithServer } from '../library/testing/library-with-server';
import { articleOfAddress, askForOpenedArticle } from './early-page';

describe('the article that an address opens', () => {
  const path = '/pwa/book/loadContent/sara';
  const complete = { firstName: 'Sara', lastName: 'Amini', phone: '09120000000', expertiseId: '1' };
  const before = window.location.href;

  // The address is written first because askForOpenedArticle reads window.location at the moment
  // it is called. A later change would not be seen, and no article would be asked for.
  const openAt = (situation: Parameters<typeof libraryWithServer>[0]) => {
    history.replaceState(null, '', '/book-content?bookId=b1&contentId=c1');
    const library = libraryWithServer(situation);
    askForOpenedArticle(TestBed.inject(Injector));
    return library;
  };

  afterEach(() => history.replaceState(null, '', before));

  it.each([
    ['/book-content?bookId=b&contentId=c&title=T', { bookId: 'b', contentId: 'c' }],
    ['/content-viewer?bookId=b&contentId=c&archiveFolderName=old', { bookId: 'b', contentId: 'c', archiveFolderName: 'old' }],
    ['/content-viewer?bookId=b&contentId=c&openGraphicId=g', null],
    ['/book-content?bookId=b', null],
    ['/bookhub?bookId=b&contentId=c', null],
  ])('is read from %s', (address, article) => {
    expect(articleOfAddress(new URL(address, 'https://talvora.test'))).toEqual(article);
  });

  it('is asked for once, and answered again only by the server', async () => {
    const { books, expectCall, openCalls } = openAt({ userFields: complete });
    const call = expectCall(path);
    const answer = firstValueFrom(books.loadContent('b1', 'c1'));
    // The page's load has joined the request under way. Had it sent a second one, that would be
    // listed as open here.
    expect(openCalls()).toEqual([]);
    call.flush({ contentHtml: '<p>Early</p>' });
    expect((await answer).contentHtml).toBe('<p>Early</p>');
    void firstValueFrom(books.loadContent('b1', 'c1'));
    expectCall(path).flush({ contentHtml: '<p>Late</p>' });
  });

  it.each([
    ['is taken from the host page, which asked for it before the app was there', { contentHtml: '<p>First</p>' }],
    ['is asked for when the host page got no answer', null],
  ])('%s', async (_, reply) => {
    const { books, expectCall, openCalls } = openAt({ userFields: complete });
    expectCall(path);
    const call = JSON.parse(localStorage.getItem(articleCallKey)!) as { path: string; body: object };
    expect(call.body).toMatchObject({ username: 'sara', token: '' });
    // The call that openAt left in storage has an empty token and is completed here as the host
    // page would do it. Overwriting keys that the spread brought in keeps their order in the JSON
    // text.
    const body = { ...call.body, token: 't', bookId: 'b1', contentId: 'c1' };
    const talvoraEarlyCall = { call: JSON.stringify([call.path, body]), answer: Promise.resolve(reply) };
    vi.stubGlobal('talvoraEarlyCall', talvoraEarlyCall);
    askForOpenedArticle(TestBed.inject(Injector));
    const answer = firstValueFrom(books.loadContent('b1', 'c1'));
    // When the reply is null, the load turns to the server only after this promise has settled, so
    // a call can be expected only afterwards.
    await talvoraEarlyCall.answer;
    vi.unstubAllGlobals();
    if (reply) expect(openCalls()).toEqual([]);
    else expectCall(path).flush({ contentHtml: '<p>Second</p>' });
    expect((await answer).contentHtml).toBe(reply?.contentHtml ?? '<p>Second</p>');
  });

  it('is never shown to another person', () => {
    const { books, auth, expectCall } = openAt({ userFields: complete });
    expectCall(path).flush({ contentHtml: '<p>For Sara</p>' });
    // Sara's answer has arrived but is still unused when the person changes, so the next load must
    // go to omid's own path.
    auth.setSession({ user: { username: 'omid', token: 'o', isCompleteInfo: true } });
    void firstValueFrom(books.loadContent('b1', 'c1'));
    expectCall('/pwa/book/loadContent/omid');
  });

  it.each([
    ['guests', { user: '' }],
    ['a person whose profile is incomplete', {}],
  ])('is not asked for by %s', (_, situation) => {
    expect(openAt(situation).openCalls()).toEqual([]);
  });
});
