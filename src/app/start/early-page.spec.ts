import { firstValueFrom } from 'rxjs';
import { Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { libraryWithServer } from '../library/testing/library-with-server';
import { articleOfAddress, askForOpenedArticle } from './early-page';

describe('the article that an address opens', () => {
  const path = '/pwa/book/loadContent/sara';
  const complete = { firstName: 'Sara', lastName: 'Amini', phone: '09120000000', expertiseId: '1' };
  const before = window.location.href;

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
    expect(openCalls()).toEqual([]);
    call.flush({ contentHtml: '<p>Early</p>' });
    expect((await answer).contentHtml).toBe('<p>Early</p>');
    void firstValueFrom(books.loadContent('b1', 'c1'));
    expectCall(path).flush({ contentHtml: '<p>Late</p>' });
  });

  it('is never shown to another person', () => {
    const { books, auth, expectCall } = openAt({ userFields: complete });
    expectCall(path).flush({ contentHtml: '<p>For Sara</p>' });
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
