interface Glyph {
  letter: string;
  node: Text;
  box: DOMRect;
  /** Dark on light or light on dark, as 1 to 21. */
  contrast: number;
}

interface Reading {
  wanted: string;
  read: string;
}

/**
 * What somebody sees of each part of an article that tells in "data-reads" what stands there, from the places of its
 * letters: those that are hidden, cut off or lost in their ground are missing, "^" and "_" stand before raised and lowered
 * ones, "|" where a word, a number or a row is broken, and "#" for a letter that lies on another. It runs inside the page.
 */
export function readByEye(article: Element): Reading[] {
  // Labels that only the style sheet writes have no place of their own that could be asked for.
  for (const element of article.querySelectorAll<HTMLElement>('li')) {
    const { content, whiteSpace } = getComputedStyle(element, '::before');
    const label = /^"(.*\w.*)"$/.exec(content)?.[1];
    if (!label) continue;
    const written = document.createElement('span');
    written.textContent = label;
    written.style.whiteSpace = whiteSpace;
    element.prepend(written);
    element.classList.add('label-is-written');
  }
  const style = document.createElement('style');
  style.textContent = '.label-is-written::before { content: none !important }';
  document.head.append(style);

  const range = document.createRange();
  const parts = [...article.querySelectorAll<HTMLElement>('[data-reads]')];
  const seen = parts.map(glyphsOf);
  const all = seen.flat();
  return parts.map((part, place) => ({ wanted: part.dataset['reads']!, read: written(seen[place]) }));

  function glyphsOf(part: Element): Glyph[] {
    const glyphs: Glyph[] = [];
    const texts = document.createTreeWalker(part, NodeFilter.SHOW_TEXT);
    for (let node = texts.nextNode() as Text | null; node; node = texts.nextNode() as Text | null) {
      const parent = node.parentElement!;
      if (!parent.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
      const { textTransform, fontVariantCaps } = getComputedStyle(parent);
      const inCapitals = textTransform === 'uppercase' || fontVariantCaps !== 'normal';
      const contrast = contrastOf(parent);
      for (let place = 0; place < node.length; place++) {
        range.setStart(node, place);
        range.setEnd(node, place + 1);
        const box = range.getBoundingClientRect();
        const isBlank = /\s/.test(node.data[place]);
        if (!isBlank && (!box.width || !isWithin(box, parent))) continue;
        const letter = inCapitals ? node.data[place].toUpperCase() : node.data[place];
        glyphs.push({ letter: isBlank ? ' ' : letter, node, box, contrast });
      }
    }
    return glyphs;
  }

  /** Whether a letter is inside everything that cuts off, or can be scrolled to. */
  function isWithin(letter: DOMRect, parent: Element): boolean {
    let { left, right, top, bottom } = letter;
    for (let box: Element | null = parent; box && box !== document.documentElement; box = outside(box)) {
      const { overflowX, overflowY, display, direction } = getComputedStyle(box);
      if (display === 'inline' || overflowX === 'visible') continue;
      const edge = box.getBoundingClientRect();
      const across = /auto|scroll/.test(overflowX) && box.scrollWidth > box.clientWidth + 1;
      const down = /auto|scroll/.test(overflowY) && box.scrollHeight > box.clientHeight + 1;
      const start = (direction === 'rtl' ? edge.right - box.scrollWidth : edge.left) - box.scrollLeft;
      if (across ? left < start - 1 || right > start + box.scrollWidth + 2 : left < edge.left - 1 || right > edge.right + 1)
        return false;
      const middle = (top + bottom) / 2;
      if (!down && (middle < edge.top || middle > edge.bottom)) return false;
      if (across) [left, right] = [edge.left, edge.right];
      if (down) [top, bottom] = [edge.top, edge.bottom];
    }
    return left >= -1 && right <= innerWidth + 1;
  }

  /** The kit's pages scroll in a part of their own, around what was put into them. */
  function outside(box: Element): Element | null {
    const root = box.getRootNode();
    return box.assignedSlot ?? box.parentElement ?? (root instanceof ShadowRoot ? root.host : null);
  }

  function contrastOf(element: Element): number {
    const inked = light(getComputedStyle(element).color) ?? 0;
    let ground: number | undefined;
    for (let box: Element | null = element; box && ground === undefined; box = box.parentElement)
      ground = light(getComputedStyle(box).backgroundColor);
    const [dark, bright] = [inked, ground ?? 1].sort((a, b) => a - b);
    return (bright + 0.05) / (dark + 0.05);
  }

  /** How light a colour is, from 0 to 1; nothing for one that lets its ground through. */
  function light(colour: string): number | undefined {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1, height: 1 }).getContext('2d')!;
    canvas.fillStyle = colour;
    canvas.fillRect(0, 0, 1, 1);
    const [red, green, blue, opacity] = canvas.getImageData(0, 0, 1, 1).data;
    if (opacity < 128) return undefined;
    const linear = (part: number) => (part / 255 <= 0.04045 ? part / 255 / 12.92 : ((part / 255 + 0.055) / 1.055) ** 2.4);
    return 0.2126 * linear(red) + 0.7152 * linear(green) + 0.0722 * linear(blue);
  }

  /** The middle of a letter, since lines may come close to each other. */
  function covers(a: DOMRect, b: DOMRect): boolean {
    const across = Math.min(a.right, b.right) - Math.max(a.left, b.left);
    const down = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top);
    return across > 0.35 * Math.min(a.width, b.width) && down > 0.5 * Math.min(a.height, b.height);
  }

  function written(glyphs: Glyph[]): string {
    let text = '';
    let last: Glyph | undefined;
    for (const glyph of glyphs) {
      const { letter, box, contrast, node } = glyph;
      if (letter === ' ') {
        text += ' ';
        continue;
      }
      if (contrast < 3) continue;
      const isNext = last && !text.endsWith(' ');
      const parent = node.parentElement!;
      if (last && isBelowItsColumn(last, glyph)) text += '|';
      if (isNext && blockOf(last!.node) !== blockOf(node)) text += ' ';
      else if (isNext) {
        const down = (box.top + box.bottom - last!.box.top - last!.box.bottom) / 2;
        const isOnNextLine = box.left < last!.box.left;
        const mayBreak =
          !/[\p{L}\d.,]/u.test(last!.letter) ||
          (getComputedStyle(parent).hyphens === 'auto' && /[a-z]{2}/i.test(last!.letter + letter));
        if (isOnNextLine) text += mayBreak ? '' : '|';
        else if (box.height < 0.9 * last!.box.height && Math.abs(down) > 0.08 * last!.box.height) text += down < 0 ? '^' : '_';
      }
      const isCovered = all.some((other) => other !== glyph && other.letter !== ' ' && covers(box, other.box));
      text += isCovered ? '#' : letter;
      last = glyph;
    }
    return text.replace(/\s+/g, ' ').trim();
  }

  /** Cells of one row stand side by side. */
  function isBelowItsColumn(last: Glyph, glyph: Glyph): boolean {
    const [before, cell] = [last, glyph].map(({ node }) => node.parentElement!.closest('td, th'));
    return !!before && cell?.previousElementSibling === before && glyph.box.left < last.box.right;
  }

  function blockOf(node: Node): Element {
    let element = node.parentElement!;
    while (getComputedStyle(element).display.startsWith('inline') && element.parentElement) element = element.parentElement;
    return element;
  }
}
