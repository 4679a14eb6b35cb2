import { frameAddress } from '../../../toolkit/frames/outside-frame.directive';
import type { SanfordPreparedContent } from '../offline-content.service';
import type { SanfordRenderedContent } from '../sanford-records';
import { contentTexts as texts } from '../texts';

/** How a page of the guide is shown, one way at a time. */
export type ShownContent =
  /** In a frame that scrolls itself: a page from the server or the shell, or a tool. */
  | { kind: 'page' | 'tool'; address: string }
  /** A document that nobody serves; nothing in it runs. */
  | { kind: 'html'; html: string }
  /** On phones, whose web view leaves frames standing still: the app scrolls it. */
  | { kind: 'offline-frame'; address: string }
  | { kind: 'article'; html: string };

export type CanvasContent = Extract<ShownContent, { kind: 'offline-frame' | 'article' }>;

/** The first address that a frame can show: those inside a package mean nothing until the device has resolved them. */
const first = (...candidates: (string | undefined)[]) =>
  candidates.map((address) => address?.trim()).find((address) => address && frameAddress(address)) ?? '';

function onPhone(answer: SanfordRenderedContent, prepared: SanfordPreparedContent): ShownContent | string {
  const address =
    first(prepared.toolFrameUrl, prepared.toolUrl, answer.toolUrl) || first(prepared.documentFrameUrl, answer.documentFrameUrl);
  if (address) return { kind: 'offline-frame', address };
  // A tool whose scripts cannot run would be a form without an answer.
  const html = answer.toolUrl ? '' : prepared.html?.trim() || answer.html?.trim();
  return html ? { kind: 'article', html } : texts.offlineFailed;
}

function onDesktop({
  documentFrameUrl,
  toolFrameUrl,
  toolUrl,
  html,
  isToolFrame,
}: SanfordPreparedContent): ShownContent | string {
  const page = first(documentFrameUrl);
  if (page) return { kind: 'page', address: page };
  const address = first(toolFrameUrl, toolUrl);
  if (address) return { kind: 'tool', address };
  if (html?.trim()) return { kind: 'html', html };
  return isToolFrame ? texts.offlineToolFailed : texts.offlineFailed;
}

/** What to show of the package's answer, or why there is nothing. */
export function offlineContentOf(
  isPhone: boolean,
  answer: SanfordRenderedContent,
  prepared: SanfordPreparedContent,
): ShownContent | string {
  return isPhone ? onPhone(answer, prepared) : onDesktop(prepared);
}
