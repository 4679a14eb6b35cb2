/*
 * Checks the two ways a downloaded document is shown: as text on a phone, and in a frame of its
 * own where the shell can serve it. Platform and device calls are faked, while the service itself
 * runs unchanged.
 */
import { Capacitor } from '@capacitor/core';
import { TestBed } from '@angular/core/testing';
import { talvoraBooksWeb } from '../../core/platform/talvora-books-web';
import { sanitiseHtml } from '../../toolkit/html/sanitise';
import { extractArticleBody } from './content/article-body';
import { SanfordOfflineContent } from './offline-content.service';

/**
 * The picture shows whether addresses are rewritten with '%20' intact, the script whether
 * sanitising removes it.
 */
const html = `<main id="content"><img src="sanford-asset://sanford/guide/curve%201.png"><script>alert(1)</script></main>`;
const files = 'capacitor://localhost/_capacitor_file_/books';

// The faked platform and globals would otherwise carry over into the next test.
afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

it('gives a phone the text of a document with its pictures, and tools an address', async () => {
  vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('ios');
  vi.spyOn(talvoraBooksWeb, 'getSanfordAssetBaseUrl').mockResolvedValue({ baseUrl: files });
  const register = vi.spyOn(talvoraBooksWeb, 'registerSanfordDocumentFrame');
  const content = TestBed.inject(SanfordOfflineContent);
  // Even a ready frame address must not be used on a phone when there is HTML.
  for (const documentFrameUrl of [undefined, `${files}/page.html`]) {
    const page = await content.prepareOfflineRenderedContent({ html, documentFrameUrl, cacheKey: 'a' });
    expect(page).toMatchObject({ isToolFrame: false });
    expect(page.documentFrameUrl).toBeUndefined();
    expect(sanitiseHtml(extractArticleBody(page.html!))).toBe(`<img src="${files}/guide/curve%201.png">`);
  }
  expect(register).not.toHaveBeenCalled();
  // The query has to survive the move to the file address.
  const toolUrl = 'sanford-asset://sanford/guide/dose.html?table=a';
  const tool = await content.prepareOfflineRenderedContent({ html, toolUrl, cacheKey: 'a' });
  expect(tool).toEqual({ toolUrl: `${files}/guide/dose.html?table=a`, isToolFrame: true });
});

it('has the shell serve a document apart from the app', async () => {
  vi.stubGlobal('process', { type: 'renderer' });
  const url = 'http://guide.localhost/page';
  vi.stubGlobal('talvoraDownload', { registerSanfordDocumentFrame: async () => ({ url }) });
  // No tool is named, so the page counts as a document and is registered with the shell.
  const page = await TestBed.inject(SanfordOfflineContent).prepareOfflineRenderedContent({ html, cacheKey: 'a' });
  expect(page).toEqual({ html, documentFrameUrl: url, isToolFrame: false });
});
