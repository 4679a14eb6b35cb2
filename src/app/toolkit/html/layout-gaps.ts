import { withoutUnseenSigns } from '../../core/text/fold-text';
import { rowsOfGrid, takesPlace } from './grid-rows';
import { ems, hasNoSize, isBlock, isInitial, isUnseen, stackedLines } from './own-style';
import { wordsOfPicture } from './plain-text-writer';
import { widthOfText } from './text-width';

/** Styles that can keep two texts in a line apart. */
const layout = /flex|grid|inline-|margin|padding|border|spacing|translate|visibility|opacity|left\s*:|right\s*:/i;
/** What may hold a gap: these, the numbers of list entries, and a picture right behind a text. */
export const layoutMarkup = new RegExp(
  `\\sstyle\\s*=[^>]*?(?:${layout.source})|\\bglyph\\b|</?button\\b|[^\\s>](?:</?(?:span|[abi]|em|strong|font)\\b[^>]*>)*<img\\b`,
  'i',
);

const gapClass = 'layout-gap';
const gapInText = new RegExp(`<br class="${gapClass}">|<span class="${gapClass}"> </span>`, 'g');

export const gaps = `.${gapClass}`;
/** The same text as before gaps were written: stored translations are found by it. */
export const withoutGaps = (html: string) => html.replace(gapInText, '');

/** In ems. A blank is a little wider, the fine space before thousands is not. */
const leastRoom = 0.16;
const leastBeforeThousands = 0.2;
/** Apart however wide the page is. */
const wide = 1;
const fillsRow = 99;

/**
 * Writes a blank where only the layout of the publisher's page kept two texts in a line apart. Our pages, plain text and
 * searches do without that layout, and "1." and "5 mg" would become 1.5 mg.
 */
export function writeGaps(page: Document): void {
  const rooms = new Rooms();
  const lines = new Set<Element>();
  for (const element of page.querySelectorAll<HTMLElement>('[style], .glyph, img, button')) {
    // A width alone keeps nothing apart but the items of a row, which is found itself.
    if (element.localName !== 'img' && (!rooms.of(element) || /^\s*width:[^;]*;?$/i.test(element.getAttribute('style') ?? '')))
      continue;
    let line: Element = element;
    while (!isBlock(line) && line.parentElement) line = line.parentElement;
    lines.add(line);
  }
  for (const line of lines) new LineReader(rooms, line).read(line);
}

/** What an element does to its line; lengths in ems. */
interface Room {
  left: number;
  right: number;
  /** Behind each of its letters. */
  spacing: number;
  /** Its text may fill this. */
  width: number;
  isFixed: boolean;
  isBox: boolean;
  fontSize: number;
  /** Between what stands in it. */
  between: number;
  /** Its parts are items, and nobody sets one number in two of them. */
  isRow: boolean;
}

const noRoom: Room = {
  left: 0,
  right: 0,
  spacing: 0,
  width: 0,
  isFixed: false,
  isBox: false,
  fontSize: 1,
  between: 0,
  isRow: false,
};
const numberOfEntry: Room = { ...noRoom, right: wide };
/** Its edges. */
const button: Room = { ...noRoom, left: wide, right: wide };

class Rooms {
  /** Publishers write the same few styles into thousands of elements. */
  private readonly known = new Map<string, Room | null>();

  of(element: HTMLElement): Room | null {
    const style = element.getAttribute('style');
    if (element.localName === 'button') return button;
    if (!style) return element.classList.contains('glyph') && /\d/.test(element.textContent) ? numberOfEntry : null;
    let room = this.known.get(style);
    if (room === undefined)
      this.known.set(style, (room = layout.test(style) || /width/i.test(style) ? roomIn(element.style) : null));
    return room;
  }
}

/** What takes a share of the page's width, or is calculated, is wide wherever it was meant to be read. */
function lengthOf(value: string): number {
  const [length] = /(?<=^(?:calc|min)\()[^()\s,]+(?=[),])/.exec(value) ?? [value];
  return /^-?[\d.]+(?:%|v)/.test(length) ? parseFloat(length) / 3 : /^\w+\(/.test(length) ? wide : ems(length);
}

const moved = /translate(?:X|3d)?\(([^,)]+)/;

function roomIn(style: CSSStyleDeclaration): Room {
  const { display, flexDirection, flexGrow, justifyContent, position, transform } = style;
  const size = (...names: string[]) => names.map((name) => lengthOf(style.getPropertyValue(name)));
  const beside = (side: string, end: string) => {
    const spaces = size(`margin-${side}`, `padding-${side}`, `margin-inline-${end}`, `padding-inline-${end}`);
    const line = style.getPropertyValue(`border-${side}-width`);
    // Pages that begin by taking all lines away leave them a style.
    const hasLine = parseFloat(line) !== 0 && !/^(?:none|hidden)?$/.test(style.getPropertyValue(`border-${side}-style`));
    return spaces.reduce((sum, space) => sum + space, hasLine ? Math.max(leastRoom, lengthOf(line)) : 0);
  };
  const [left, right, spacing, columnGap] = size('left', 'right', 'letter-spacing', 'column-gap');
  const shift = (position === 'relative' ? left || -right : 0) + lengthOf(moved.exec(transform)?.[1] ?? '');
  const isBox = display.startsWith('inline-');
  const isFlex = display.includes('flex');
  const isSpread = display.includes('grid') || (isFlex && /column|space/.test(flexDirection + justifyContent));
  return {
    left: beside('left', 'start') + Math.max(shift, 0) + (isBox ? Math.max(...size('text-indent'), 0) : 0),
    right: beside('right', 'end') + Math.max(-shift, 0),
    spacing,
    width: parseFloat(flexGrow) ? fillsRow : Math.max(...size('width', 'min-width', 'flex-basis')),
    isFixed: !!style.width,
    isBox,
    fontSize: ems(style.fontSize) || 1,
    between: isSpread ? wide : isFlex ? columnGap : 0,
    isRow: display === 'flex',
  };
}

const opens = /[([{«“‘]$/;
const closes = /^(?:[)\]}»”’,;:!?،؛؟]|\.(?!\d))/;

/** Reads a line of text up to the blocks in it, and adds up the room since its last letter. */
class LineReader {
  private last = '';
  private lastAt: Node | null = null;
  private room = 0;
  private isNextItem = false;
  private readonly isFromRight: boolean;

  constructor(
    private readonly rooms: Rooms,
    line: Element,
  ) {
    this.isFromRight = line.closest('[dir]')?.getAttribute('dir') === 'rtl';
  }

  read(parent: Element): void {
    const { between, isRow } = this.rooms.of(parent as HTMLElement) ?? noRoom;
    const rows = between ? rowsOfGrid((parent as HTMLElement).style, [...parent.childNodes].filter(takesPlace)) : null;
    const firstInRow = new Set(rows?.slice(1).map(([{ item }]) => item));
    let before: Node | null = null;
    for (let node = parent.firstChild; node; node = node.nextSibling) {
      const isElement = node.nodeType === Node.ELEMENT_NODE;
      if (!isElement && !node.nodeValue!.trim()) {
        if (node.nodeType === Node.TEXT_NODE && !hasNoSize(parent)) this.meet(node as Text, node.nodeValue!);
        continue;
      }
      if (node.nodeType === Node.COMMENT_NODE) continue;
      if (firstInRow.has(node)) this.beginRow(node);
      if (before) this.room += between;
      this.isNextItem ||= !!before && (between > 0 || (isRow && isElement && before.nodeType === Node.ELEMENT_NODE));
      if (isElement) this.readElement(node as HTMLElement, isRow);
      else this.meet(node as Text, node.nodeValue!);
      before = node;
    }
  }

  private beginRow(item: ChildNode): void {
    if (this.last) item.before(newGap(item, 'br'));
    this.last = '';
  }

  private readElement(element: HTMLElement, isItem: boolean): void {
    if (isUnseen(element)) {
      const { visibility, opacity } = element.style;
      if ((visibility === 'hidden' || opacity === '0') && takesPlace(element)) this.room += widthOfText(element.textContent);
      return;
    }
    if (standsAlone.test(element.localName) || isBlock(element) || isSign(element)) {
      this.last = '';
      return;
    }
    const room = this.rooms.of(element) ?? noRoom;
    const { left, spacing, width, isBox } = room;
    const right = room.right + (spacing && isLoneLetter(element) ? spacing : 0);
    // Among Persian words a number still runs to the right: what is before and behind depends on the letters.
    const [start, end] = this.isFromRight ? [Math.max(left, right), Math.max(left, right)] : [left, right];
    const [before, behind] = (isBox || isItem) && width ? this.besideText(element, room) : [0, 0];
    // Boxes follow each other from the right there, and so do numbers with a blank between them.
    const isApart = isBox && this.isFromRight;
    this.isNextItem ||= isApart;
    this.room += start + before;
    if (element instanceof HTMLImageElement) this.room += widthOfPicture(element);
    else if (isBox && stackedLines(element)) this.meet(element, element.textContent.trim());
    else this.read(element);
    this.isNextItem ||= isApart;
    this.room += behind + end;
  }

  /** What a box leaves before and behind its text. */
  private besideText(box: HTMLElement, { width, isFixed, fontSize }: Room): [number, number] {
    const text = box.textContent.trim();
    const free = width - fontSize * widthOfText(text);
    // Text that has to begin a new line there stands higher or lower than its neighbours.
    if (free < 0) return isFixed && /\s/.test(text) ? [wide, wide] : [0, 0];
    const before = free * this.shareBefore(box);
    return [before, free - before];
  }

  /** How much of the room in a box stands before its text. */
  private shareBefore(element: HTMLElement): number {
    const aligned = element.closest<HTMLElement>('[style*="text-align" i], [align], center');
    const side = aligned && (aligned.style.textAlign || aligned.getAttribute('align') || 'center');
    if (side === 'center') return 0.5;
    return side === 'end' || side === (this.isFromRight ? 'left' : 'right') ? 1 : 0;
  }

  private meet(node: ChildNode, text: string): void {
    const seen = withoutUnseenSigns(text);
    if (!seen) return;
    if (this.isApart(node, seen)) node.before(newGap(node, 'span'));
    [this.last, this.lastAt, this.room, this.isNextItem] = [seen, node, 0, false];
  }

  private isApart(node: ChildNode, text: string): boolean {
    const { last } = this;
    const isNumberInItem = this.isNextItem && /(?:\p{Nd}|(?<!(?:^|\P{Nd})[0۰])\.)$/u.test(last) && /^\p{Nd}/u.test(text);
    const isThousands = /\p{Nd}$/u.test(last) && /^\p{Nd}{3}(?!\p{Nd})/u.test(text);
    if (!last || (this.room < (isThousands ? leastBeforeThousands : leastRoom) && !isNumberInItem)) return false;
    if (/\s$/.test(last) || /^\s/.test(text) || opens.test(last) || closes.test(text)) return false;
    return !node.parentElement!.closest('sup, sub') && !isInitial(this.lastAt!.parentElement!);
  }
}

function newGap(place: Node, name: 'br' | 'span'): Element {
  const gap = place.ownerDocument!.createElement(name);
  gap.className = gapClass;
  if (name === 'span') gap.textContent = ' ';
  return gap;
}

/** Where all letters of a word are spaced, each as the next, none of them stands apart. */
function isLoneLetter(element: HTMLElement): boolean {
  const next = element.nextElementSibling as HTMLElement | null;
  return element.textContent.trim().length === 1 && next?.style.letterSpacing !== element.style.letterSpacing;
}

const standsAlone = /^(?:br|svg|math|video|audio|canvas)$/;

const isSign = (element: Element) => element instanceof HTMLImageElement && !!wordsOfPicture(element.alt, element.className);

function widthOfPicture(picture: HTMLImageElement): number {
  const width = picture.style.width || picture.getAttribute('width') || '';
  return (width ? lengthOf(/^\d+$/.test(width) ? `${width}px` : width) : wide) + ems(`${2 * picture.hspace}px`);
}
