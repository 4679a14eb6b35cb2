import { withoutUnseenSigns } from '../../core/text/fold-text';
import { ems, hasNoSize, isBlock, isInitial, isUnseen, stackedLines } from './own-style';
import { wordsOfPicture } from './plain-text-writer';

/** Styles that can keep two texts in a line apart. */
const layout = /flex|grid|inline-|margin|padding|border|spacing|left\s*:|right\s*:/i;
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

/** In ems. A blank is a little wider, the fine space within a number is not. */
const leastRoom = 0.2;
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
  /** Its text may fill this. */
  width: number;
  isFixed: boolean;
  isBox: boolean;
  fontSize: number;
  /** Between what stands in it. */
  between: number;
  /** Its parts are items, and nobody sets one number in two of them. */
  isRow: boolean;
  /** After so many of them a new line begins. */
  columns: number;
}

const noRoom: Room = {
  left: 0,
  right: 0,
  width: 0,
  isFixed: false,
  isBox: false,
  fontSize: 1,
  between: 0,
  isRow: false,
  columns: 0,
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
  return /^-?[\d.]+(?:%|v)/.test(value) ? parseFloat(value) / 3 : /^\w+\(/.test(value) ? wide : ems(value);
}

function roomIn(style: CSSStyleDeclaration): Room {
  const { display, flexDirection, flexGrow, justifyContent, position } = style;
  const size = (...names: string[]) => names.map((name) => lengthOf(style.getPropertyValue(name)));
  const beside = (side: string, end: string) => {
    const spaces = size(`margin-${side}`, `padding-${side}`, `margin-inline-${end}`, `padding-inline-${end}`);
    const hasLine = !/^(?:none|hidden)?$/.test(style.getPropertyValue(`border-${side}-style`));
    return spaces.reduce((sum, space) => sum + space, hasLine ? Math.max(leastRoom, ...size(`border-${side}-width`)) : 0);
  };
  const [left, right, letterSpacing, columnGap] = size('left', 'right', 'letter-spacing', 'column-gap');
  const shift = position === 'relative' ? left || -right : 0;
  const isBox = display.startsWith('inline-');
  const isFlex = display.includes('flex');
  const isSpread = display.includes('grid') || (isFlex && /column|space/.test(flexDirection + justifyContent));
  return {
    left: beside('left', 'start') + Math.max(shift, 0) + (isBox ? Math.max(...size('text-indent'), 0) : 0),
    right: beside('right', 'end') + Math.max(-shift, 0) + letterSpacing,
    width: parseFloat(flexGrow) ? fillsRow : Math.max(...size('width', 'min-width', 'flex-basis')),
    isFixed: !!style.width,
    isBox,
    fontSize: ems(style.fontSize) || 1,
    between: isSpread ? wide : isFlex ? columnGap : 0,
    isRow: display === 'flex',
    columns: display === 'grid' ? countTracks(style.gridTemplateColumns) : 0,
  };
}

/** Nothing where it depends on the page's width. */
function countTracks(columns: string): number {
  if (/auto-fi|^none/.test(columns)) return 0;
  const written = columns
    .replace(/\[[^\]]*\]/g, '')
    .replace(/repeat\((\d+),((?:[^()]|\([^()]*\))*)\)/g, (_, times: string, tracks: string) =>
      `${tracks} `.repeat(Number(times)),
    );
  return written.replace(/\([^()]*\)/g, '').match(/\S+/g)?.length ?? 0;
}

let ruler: CanvasRenderingContext2D | null | undefined;

function widthOf(text: string): number {
  if (ruler === undefined) {
    ruler = document.createElement('canvas').getContext('2d');
    if (ruler) ruler.font = '100px Arial';
  }
  if (!ruler) return text.length / 2;
  return ruler.measureText(text.trim()).width / 100;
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
    const { between, isRow, columns } = this.rooms.of(parent as HTMLElement) ?? noRoom;
    let items = 0;
    let before: Node | null = null;
    for (let node = parent.firstChild; node; node = node.nextSibling) {
      const isElement = node.nodeType === Node.ELEMENT_NODE;
      if (!isElement && !node.nodeValue!.trim()) {
        if (node.nodeType === Node.TEXT_NODE && !hasNoSize(parent)) this.meet(node as Text, node.nodeValue!);
        continue;
      }
      if (node.nodeType === Node.COMMENT_NODE) continue;
      const isWritten = isElement && (node as Element).className === gapClass;
      if (columns > 1 && !isWritten && items++ && items % columns === 1) this.beginRow(node as ChildNode);
      if (before) this.room += between;
      this.isNextItem ||= isRow && isElement && before?.nodeType === Node.ELEMENT_NODE;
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
    if (isUnseen(element)) return;
    if (standsAlone.test(element.localName) || isBlock(element) || isSign(element)) {
      this.last = '';
      return;
    }
    const room = this.rooms.of(element) ?? noRoom;
    const { left, right, width, isBox } = room;
    // Among Persian words a number still runs to the right: what is before and behind depends on the letters.
    const [start, end] = this.isFromRight ? [Math.max(left, right), Math.max(left, right)] : [left, right];
    const [before, behind] = (isBox || isItem) && width ? this.besideText(element, room) : [0, 0];
    this.room += start + before;
    if (element instanceof HTMLImageElement) this.room += widthOfPicture(element);
    else if (isBox && stackedLines(element)) this.meet(element, element.textContent.trim());
    else this.read(element);
    this.room += behind + end;
  }

  /** What a box leaves before and behind its text. */
  private besideText(box: HTMLElement, { width, isFixed, fontSize }: Room): [number, number] {
    const text = box.textContent.trim();
    const free = width - fontSize * widthOf(text);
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
    const isNumberInItem = this.isNextItem && /[\p{Nd}.]$/u.test(last) && /^\p{Nd}/u.test(text);
    if (!last || (this.room < leastRoom && !isNumberInItem)) return false;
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

const standsAlone = /^(?:br|svg|math|video|audio|canvas)$/;

const isSign = (element: Element) => element instanceof HTMLImageElement && !!wordsOfPicture(element.alt, element.className);

function widthOfPicture(picture: HTMLImageElement): number {
  const width = picture.style.width || picture.getAttribute('width') || '';
  return (width ? lengthOf(/^\d+$/.test(width) ? `${width}px` : width) : wide) + ems(`${2 * picture.hspace}px`);
}
