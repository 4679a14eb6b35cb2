import { foldSpaces, withoutUnseenSigns } from '../../core/text/fold-text';
import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { gaps } from '../html/layout-gaps';
import type { TextPiece } from '../html/text-nodes';
import { canBeMarked, highlightableTextNodes, pieceText, piecesText } from './highlightable-text';
import { LetterRow } from './letter-row';

const halfSpace = '\u200c';

/** Fewer letters than this are found only with the very blanks that were saved. */
const fewestLooseLetters = 4;

/** Fewer letters than this are found only in one piece. */
const fewestSplitLetters = 8;
const longestGap = 300;

/** Where a text begins: its first letter, by the node that holds it. */
export interface TextStart {
  node: Text;
  offset: number;
}

/** One of several places with the same text. */
export interface TextPlace extends TextStart {
  /** The letters before it. */
  before: string;
  /** Its last letter. */
  last: TextStart;
}

export interface ArticleLetters {
  nodes: Text[];
  letters: Uint16Array;
  /** For each node, the place of its first letter among all letters. */
  firstPlaces: Uint32Array;
  /** For each letter, its offset in its node. */
  offsets: Uint32Array;
}

export function* readLetters(nodes: Text[]): Pieces<ArticleLetters> {
  // As they are now: a highlight that is made meanwhile cuts them apart.
  const texts = nodes.map(({ data }) => data);
  const length = texts.reduce((sum, text) => sum + text.length, 0);
  const letters = new Uint16Array(length);
  const offsets = new Uint32Array(length);
  const firstPlaces = new Uint32Array(nodes.length);
  let place = 0;
  for (const [index, text] of texts.entries()) {
    firstPlaces[index] = place;
    for (let offset = 0; offset < text.length; offset++) {
      const code = text.charCodeAt(offset);
      if (isBlank(code)) continue;
      letters[place] = code;
      offsets[place++] = offset;
    }
    yield;
  }
  return { nodes, letters: letters.subarray(0, place), firstPlaces, offsets };
}

/** So many letters reach from a dose back to the heading of its patients. */
const lettersBefore = 160;

/**
 * The text of an article that carries no highlight yet, read once however many highlights are looked up in it.
 *
 * It keeps the letters alone, without blanks. What a highlight takes is cut out, so that a highlight made around
 * an older one, and therefore saved without its words, finds its own two ends side by side.
 */
export class ArticleTextMap {
  private readonly free: LetterRow;
  private readonly taken = new Map<Text, TextPiece[]>();
  /** All letters of the article, also those of highlights. */
  private whole?: string;

  constructor(
    private readonly root: Element,
    private readonly text = atOnce(readLetters(highlightableTextNodes(root))),
  ) {
    this.free = new LetterRow(text.letters);
  }

  holds(highlightText: string): boolean {
    return !this.free.placesOf(lettersOf(highlightText)).next().done;
  }

  /** All places with this text; to be asked before any is taken. */
  placesOf(highlightText: string): TextPlace[] {
    const letters = lettersOf(highlightText);
    if (!letters) return [];
    return [...this.free.placesOf(letters)].map((place) => ({
      ...this.startAt(place),
      before: this.free.textBefore(place, lettersBefore),
      last: this.startAt(place + letters.length - 1),
    }));
  }

  /**
   * Gives a highlight the free stretch with its text that begins at `start`, or the first when that is not known: the
   * pieces to mark, or null when there is none.
   */
  take(highlightText: string, start?: TextStart): TextPiece[] | null {
    const text = foldSpaces(highlightText);
    const found = this.matchHighlightText(text, start);
    if (!found) return null;
    const pieces = this.piecesBetween(found.start, found.end);
    const last = pieces[pieces.length - 1];
    // A half-space forms one character with the letter before it, so a selection ends behind it.
    if (text.endsWith(halfSpace)) while (last.node.data[last.endOffset] === halfSpace) last.endOffset++;
    const marked = pieces.filter(canBeMarked);
    for (const piece of marked) this.remember(piece);
    this.free.cutOut(found.start, found.end);
    return marked;
  }

  /**
   * The same for a text that was saved without the words of an older highlight inside it, when that one has been
   * removed since: its own two ends stand a little apart. Only for texts that the article nowhere has in one piece.
   */
  takeAround(highlightText: string): TextPiece[] | null {
    const words = withoutUnseenSigns(foldSpaces(highlightText)).split(' ');
    const letters = words.join('');
    if (letters.length < fewestSplitLetters || this.wholeText().includes(letters)) return null;
    const ends = words.slice(0, -1).map((_, index) => words.slice(0, index + 1).join('').length);
    const found = this.free.placeAround(letters, ends, longestGap);
    if (!found) return null;
    const { start, gapStart, gapEnd, end } = found;
    const marked = this.piecesBetween(start, end, this.piecesBetween(gapStart, gapEnd)).filter(canBeMarked);
    for (const piece of marked) this.remember(piece);
    this.free.cutOut(gapEnd, end);
    this.free.cutOut(start, gapStart);
    return marked;
  }

  private wholeText(): string {
    return (this.whole ??= lettersOf(this.root.textContent));
  }

  /** The first place with the same blanks, else the first with the same letters. Half-spaces make no difference. */
  private matchHighlightText(text: string, wantedStart?: TextStart): { start: number; end: number } | null {
    const wanted = withoutUnseenSigns(text);
    const letters = lettersOf(text);
    if (!letters) return null;
    let first: { start: number; end: number } | null = null;
    if (wantedStart) {
      for (const start of this.free.placesOf(letters)) {
        const { node, offset } = this.startAt(this.free.places[start]);
        if (node === wantedStart.node && offset === wantedStart.offset) return { start, end: start + letters.length };
      }
      return null;
    }
    for (const start of this.free.placesOf(letters)) {
      const found = { start, end: start + letters.length };
      const pieces = this.piecesBetween(found.start, found.end);
      // Lines and columns once ran together in what was saved.
      const joined = pieces.filter(({ node }) => !node.parentElement!.closest(gaps));
      const candidates = [piecesText(pieces, this.root), foldSpaces(joined.map(pieceText).join(''))];
      if (candidates.some((candidate) => withoutUnseenSigns(candidate) === wanted)) return found;
      first ??= found;
    }
    return letters.length < fewestLooseLetters ? null : first;
  }

  /** The free text from one free letter up to another, with the blanks between them, less a gap in it. */
  private piecesBetween(start: number, end: number, gap: readonly TextPiece[] = []): TextPiece[] {
    const firstPlace = this.free.places[start];
    const lastPlace = this.free.places[end - 1];
    const firstNode = this.nodeAt(firstPlace);
    const lastNode = this.nodeAt(lastPlace);
    const pieces: TextPiece[] = [];
    for (let index = firstNode; index <= lastNode; index++) {
      const node = this.text.nodes[index];
      let startOffset = index === firstNode ? this.text.offsets[firstPlace] : 0;
      const endOffset = index === lastNode ? this.text.offsets[lastPlace] + 1 : node.length;
      const taken = this.taken.get(node) ?? [];
      for (const other of gap.length ? inTextOrder([...taken, ...gap.filter((piece) => piece.node === node)]) : taken) {
        if (other.endOffset <= startOffset || other.startOffset >= endOffset) continue;
        if (startOffset < other.startOffset) pieces.push({ node, startOffset, endOffset: other.startOffset });
        startOffset = other.endOffset;
      }
      if (startOffset < endOffset) pieces.push({ node, startOffset, endOffset });
    }
    return pieces;
  }

  private remember(piece: TextPiece): void {
    this.taken.set(piece.node, inTextOrder([...(this.taken.get(piece.node) ?? []), piece]));
  }

  private startAt(place: number): TextStart {
    return { node: this.text.nodes[this.nodeAt(place)], offset: this.text.offsets[place] };
  }

  /** The node that holds a letter: the last one that begins at or before it. */
  private nodeAt(place: number): number {
    let low = 0;
    let high = this.text.nodes.length - 1;
    while (low < high) {
      const middle = (low + high + 1) >> 1;
      if (this.text.firstPlaces[middle] <= place) low = middle;
      else high = middle - 1;
    }
    return low;
  }
}

const lettersOf = (text: string) => withoutUnseenSigns(text).replace(/\s+/g, '');

const inTextOrder = (pieces: TextPiece[]) => pieces.sort((one, other) => one.startOffset - other.startOffset);

/** What `\s` matches, and unseen signs; asked for every character of an article, so without a pattern. */
function isBlank(code: number): boolean {
  if (code <= 0x20) return code === 0x20 || (code >= 0x09 && code <= 0x0d);
  return code >= 0xa0 && rareBlanks.has(code);
}

const rareBlanks = new Set([
  0xa0, 0xad, 0x1680, 0x2000, 0x2001, 0x2002, 0x2003, 0x2004, 0x2005, 0x2006, 0x2007, 0x2008, 0x2009, 0x200a, 0x200b, 0x200c,
  0x2028, 0x2029, 0x202f, 0x205f, 0x2060, 0x3000, 0xfeff,
]);
