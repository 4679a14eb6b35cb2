/*
 * Takes the PDF export through the desktop bridge, the Android plug-in and the page's own
 * printing, and then checks how a finished PDF is opened or downloaded. A test picks its way by
 * putting a bridge on the window or by mocking the platform name; with neither, the page prints.
 * Downloads are recorded at the anchor's click instead of taking place.
 */
import { Capacitor } from '@capacitor/core';
import { Directory, Encoding, Filesystem } from '@capacitor/filesystem';
import type { TalvoraBooksPlugin } from '../../core/platform/talvora-books';
import { talvoraBooksWeb } from '../../core/platform/talvora-books-web';
import { exportHtmlAsPdf } from './export-pdf';
import { saveOrOpenPdf } from './save-pdf';

const plugin: TalvoraBooksPlugin = talvoraBooksWeb;
const pdf = btoa('%PDF-1.7');
const shell = window as { talvoraDownload?: unknown };
const downloads: string[] = [];

beforeEach(() => {
  downloads.length = 0;
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    downloads.push(this.download);
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  // The export asks for the bridge before it looks at the platform, so one left behind would draw
  // the Android and printing tests to the desktop way.
  delete shell.talvoraDownload;
});

describe('exporting through the desktop shell', () => {
  // The bridge gets the title as it is; only the file name loses the colon. The book type is the
  // default, as none was passed.
  it('downloads what its bridge made', async () => {
    const generatePdfFromHtml = vi.fn().mockResolvedValue({ success: true, file: pdf });
    shell.talvoraDownload = { generatePdfFromHtml };
    await exportHtmlAsPdf('<p>x', 'Heart: failure');
    expect(generatePdfFromHtml).toHaveBeenCalledWith({ html: '<p>x', title: 'Heart: failure', bookType: 'clinicalkey' });
    expect(downloads).toEqual(['Heart failure.pdf']);
  });

  // Success without a file counts as a failure, and so does no answer at all. The bridge's own
  // reason is used where it gives one.
  it.each([
    [{ success: true }, 'PDF generation failed.'],
    [{ success: false, error: 'No space' }, 'No space'],
    [undefined, 'PDF generation failed.'],
  ])('fails on %j', async (answer, message) => {
    shell.talvoraDownload = { generatePdfFromHtml: async () => answer };
    await expect(exportHtmlAsPdf('<p>x', 'Heart')).rejects.toThrow(message);
    expect(downloads).toEqual([]);
  });
});

describe('exporting on Android', () => {
  const share = vi.fn();
  // The cast lets a test answer with only the fields that matter to it.
  const answers = (answer: object) => vi.spyOn(plugin, 'generatePdfFromHtml').mockResolvedValue(answer as never);

  beforeEach(() => {
    share.mockReset().mockResolvedValue(undefined);
    Object.defineProperty(navigator, 'share', { configurable: true, value: share });
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
  });

  // The request carries an empty `html` and the name of a cache file instead. Reading that file
  // back shows that the text was trimmed and stored as UTF-8, not as base64.
  it('hands the document over in a file and shares the PDF', async () => {
    const generate = answers({ success: true, file: pdf });
    await exportHtmlAsPdf(' <p>قلب ', 'Heart', 'clinicalkey', { folderName: 'heart-7' });
    const [request] = generate.mock.calls[0];
    expect(request).toMatchObject({ html: '', title: 'Heart', folderName: 'heart-7' });
    const stored = await Filesystem.readFile({
      path: request.htmlCacheFile!,
      directory: Directory.Cache,
      encoding: Encoding.UTF8,
    });
    expect(stored.data).toBe('<p>قلب');
    expect(share).toHaveBeenCalledWith(
      expect.objectContaining({ title: 'Heart.pdf', url: expect.stringContaining('Heart.pdf') }),
    );
  });

  // The answer has no file, which would be an error without `systemPrint`.
  it('leaves the rest to the system where that prints by itself', async () => {
    answers({ success: true, systemPrint: true });
    await exportHtmlAsPdf('<p>x', 'Heart');
    expect(share).not.toHaveBeenCalled();
  });

  // In the first row the plug-in would report success, so the error can only come from the check
  // for blank content made before it is asked.
  it.each([
    [' \n ', { success: true, systemPrint: true }, 'No content to export.'],
    ['<p>x', { success: false, error: 'unsupported' }, 'unsupported'],
    ['<p>x', { success: true }, 'PDF generation failed.'],
  ])('of %j answered by %j fails', async (html, answer, message) => {
    answers(answer);
    await expect(exportHtmlAsPdf(html, 'Heart')).rejects.toThrow(message);
  });
});

describe('printing from the page', () => {
  it('runs nothing of the document, names the job and leaves nothing behind', async () => {
    const before = document.title;
    // The list hangs on the window so that code inside the frame could reach it through `parent`
    // or `top`.
    const ran = ((window as { ran?: string[] }).ran = []);
    const seen: unknown[] = [];
    const watch = new MutationObserver(() => {
      const frame = document.querySelector('iframe');
      frame?.addEventListener('load', () => {
        const page = frame.contentWindow!;
        page.print = () => {
          seen.push(document.title, page.document.body.className, page.document.images[0].complete);
          page.dispatchEvent(new Event('afterprint'));
        };
      });
    });
    watch.observe(document.body, { childList: true });

    // Each way of running code reports under its own name: a script, the body's load handler, a
    // failing image, a nested frame and an SVG. The body's class has to survive, and the lazy
    // image must have finished before printing.
    const attack = `<!DOCTYPE html><html><head><script>parent.ran.push('script')</script></head>
      <body class="pdf-export" onload="parent.ran.push('load')"><img loading="lazy" src="data:," onerror="parent.ran.push('error')">
      <iframe srcdoc="<script>top.ran.push('inner')</script>"></iframe><svg onload="parent.ran.push('svg')"></svg></body></html>`;
    await exportHtmlAsPdf(attack, 'Heart: failure');
    watch.disconnect();
    expect(seen).toEqual(['Heart failure', 'pdf-export', true]);
    expect(ran).toEqual([]);
    expect(document.title).toBe(before);
    // The frame may outlive the export's promise for a moment, so its removal is waited for.
    await vi.waitFor(() => expect(document.querySelector('iframe')).toBeNull(), 2000);
  });
});

describe('a PDF from the server', () => {
  const onIphone = () => vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Mozilla/5.0 (iPhone)');

  // The first call of `open` yields a tab, whose `opener` is cut, and the second yields null, as
  // for a blocked window. The third save prefers a download and does not try a tab, hence two
  // calls for three saves. A title without usable characters gives content.pdf.
  it('opens in a tab of its own on an iPhone, and is downloaded where that is blocked', () => {
    onIphone();
    const tab = { opener: window };
    const open = vi
      .spyOn(window, 'open')
      .mockReturnValueOnce(tab as unknown as Window)
      .mockReturnValueOnce(null);
    saveOrOpenPdf(pdf, 'Heart');
    expect(tab.opener).toBeNull();
    expect(downloads).toEqual([]);
    saveOrOpenPdf(pdf, '???');
    saveOrOpenPdf(pdf, 'Heart', { preferDownload: true });
    expect(downloads).toEqual(['content.pdf', 'Heart.pdf']);
    expect(open).toHaveBeenCalledTimes(2);
  });
});
