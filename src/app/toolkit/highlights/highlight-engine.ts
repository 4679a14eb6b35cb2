import type { ContentInfo } from '../../core/records/book-records';
import { articleNotesMarker } from '../../core/records/book-records';
import { foldSpaces, withoutUnseenSigns } from '../../core/text/fold-text';
import type { Pieces } from '../../core/ui/in-pieces';
import { unwrapMarks, wrapTextPiece, type TextPiece } from '../html/text-nodes';
import { ArticleTextMap, type TextStart } from './article-text-map';
import { highlightColourClass, parseHighlightColour, removedHighlightColour } from './highlight-colours';
import { canBeMarked, neverMarkedOnce, neverText, piecesText, rangeTextPieces, readOtherwiseOnce } from './highlightable-text';
import { findMarkedPlaces, nearestPlace, wholeText, type MarkedPlace } from './marked-places';

/*
 * The marks in the article are the only state. All marks with one key are one highlight: its text may run across
 * bold words, links and paragraphs, and each piece has a mark of its own.
 */

/** What is read of a saved highlight, and which of several equal texts it marks, if this device knows. */
export type SavedHighlight = Pick<ContentInfo, 'highlightedText' | 'colour'> & { places?: readonly MarkedPlace[] };

const markClass = 'content-highlight';

/** Marks the text of a range and answers the text to save, or null when there was nothing to mark. */
export function applyHighlight(range: Range, colour: string, root?: Element): string | null {
  const pieces = rangeTextPieces(range, root);
  const text = root ? piecesText(pieces, root) : foldSpaces(range.toString());
  const marked = pieces.filter(canBeMarked);
  if (!text || !marked.length) return null;
  wrapMarked(marked, text, colour);
  return text;
}

/** Puts saved highlights into a freshly shown article; a longer text is placed before a shorter one inside it. */
export function restoreHighlights(root: Element, records: readonly SavedHighlight[]): void {
  const wanted = records
    .filter(({ highlightedText: text, colour }) => text && text !== articleNotesMarker && colour && !isRemoved(colour))
    .sort((one, other) => other.highlightedText.length - one.highlightedText.length);
  if (!wanted.length) return;
  const older = olderForms(root, wanted);
  const rests = older.length ? place(older, wholeText(root, neverMarkedOnce)) : [];
  const others = wanted.filter((record) => !older.includes(record));
  markRests(root, [...rests, ...place(withStarts(root, others), new ArticleTextMap(root))]);
}

/** Highlights that were saved when their text still held what styles hide, and not yet what fields show. */
function olderForms(root: Element, records: readonly SavedHighlight[]): readonly SavedHighlight[] {
  if (!root.querySelector(readOtherwiseOnce)) return [];
  const now = wholeText(root);
  const once = wholeText(root, neverMarkedOnce);
  return records.filter(({ highlightedText: text }) => !now.holds(text) && once.holds(text));
}

/** Marks the highlights that have their place in the article, and answers the others. */
function place(highlights: readonly WaitingHighlight[], map: ArticleTextMap): readonly WaitingHighlight[] {
  const placed: PlacedPiece[] = [];
  let waiting = highlights;
  const placeThoseThat = (take: (text: string, start?: TextStart) => TextPiece[] | null) => {
    const before = waiting.length;
    waiting = waiting.filter(({ highlightedText, colour, start }) => {
      const pieces = take(highlightedText, start);
      if (pieces) {
        const mark = newMark(highlightedText, colour);
        for (const piece of pieces) placed.push({ piece, mark });
      }
      return !pieces;
    });
    return waiting.length < before;
  };
  // A highlight made around an older one is found only once the older one has its place.
  while (placeThoseThat((text, start) => map.take(text, start)) || placeThoseThat((text) => map.takeAround(text)));
  wrapPieces(placed);
  return waiting;
}

/**
 * Another window or device marked across highlights that it did not show, or across a closed dialog: what is free of
 * such a text is marked where it stands.
 */
function markRests(root: Element, waiting: readonly WaitingHighlight[]): void {
  let article: ArticleTextMap | null = null;
  for (const { highlightedText, colour, place } of waiting) {
    article ??= wholeText(root, neverText);
    const known = article.placesOf(highlightedText);
    const found = place ? nearestPlace(known, place) : known.length === 1 ? known[0] : undefined;
    if (!found) continue;
    const stretch = document.createRange();
    stretch.setStart(found.node, found.offset);
    stretch.setEnd(found.last.node, found.last.offset + 1);
    // Short texts were left out for another reason.
    const isCut = stretch.cloneContents().querySelector(`.${markClass}, [hidden]`);
    const rest = isCut ? rangeTextPieces(stretch, root).filter(canBeMarked) : [];
    if (!rest.length) continue;
    wrapMarked(rest, highlightedText, colour);
    article = null;
  }
}

/** Gives every piece of a highlight a new colour and answers its text; null for a colour that is none. */
export function recolourHighlight(mark: HTMLElement | null, colour: string): string | null {
  if (!mark || !colour.trim() || isRemoved(colour)) return null;
  const marks = marksOfHighlight(mark);
  for (const piece of marks) paint(piece, colour);
  return highlightText(mark, marks);
}

/** Takes a highlight away with all its pieces and answers its text. */
export function removeHighlight(mark: HTMLElement): string {
  const marks = marksOfHighlight(mark);
  const text = highlightText(mark, marks);
  unwrapMarks(marks);
  return text;
}

export function isSameHighlight(one: HTMLElement, other: HTMLElement): boolean {
  return one === other || (!!one.dataset['highlightKey'] && one.dataset['highlightKey'] === other.dataset['highlightKey']);
}

export function findHighlightMark(root: Element | null, text: string): HTMLElement | null {
  const wanted = foldSpaces(text);
  if (!root || !wanted) return null;
  const marks = highlightMarks(root);
  const key = highlightKeyFor(wanted);
  const letters = withoutUnseenSigns(wanted);
  return (
    marks.find((mark) => mark.dataset['highlightKey'] === key) ??
    marks.find((mark) => withoutUnseenSigns(textOfKey(mark) || foldSpaces(mark.textContent)) === letters) ??
    null
  );
}

export function removeHighlightByText(root: Element | null, text: string): boolean {
  const mark = findHighlightMark(root, text);
  if (mark) removeHighlight(mark);
  return !!mark;
}

/** What the marks of one highlight have in common: its text in a form that fits an attribute. */
export function highlightKeyFor(text: string): string {
  // Half a surrogate pair cannot be encoded.
  return encodeURIComponent(foldSpaces(text).replace(/\p{Surrogate}/gu, '\ufffd'));
}

/** Which of several equal texts a highlight marks; nothing when its text stands there only once. */
export function markedPlacesOf(root: Element, text: string): Pieces<MarkedPlace[]> {
  const key = highlightKeyFor(text);
  const markOf = (node: Text) => node.parentElement?.closest<HTMLElement>(`mark.${markClass}`);
  return findMarkedPlaces(root, text, (node) => markOf(node)?.dataset['highlightKey'] === key);
}

/** A saved highlight, or one of its places where several equal texts are marked. */
interface WaitingHighlight extends Pick<SavedHighlight, 'highlightedText' | 'colour'> {
  place?: MarkedPlace;
  start?: TextStart;
}

function withStarts(root: Element, records: readonly SavedHighlight[]): WaitingHighlight[] {
  if (!records.some(({ places }) => places?.length)) return [...records];
  const article = wholeText(root);
  return records.flatMap((record): WaitingHighlight[] => {
    const known = record.places?.length ? article.placesOf(record.highlightedText) : [];
    const starts = new Map(known.length ? record.places!.map((place) => [nearestPlace(known, place), place]) : []);
    return starts.size ? [...starts].map(([start, place]) => ({ ...record, start, place })) : [record];
  });
}

interface PlacedPiece {
  piece: TextPiece;
  /** Each piece gets a copy: these share the key, which is as long as the text, and a long passage has thousands. */
  mark: HTMLElement;
}

function newMark(text: string, colour: string): HTMLElement {
  const mark = document.createElement('mark');
  paint(mark, colour);
  mark.dataset['highlightKey'] = highlightKeyFor(text);
  return mark;
}

function wrapMarked(pieces: readonly TextPiece[], text: string, colour: string): void {
  const mark = newMark(text, colour);
  wrapPieces(pieces.map((piece) => ({ piece, mark })));
}

/** From the last to the first, since wrapping a piece cuts its text node behind it. */
function wrapPieces(placed: PlacedPiece[]): void {
  for (const { piece, mark } of placed.sort((one, other) => other.piece.startOffset - one.piece.startOffset)) {
    wrapTextPiece(piece, mark.cloneNode() as HTMLElement);
  }
}

function paint(mark: HTMLElement, colour: string): void {
  mark.className = `${markClass} ${highlightColourClass(colour)}`;
  mark.dataset['colour'] = parseHighlightColour(colour).id;
}

function isRemoved(colour: string): boolean {
  return colour.trim().toLowerCase() === removedHighlightColour;
}

function highlightMarks(root: Element): HTMLElement[] {
  return [...root.querySelectorAll<HTMLElement>(`mark.${markClass}`)];
}

/** All marks with the key of this one, in document order. */
export function marksOfHighlight(mark: HTMLElement): HTMLElement[] {
  const key = mark.dataset['highlightKey'];
  const root = mark.closest('.content-viewer-body') ?? mark.closest('.book-content-body') ?? mark.parentElement;
  return key && root ? highlightMarks(root).filter((other) => other.dataset['highlightKey'] === key) : [mark];
}

/** The text with which a highlight was saved. */
export function highlightText(mark: HTMLElement, marks: HTMLElement[]): string {
  return textOfKey(mark) || foldSpaces(marks.map((piece) => piece.textContent).join(''));
}

/** Empty when the mark has no key or an unreadable one. */
function textOfKey(mark: HTMLElement): string {
  try {
    return decodeURIComponent(mark.dataset['highlightKey'] ?? '');
  } catch {
    return '';
  }
}
