/*
 * Tests what BookService gives for pictures, films, PDFs, abstracts, graphic panels and searches
 * when the server answers, refuses or fails, and when a package on the device is read instead.
 * libraryWithServer builds the service with a server that the test answers for, and shellThatReads
 * sets what the device's reader returns. A reply that is an object is the body of the answer; a
 * number is a failed call with that status, where 0 ends in the message about missing internet.
 */
import { gzipSync, strToU8 } from 'fflate/browser';
import { firstValueFrom, type Observable } from 'rxjs';
import { noInternetMessage } from '../../core/texts';
import type { BookRequestOptions } from '../records/book-request';
import { libraryWithServer, settled, type Reply } from '../testing/library-with-server';
import { shellThatReads } from '../testing/shell-that-reads';
import type { BookService } from './book.service';

/**
 * The id and the folder name match the entry in `packages`, so a library built with that list has
 * this book on the device.
 */
const book = { id: 'b1', title: 'Ward Medicine', type: 'springer', folderName: 'Ward_Medicine' };
const packages = [{ bookId: 'b1', folderName: 'Ward_Medicine' }];
/**
 * `as const` keeps the literal type 'offline', which would otherwise widen to string.
 */
const offline = { book, offlineMode: 'offline' as const };
/**
 * Each byte needs two digits: 10 must become '0a', or all digits after it would pair up wrongly.
 */
const hexOf = (bytes: Uint8Array) => Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');

// Stubbed globals outlive a test, so without this one test's stubs would still answer in the next.
afterEach(() => vi.unstubAllGlobals());

it('asks for each picture once, by ids that are ids, and not for more than the server takes', async () => {
  const { books, asked } = libraryWithServer();
  const path = '/pwa/book/loadBookImages';
  // Of four ids one is left: ' 12 ' is trimmed, '12' is then a repeat, and 'a/b' and '' are no
  // ids.
  const { body, answer } = await asked(books.loadBookImages('b1', [' 12 ', '12', 'a/b', '']), path, { images: [{ id: '12' }] });
  expect(body['imageIds']).toEqual(['12']);
  expect(answer).toEqual([{ id: '12' }]);
  // 600 different ids, given as numbers, show the limit of 500 in one request.
  const many = await asked(
    books.loadBookImages(
      'b1',
      Array.from({ length: 600 }, (_, id) => id),
    ),
    path,
    { images: [] },
  );
  expect(many.body['imageIds']).toHaveLength(500);
});

describe('what cannot be had', () => {
  // Each row holds a name, the read, its path and the empty answer: [] for lists, null for single
  // things.
  const reads: [string, (books: BookService) => Observable<unknown>, string, unknown][] = [
    ['pictures', (books) => books.loadBookImages('b1', ['1']), '/pwa/book/loadBookImages', []],
    ['a film', (books) => books.loadBookVideo('b1', 'beat.MP4'), '/pwa/book/loadVideo', null],
    ['graphics', (books) => books.loadContentGraphics('b1', 'c1'), '/pwa/book/loadContentGraphics/sara', []],
    ['people', (books) => books.loadContentContributors('b1', 'c1'), '/pwa/book/loadContentContributors/sara', []],
    ['an abstract', (books) => books.loadContentAbstract('b1', 'c1', 1), '/pwa/book/loadAbstracts', null],
  ];
  it.each(reads)('%s: the answer is empty after a refusal and a failure', async (_, read, path, nothing) => {
    const { books, asked } = libraryWithServer();
    // The four ways to get nothing: a refusal, an answer without the expected field, a server
    // error and a lost connection.
    for (const reply of [{ error: 'closed' }, {}, 500, 0] satisfies Reply[]) {
      expect((await asked(read(books), path, reply)).answer).toEqual(nothing);
    }
  });

  it('a PDF is missing after a refusal only, not when the server did not answer', async () => {
    const { books, asked } = libraryWithServer();
    const read = (reply: Reply) => asked(books.loadSinglePdf('b1', 'p1'), '/pwa/book/loadSinglePdf', reply);
    // null says that the server answered and has no PDF. A failure must reject instead, so that
    // the two can be told apart.
    for (const reply of [{ error: 'closed' }, {}]) expect((await read(reply)).answer).toBeNull();
    for (const failure of [500, 0]) await expect(read(failure)).rejects.toThrow();
  });

  it('is not even asked for by guests, and a PDF sends them to the sign-in', async () => {
    // An empty user name makes a guest.
    const { books, openCalls } = libraryWithServer({ user: '' });
    expect(await firstValueFrom(books.loadContentGraphics('b1', 'c1'))).toEqual([]);
    expect(await firstValueFrom(books.loadBookVideo('b1', 'beat.mp4'))).toBeNull();
    await expect(firstValueFrom(books.loadSinglePdf('b1', 'p1'))).rejects.toThrow('Not authenticated');
    // Stands last, so it covers all three reads: none of them opened a call.
    expect(openCalls()).toEqual([]);
  });
});

// The refusal's own text, the status and the missing connection each reach the caller as an error
// message. An empty list would claim that the book does not contain the word.
it.each<[Reply, string]>([
  [{ error: 'closed' }, 'closed'],
  [503, 'refused 503'],
  [0, noInternetMessage],
])('a search that ends in %j is not one without hits', async (reply, text) => {
  const { books, asked } = libraryWithServer();
  await expect(asked(books.searchBookFts('b1', 'Ward', 'sepsis'), '/pwa/book/ftsSearch', reply)).rejects.toThrow(text);
});

it('asks the server for what a package lacks, and says that this needs the internet', async () => {
  // Hides the shared book on purpose of this test's own package, whose folder is 'Heart' in both
  // places.
  const book = { id: 'b1', title: 'Heart', type: 'springer', folderName: 'Heart' };
  const offline = { book, offlineMode: 'offline' as const };
  // The package is there but lacks both things: its picture list is empty and its PDF read reports
  // an error.
  shellThatReads({ loadGenericBookImages: () => ({ images: [] }), loadGenericBookPdf: () => ({ error: 'none' }) });
  const { books, expectCall, setOnline } = libraryWithServer({ packages: [{ bookId: 'b1', folderName: 'Heart' }] });
  /** The package is asked first. */
  const then = async <T>(question: Observable<T>, path: string, reply: object) => {
    const answer = firstValueFrom(question);
    // Lets the read of the package end. The server is asked only after it, so expectCall would
    // find no call any earlier.
    await settled();
    expectCall(path).flush(reply);
    return answer;
  };
  const film = await then(books.loadBookVideo('b1', 'beat.mp4', offline), '/pwa/book/loadVideo', { video: { binary: '00' } });
  // The hex text '00' is one zero byte, which is 'AA==' in base64; the server sends hex, the
  // player gets a data URL.
  expect(film).toBe('data:video/mp4;base64,AA==');
  const pdf = await then(books.loadSinglePdf('b1', 'p1', offline), '/pwa/book/loadSinglePdf', { pdf: { base64: 'AA' } });
  expect(pdf).toMatchObject({ base64: 'AA' });
  // The same two gaps without a connection: the film is null, while the PDF fails with the reason.
  setOnline(false);
  expect(await firstValueFrom(books.loadBookVideo('b1', 'beat.mp4', offline))).toBeNull();
  await expect(firstValueFrom(books.loadSinglePdf('b1', 'p1', offline))).rejects.toThrow(noInternetMessage);
});

it('plays films of a package, in whatever form they are kept', async () => {
  const { books } = libraryWithServer({ packages, online: false });
  const film = async (record: object) => {
    // Returns the record under whatever id was asked for, so the test does not depend on how the
    // service names a film.
    shellThatReads({ loadGenericBookImages: (_: string, [id]: string[]) => ({ images: [{ id, ...record }] }) });
    return firstValueFrom(books.loadBookVideo('b1', 'beat.mp4', offline));
  };
  expect(await film({ base64: 'data:video/mp4;base64,AAAA' })).toBe('data:video/mp4;base64,AAAA');
  // Bare base64 gets a data URL with the type of the record, webm, not the mp4 of the file name.
  expect(await film({ base64: 'AAAA', type: 'webm' })).toBe('data:video/webm;base64,AAAA');
  expect(await film({ base64: ' ' })).toBeNull();
  const notAFilm = await firstValueFrom(books.loadBookVideo('b1', 'beat.mov', offline));
  expect(notAFilm).toBeNull();
});

// The package is on the device and the mode is offline, yet each read must go to the server: the
// folder of an older edition outranks both.
it.each<[string, (books: BookService, options: BookRequestOptions) => Observable<unknown>, string]>([
  ['pictures', (books, options) => books.loadBookImages('b1', ['1'], options), '/pwa/book/loadBookImages'],
  ['graphics', (books, options) => books.loadContentGraphics('b1', 'c1', options), '/pwa/book/loadContentGraphics/sara'],
  ['people', (books, options) => books.loadContentContributors('b1', 'c1', options), '/pwa/book/loadContentContributors/sara'],
  ['an abstract', (books, options) => books.loadContentAbstract('b1', 'c1', 1, options), '/pwa/book/loadAbstracts'],
  ['a panel', (books, options) => books.loadGraphicPanels('b1', ['7'], options), '/pwa/book/loadContent/sara'],
  ['pictures of a panel', (books, options) => books.loadGraphics('b1', '7', ['7'], options), '/pwa/book/loadImages'],
])('asks for %s of an older edition by its folder, whatever lies on the device', async (_, read, path) => {
  shellThatReads({});
  const { books, asked } = libraryWithServer({ packages });
  // One reply serves all rows, as only the request body is checked.
  const images = [{ id: '7', binary: '00', type: 'png' }];
  // The blanks around the folder name show that it is trimmed before it is sent.
  const { body } = await asked(read(books, { ...offline, archiveFolderName: ' utd_202506 ' }), path, {
    contentHtml: 'x',
    images,
  });
  expect(body['archiveFolderName']).toBe('utd_202506');
});

it('keeps the abstracts of an article once they are there', async () => {
  const { books, asked, openCalls } = libraryWithServer();
  const abstracts = [{ citationInfo: { citationNumber: 3 }, abstractInfo: { title: 'Fluids in sepsis' } }];
  // Packs the list as the service expects it: JSON, then bytes, then gzip, then hex digits.
  const reply = { abstractsRecord: { gzip: hexOf(gzipSync(strToU8(JSON.stringify(abstracts)))) } };
  // The text '3' must find the citation whose number is 3.
  const { answer } = await asked(books.loadContentAbstract('b1', 'c1', '3'), '/pwa/book/loadAbstracts', reply);
  expect(answer?.title).toBe('Fluids in sepsis');
  // A second read of the same article opens no call; 'x' fits no citation, so the answer is null.
  expect(await firstValueFrom(books.loadContentAbstract('b1', 'c1', 'x'))).toBeNull();
  expect(openCalls()).toEqual([]);
});

describe('the panels of a topic', () => {
  /** Loads the panel of graphic 7 with these replies to its article, its pictures and their thumbnails. */
  async function panel(article: Reply, images: Reply, thumbs: Reply = 500) {
    const { books, http } = libraryWithServer();
    const panels = firstValueFrom(books.loadGraphicPanels('b1', ['7']));
    // A call may open only after the reply to an earlier one, so each round waits and then answers
    // whatever is open. match also takes the calls off the open list, so none is answered twice.
    for (let round = 0; round < 4; round++) {
      await settled();
      for (const call of http.match(({ url }) => url.includes('/pwa/book/load'))) {
        // Calls that are neither for the article nor for its pictures count as calls for
        // thumbnails.
        const reply = call.request.url.includes('loadContent')
          ? article
          : call.request.url.includes('loadImages')
            ? images
            : thumbs;
        if (typeof reply === 'number') call.flush(null, { status: reply, statusText: '' });
        else call.flush(reply);
      }
    }
    return (await panels)[0];
  }
  // The id 12 is what the `img` tags of both articles below point to, so this picture belongs in
  // either.
  const picture = { id: '12', binary: '00', type: 'png', text: 'Heart' };
  const url = 'data:image/png;base64,AA==';
  const table = { title: 'Doses', contentHtml: '<table><tr><td>1 g</td></tr></table><img src="12">' };
  const film = { title: 'Beat', contentHtml: '<div class="videoplayer" data-video-file="beat.mp4"></div><img src="12">' };

  it('bring their pictures with them', async () => {
    const shown = await panel(table, { images: [picture] });
    expect(shown).toMatchObject({ id: '7', title: 'Doses', isMovie: false });
    expect(shown.html).toContain('1 g');
    // The `src` of 12 has been replaced by the picture's data URL.
    expect(shown.html).toContain(url);
    // Thumbnails step in both when the pictures fail and, in the next check, when their list is
    // empty.
    expect((await panel(table, 500, { thumbs: [picture] })).html).toContain(url);
    expect((await panel(table, { images: [] }, { thumbs: [picture] })).html).toContain(url);
  });

  it('show a film by its first picture, or else by their text', async () => {
    // toEqual also shows that a film with a picture brings no `html`.
    expect(await panel(film, { images: [picture] })).toEqual({
      id: '7',
      title: 'Beat',
      isMovie: true,
      videoFile: 'beat.mp4',
      imageUrl: url,
    });
    // With no picture and no thumbnail, the text has to stand in.
    expect((await panel(film, 500)).html).toBeTruthy();
  });

  it('are a picture alone when there is no text, and at least a title', async () => {
    // Takes the id of the graphic itself, since without an article nothing refers to 12.
    const alone = { images: [{ ...picture, id: '7' }] };
    expect(await panel({ error: 'none' }, alone)).toEqual({ id: '7', title: 'Heart', imageUrl: url });
    // With every call failed, the title is made from the id and there is no picture.
    expect(await panel(500, 500)).toEqual({ id: '7', title: 'Graphic 7' });
  });
});

it('searches a book offline only where its package is, and says so', async () => {
  const { books, openCalls } = libraryWithServer();
  // Another type than the shared book has, as the two kinds lack a package with different
  // messages: this one is told to download the book, the other names the folder that is not ready.
  const reference = { ...offline, book: { ...book, type: 'uptodate2' } };
  await expect(firstValueFrom(books.searchBookFts('b1', 'Ward', 'sepsis', reference))).rejects.toThrow(
    'ابتدا کتاب را دانلود کنید',
  );
  await expect(firstValueFrom(books.searchBookFts('b1', 'Ward', 'sepsis', offline))).rejects.toThrow(
    'هنوز آماده نیست.\nپوشه: Ward_Medicine',
  );
  // Neither search turned to the server in place of the missing package.
  expect(openCalls()).toEqual([]);

  const downloaded = libraryWithServer({ packages });
  // The reader gives the id as the number 7; the result must carry it as text.
  shellThatReads({ searchLocalBook: () => ({ searchResult: [{ contentId: 7, title: 'Sepsis' }] }) });
  const found = await firstValueFrom(downloaded.books.searchBookFts('b1', 'Ward', 'sepsis', reference));
  expect(found).toMatchObject([{ id: '7', title: 'Sepsis' }]);
});
