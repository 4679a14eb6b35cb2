import { nextTask } from '../../core/ui/in-pieces';
import { writeLongHtml } from '../html/read-html';

/**
 * Stands before a document's own markup. Documents hold HTML from outside and are loaded with the app's origin, so
 * nothing in them may run, send or load further documents. A frame sandbox would do the same, but then WebKit also
 * keeps back our own listeners on the frame and its images.
 */
const nothingRuns =
  '<!DOCTYPE html><meta http-equiv="Content-Security-Policy" content="' +
  "default-src 'none'; img-src * data: blob:; font-src * data:; style-src * 'unsafe-inline'; form-action 'none'; base-uri 'none'" +
  '">';

export function hiddenFrame(): HTMLIFrameElement {
  const frame = document.createElement('iframe');
  frame.setAttribute('aria-hidden', 'true');
  return frame;
}

/** Puts the frame on the page with the document in it, of which no script or handler runs; resolves when it is loaded. */
export async function loadFrame(frame: HTMLIFrameElement, html: string, failure: string): Promise<void> {
  document.body.append(frame);
  const page = frame.contentDocument;
  if (!page) throw new Error(failure);
  // Listened to from here on, since some browsers report the load of the empty frame.
  const loaded = new Promise((resolve) => frame.addEventListener('load', resolve, { once: true }));
  const writing = writeLongHtml(page, nothingRuns + html);
  // A piece's pictures are read when its task ends, which can take longer than its text.
  while (!writing.next().done) await nextTask();
  await loaded;
}

/** Waits until every image of the document has loaded or failed, at most for the given time. */
export async function imagesSettled(page: Document, atMostMs: number): Promise<void> {
  const pending = [...page.images].filter((image) => !image.complete);
  const settled = pending.map(
    (image) =>
      new Promise<void>((resolve) => {
        image.addEventListener('load', () => resolve(), { once: true });
        image.addEventListener('error', () => resolve(), { once: true });
        // A lazy image waits until it scrolls into view, which never happens here.
        image.loading = 'eager';
      }),
  );
  await withinTime(Promise.all([...settled, page.fonts?.ready]), atMostMs);
}

/** True when the work was done in time; resolves with false when its time is over. */
export async function withinTime(work: Promise<unknown>, atMostMs: number): Promise<boolean> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const timeOver = new Promise<false>((resolve) => (timer = setTimeout(() => resolve(false), atMostMs)));
  try {
    return await Promise.race([work.then(() => true), timeOver]);
  } finally {
    clearTimeout(timer);
  }
}
