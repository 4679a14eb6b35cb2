import { frameAddress } from '../../../toolkit/frames/outside-frame.directive';
import type { SanfordPreparedContent } from '../offline-content.service';
import type { SanfordRenderedContent } from '../sanford-records';
import { contentTexts as texts } from '../texts';

/** How a page of the guide is shown, one way at a time. */
export type ShownContent =
  /** In a frame, where its own scripts run apart from the app: a page that a server or the shell sends, or a tool. */
  | { kind: 'page' | 'tool'; address: string }
  /** A document that a package holds, as an article of the page itself. */
  | { kind: 'article'; html: string };

/** The first address that a frame can show: those inside a package mean nothing until the device has resolved them. */
const first = (...candidates: (string | undefined)[]) =>
  candidates.map((address) => address?.trim()).find((address) => address && frameAddress(address)) ?? '';

function onPhone(answer: SanfordRenderedContent, prepared: SanfordPreparedContent): ShownContent | string {
  const tool = first(prepared.toolFrameUrl, prepared.toolUrl, answer.toolUrl);
  if (tool) return { kind: 'tool', address: tool };
  // A tool whose scripts cannot run would be a form without an answer.
  const html = answer.toolUrl ? '' : prepared.html?.trim() || answer.html?.trim();
  if (html) return { kind: 'article', html };
  const page = first(prepared.documentFrameUrl, answer.documentFrameUrl);
  return page ? { kind: 'page', address: page } : texts.offlineFailed;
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
  const tool = first(toolFrameUrl, toolUrl);
  if (tool) return { kind: 'tool', address: tool };
  if (html?.trim()) return { kind: 'article', html };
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
