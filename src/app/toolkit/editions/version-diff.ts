import { diffArrays } from 'diff';
import { foldSpaces, withoutUnseenSigns } from '../../core/text/fold-text';
import { escapeHtml } from '../html/escape-html';
import { editionTexts } from '../texts';

/** The old text is made of the equal and deleted segments, the new one of the equal and inserted ones. */
export interface VersionDiffSegment {
  type: 'insert' | 'delete' | 'equal';
  text: string;
}

/** Latin words and blanks as a whole, anything else letter by letter. */
const finestParts = /[\w\u00ad\u00c0-\u00d6\u00d8-\u00f6\u00f8-\u02c6\u02c8-\u02d7\u02de-\u02ff\u1e00-\u1eff]+|\s+|./gsu;
const words = /\S+|\s+/g;
const sentences = /.+?(?:[.!?؟؛]\s+|$)/gs;

/** The time to find the shortest way from one text to another grows with the square of its steps. */
const mostSteps = 2000;

/** What changed from an older text of an article to a newer one; white space makes no difference. */
export function diffVersionTexts(oldText?: string | null, newText?: string | null): VersionDiffSegment[] {
  const older = foldSpaces(oldText ?? '');
  const newer = foldSpaces(newText ?? '');
  if (!older && !newer) return [];
  if (withoutUnseenSigns(older) === withoutUnseenSigns(newer)) return [{ type: 'equal', text: newer }];
  return compare(partsOf(older, finestParts), partsOf(newer, finestParts)) ?? compareBetweenAnchors(older, newer);
}

const partsOf = (text: string, parts: RegExp): string[] => text.match(parts) ?? [];

/** The shortest way from one text to the other, or null when it is too long to look for. */
function compare(older: string[], newer: string[]): VersionDiffSegment[] | null {
  const changes = diffArrays(older, newer, { maxEditLength: mostSteps });
  if (!changes) return null;
  return joinSegments(
    changes.map(({ value, added, removed }) => ({
      type: removed ? 'delete' : added ? 'insert' : 'equal',
      text: value.join(''),
    })),
  );
}

/**
 * For texts with thousands of changes: sentences that stand once in both hold them together, and only what lies
 * between two of these is compared, word by word.
 */
function compareBetweenAnchors(older: string, newer: string): VersionDiffSegment[] {
  const oldSentences = partsOf(older, sentences);
  const newSentences = partsOf(newer, sentences);
  const segments: VersionDiffSegment[] = [];
  for (const anchor of [...commonSentences(oldSentences, newSentences), null]) {
    const oldStretch = takeUntil(oldSentences, anchor);
    const newStretch = takeUntil(newSentences, anchor);
    segments.push(
      ...(compare(partsOf(oldStretch, words), partsOf(newStretch, words)) ?? [
        { type: 'delete', text: oldStretch },
        { type: 'insert', text: newStretch },
      ]),
    );
    if (anchor !== null) segments.push({ type: 'equal', text: anchor });
  }
  return joinSegments(segments);
}

/** The sentences that stand once in each list, without those that moved. */
function commonSentences(older: string[], newer: string[]): string[] {
  const inOlder = countEach(older);
  const inNewer = countEach(newer);
  const inBoth = (list: string[]) => list.filter((sentence) => inOlder.get(sentence) === 1 && inNewer.get(sentence) === 1);
  const changes = diffArrays(inBoth(older), inBoth(newer), { maxEditLength: mostSteps }) ?? [];
  return changes.filter((change) => !change.added && !change.removed).flatMap((change) => change.value);
}

function countEach(list: string[]): Map<string, number> {
  const counts = new Map<string, number>();
  for (const item of list) counts.set(item, (counts.get(item) ?? 0) + 1);
  return counts;
}

/** Removes the sentences before the anchor, and the anchor itself, from the list; answers those before it as one text. */
function takeUntil(list: string[], anchor: string | null): string {
  const end = anchor === null ? list.length : list.indexOf(anchor);
  return list
    .splice(0, end + 1)
    .slice(0, end)
    .join('');
}

/** Segments of one kind in a row become one; where a stretch was replaced, what went stands before what came. */
function joinSegments(segments: VersionDiffSegment[]): VersionDiffSegment[] {
  const joined: VersionDiffSegment[] = [];
  const open = { equal: '', delete: '', insert: '' };
  const close = (...types: VersionDiffSegment['type'][]) => {
    for (const type of types) {
      if (open[type]) joined.push({ type, text: open[type] });
      open[type] = '';
    }
  };
  for (const { type, text } of segments) {
    if (type === 'equal') close('delete', 'insert');
    else close('equal');
    open[type] += text;
  }
  close('equal', 'delete', 'insert');
  return joined;
}

export function renderInlineDiffHtml(segments: readonly VersionDiffSegment[]): string {
  if (segments.every((segment) => segment.type === 'equal')) {
    return `<p class="content-diff__empty">${editionTexts.noDifference}</p>`;
  }
  const spans = segments.map(({ type, text }) => `<span class="content-diff__${type}">${escapeHtml(text)}</span>`);
  return `<div class="content-diff__inline">${spans.join('')}</div>`;
}
