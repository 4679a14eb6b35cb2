import { hiddenFrame, imagesSettled, loadFrame, withinTime } from '../frames/hidden-frame';
import { toSafeFileName } from '../media/file-name';

const loadAtMostMs = 120_000;
const layoutMs = 400;
const imagesAtMostMs = 8000;
const dialogAtMostMs = 60_000;
const removeAfterMs = 1000;

/** On the screen nobody sees it, and a long article takes seconds to be laid out there. */
const onlyOnPaper = '<style>@media screen { body { display: none } }</style>';

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Prints a document through the system's dialog, from a frame that nobody sees; the dialog offers to save it as PDF. */
export async function printFromHiddenFrame(html: string, title: string, signal?: AbortSignal): Promise<void> {
  const jobName = toSafeFileName(title);
  const pageTitle = document.title;
  const frame = hiddenFrame();
  frame.title = frame.name = jobName;
  frame.style.cssText = 'position:fixed;right:0;bottom:0;width:0;height:0;border:0;visibility:hidden';
  try {
    const loaded = loadFrame(frame, onlyOnPaper + html, 'PDF iframe failed to load');
    if (!(await withinTime(loaded, loadAtMostMs))) throw new Error('PDF render timeout');
    const { contentWindow, contentDocument } = frame;
    if (!contentWindow || !contentDocument) throw new Error('PDF render document unavailable.');
    // Browsers name the print job, and the PDF made from it, after one title or the other.
    contentDocument.title = document.title = jobName;
    // Text that is not shown asks for no fonts.
    for (const face of contentDocument.fonts) void face.load().catch(() => {});
    await pause(layoutMs);
    await imagesSettled(contentDocument, imagesAtMostMs);
    if (!signal?.aborted) await openPrintDialog(contentWindow);
  } finally {
    document.title = pageTitle;
    setTimeout(() => frame.remove(), removeAfterMs);
  }
}

function openPrintDialog(page: Window): Promise<boolean> {
  const closed = new Promise((resolve) => page.addEventListener('afterprint', resolve, { once: true }));
  const waited = withinTime(closed, dialogAtMostMs);
  page.focus();
  page.print();
  return waited;
}
