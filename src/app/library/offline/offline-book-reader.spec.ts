/*
 * Runs the reader service against a shell whose answers each test chooses, with three books set up
 * as packages. The tests cover articles, outlines and searches, both when they succeed and when
 * the shell refuses, rejects or is absent. A test sets up its shell first and then calls `reader`,
 * so the service sees that shell when it asks. Articles and full-text searches are also checked
 * for the debug record they leave on the service.
 */
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { localDataReadErrorMessage } from '../../core/texts';
import { libraryWithServer } from '../testing/library-with-server';
import { shellThatReads } from '../testing/shell-that-reads';
import { OfflineBookReaderService } from './offline-book-reader.service';
import { offlineDebugText } from './offline-diagnostics';

/**
 * The capitals and the closing blank in the type are deliberate test input: the book must still be
 * treated as the clinical reference.
 */
const reference = { id: 'r1', title: 'Reference', type: 'UpToDate2 ', folderName: 'Reference' };
/**
 * A generic book that is not from a publisher, so it has no outline.
 */
const journal = { id: 'j1', title: 'Journal', type: 'journal', folderName: 'Journal' };
/**
 * Differs from the journal in its type, which is what gives it an outline.
 */
const publisher = { ...journal, id: 'o1', type: 'oxford', folderName: 'Oxford' };

/**
 * The library has to be set up before the service is injected, because the service takes its
 * download manager at creation.
 */
function reader(): OfflineBookReaderService {
  libraryWithServer({ packages: [reference, journal, publisher].map(({ id, folderName }) => ({ bookId: id, folderName })) });
  return TestBed.inject(OfflineBookReaderService);
}

// The service logs the failures that these tests provoke; silencing the console keeps them out of
// the output.
beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => undefined));
// Leftover globals would reach the next test, and the browser case below needs a window without a
// shell.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

describe('an article of a package', () => {
  const read = (reply: () => object) => {
    shellThatReads({
      getLocalBookContent: reply,
      // Knows a single file, so a different name behaves like a cache entry that has gone.
      readOfflineContentCache: (file) => (file === 'a.html' ? { contentHtml: '<p>Long</p>' } : {}),
    });
    const service = reader();
    // The record is read after the article has arrived, when its last stage has been written.
    return firstValueFrom(service.loadContent(reference, 5)).then((article) => ({
      article,
      debug: service.lastOfflineContentDebug,
    }));
  };

  it('comes with the data of its pathway, if they can be read', async () => {
    // The capital ID and the single quotes check that the script is found however its attributes
    // are written.
    const html = (data: string) => ({
      contentHtml: `<p>Steps</p><script type="application/json" ID='pathway-manifest'>${data}</script>`,
    });
    expect((await read(() => html('{"start":1}'))).article).toMatchObject({ success: true, pathwayManifest: { start: 1 } });
    // Broken pathway data cost the article its manifest but not its text, so no error is expected.
    const { article } = await read(() => html('{broken'));
    expect(article.error).toBeUndefined();
    expect(article.pathwayManifest).toBeUndefined();
  });

  it('may wait in a file', async () => {
    expect((await read(() => ({ contentHtmlCacheFile: 'a.html' }))).article.contentHtml).toBe('<p>Long</p>');
    // A file that is gone must give an error and not an article without text.
    expect((await read(() => ({ contentHtmlCacheFile: 'gone.html' }))).article).toEqual({ error: localDataReadErrorMessage });
  });

  // Each row holds an answer of the shell and the debug fields it must leave. Text made of blanks
  // counts as an error too, though the row expects no further fields.
  it.each<[string, () => object, object]>([
    [
      'is damaged',
      () => ({ error: 'no row', debug: { stage: 'row-missing', rowFound: false } }),
      { stage: 'row-missing', rowFound: false, error: 'no row' },
    ],
    ['cannot be opened', () => Promise.reject(new Error('disk')), { stage: 'native-exception', nativeError: 'disk' }],
    ['has no text', () => ({ title: 'Sepsis', contentHtml: ' ' }), {}],
  ])('is never empty when it %s', async (_, reply, told) => {
    const { article, debug } = await read(reply);
    expect(article.error).toBeTruthy();
    // The topic was asked for as the number 5 and is recorded as the string '5'.
    expect(debug).toMatchObject({ contentId: '5', folderName: 'Reference', mode: 'full', packageReady: true, ...told });
  });

  it('is refused in a browser, and support can see why', async () => {
    // No shell is set up here, so the bridge is missing although the package is there.
    const service = reader();
    expect(await firstValueFrom(service.loadContent(reference, 5))).toEqual({ error: localDataReadErrorMessage });
    expect(offlineDebugText(service.lastOfflineContentDebug).split('\n')).toContain('bridge: false');
  });
});

it('has outlines of publishers only, and asks for no others', async () => {
  const getGenericBookOutline = vi.fn(() => ({ outlineHtml: '<ul></ul>' }));
  shellThatReads({ getGenericBookOutline });
  const service = reader();
  expect(await firstValueFrom(service.loadContentOutline(journal, 1))).toMatchObject({ success: true, outlineHtml: '' });
  // Has to come before the publisher is asked, since that call does reach the shell.
  expect(getGenericBookOutline).not.toHaveBeenCalled();
  expect(await firstValueFrom(service.loadContentOutline(publisher, 1))).toMatchObject({ outlineHtml: '<ul></ul>' });
});

it('does without the package in a shell that cannot search', () => {
  shellThatReads();
  const service = reader();
  expect(service.shouldUseOfflineData(reference, 'offline')).toBe(true);
  expect(service.shouldUseOfflineData(reference, 'online')).toBe(false);
  // Taking away this one function is enough for the bridge to count as unavailable, even with the
  // package ready.
  delete (window as unknown as { talvoraDownload: { searchLocalBook?: unknown } }).talvoraDownload.searchLocalBook;
  expect(service.shouldUseOfflineData(reference, 'offline')).toBe(false);
});

describe('a search in a package', () => {
  // Returns the pending hits and a function for the record, so a test can look at both after a
  // failure.
  const search = (searchGenericBook: () => object) => {
    shellThatReads({ searchGenericBook });
    const service = reader();
    const hits = firstValueFrom(service.searchGenericBookFts(journal, ' sepsis '));
    // Waits for the search to end and swallows its rejection, because the final stage is recorded
    // only then.
    return { hits, debug: () => hits.catch(() => undefined).then(() => service.lastOfflineSearchDebug) };
  };

  it('finds articles, the best titles first', async () => {
    // The first hit has the word in its text, the second in its title, and the title is expected
    // to win. Removing the tags must leave '2.5' in one piece, and the escaped sign must survive
    // as '<0.5'.
    const found = [
      { contentId: 1, title: 'Shock', content: 'early&nbsp;<b>sepsis</b>: <b>2</b>.<b>5</b> mg if &lt;0.5', ftsRank: -2 },
      { contentId: 2, title: 'Sepsis', content: '', ftsRank: -1 },
    ];
    const { hits, debug } = search(() => ({ ftsResult: found }));
    expect(await hits).toMatchObject([{ id: '2' }, { id: '1', subtitle: 'early sepsis: 2.5 mg if <0.5', bookTitle: 'Journal' }]);
    expect(await debug()).toMatchObject({ searchText: 'sepsis', stage: 'ok', resultCount: 2 });
  });

  it('says what went wrong', async () => {
    // An error told by the package reaches the subscriber in its own words.
    const refused = search(() => ({ error: 'no index' }));
    await expect(refused.hits).rejects.toThrow('no index');
    expect(await refused.debug()).toMatchObject({ stage: 'native-error', error: 'no index' });
    // An empty message would show nothing, so the general search text is expected in its place.
    const broken = search(() => Promise.reject(new Error('')));
    await expect(broken.hits).rejects.toThrow('جستجوی آفلاین ناموفق بود.');
    expect(await broken.debug()).toMatchObject({ stage: 'native-exception' });
  });
});

it('finds topics and graphics of the clinical reference', async () => {
  const asked: object[] = [];
  // Notes the query before answering, so the test can check what was sent as well as what came
  // back.
  shellThatReads({ searchLocalBook: (_, query) => (asked.push(query), { searchResult: [{ contentId: 7, title: 'Doses' }] }) });
  const found = await firstValueFrom(reader().searchLocalBook(reference, { searchText: ' dose ', searchGroup: 'graphic' }));
  expect(found).toEqual([
    { id: '7', title: 'Doses', source: 'uptodate', bookId: 'r1', bookTitle: 'Reference', resultKind: 'graphic' },
  ]);
  // The text arrives trimmed, and the group 'graphic' becomes 'G' with a matching `searchType`.
  expect(asked).toMatchObject([{ searchText: 'dose', uptodateGroup: 'G', searchType: 'graphic', justTocSearch: false }]);
});

it('fails when the package of the clinical reference could not be searched', async () => {
  // Covers a told error and a rejected call. Both must end in the general text on local data, not
  // in 'no index' or 'locked', and not in an empty list that would look like no match.
  for (const answer of [() => ({ error: 'no index' }), () => Promise.reject(new Error('locked'))]) {
    shellThatReads({ searchLocalBook: answer, loadLocalSuggestions: answer });
    await expect(firstValueFrom(reader().searchLocalBook(reference, { searchText: 'dose' }))).rejects.toThrow('اطلاعات محلی');
    await expect(firstValueFrom(reader().loadLocalSuggestions(reference, 'dos'))).rejects.toThrow('اطلاعات محلی');
  }
});
