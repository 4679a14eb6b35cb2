import { cutText } from '../../core/text/cut-text';
import { supportTexts } from '../texts';
import type { SupportMessage } from './support-records';

export interface TextSegment {
  type: 'text' | 'url';
  value: string;
}

const webAddress = /https?:\/\/[^\s<>]+/gi;
/** What ends a sentence around a link and is not part of it. */
const closingMarks = /[.,;:!?)\]}»«]+$/;

/** Splits a plain text at its links. The segments joined give the text again. */
export function linkifyText(text: string): TextSegment[] {
  const segments: TextSegment[] = [];
  const add = (type: TextSegment['type'], value: string) => value && segments.push({ type, value });
  let rest = 0;
  for (const { 0: run, index } of text.matchAll(webAddress)) {
    const url = run.replace(closingMarks, '');
    if (url.endsWith('://')) continue;
    add('text', text.slice(rest, index));
    add('url', url);
    rest = index + url.length;
  }
  add('text', text.slice(rest));
  return segments.length ? segments : [{ type: 'text', value: text }];
}

/** The first letter decides: a Latin one (or a digit, or the sign of a handle) in the group, or a Persian one. */
const firstLetter = /([A-Za-z0-9@#$_&+-])|[\u0600-\u06ff\u0750-\u077f\u08a0-\u08ff\ufb50-\ufdff\ufe70-\ufefe]/;

export function detectTextDirection(text?: string | null): 'ltr' | 'rtl' {
  return firstLetter.exec(text ?? '')?.[1] ? 'ltr' : 'rtl';
}

const longestPreview = 92;

/** One line that stands for a message where it is quoted. */
export function messagePreviewText({ text, imageUrl, voiceUrl }: SupportMessage): string {
  const line = (text ?? '').trim().split('\n')[0].trimEnd();
  if (line.length > longestPreview) return `${cutText(line, 0, longestPreview)}…`;
  if (line) return line;
  if (imageUrl) return supportTexts.image;
  return voiceUrl ? supportTexts.voice : supportTexts.message;
}

const markedPreviews: Readonly<Record<string, string>> = { '[تصویر]': supportTexts.image, '[ویس]': supportTexts.voice };

/** The server's preview of a message, with our own words where it only marks a picture or a recording. */
export function plainPreview(preview?: string | null): string {
  const said = (preview ?? '').trim();
  return markedPreviews[said] ?? said;
}

/** Whether an address asks for the support chat, as the links in notifications do. */
export function hasOpenSupportFlag(query = globalThis.location?.search ?? ''): boolean {
  return new URLSearchParams(query).get('openSupport') === '1';
}
