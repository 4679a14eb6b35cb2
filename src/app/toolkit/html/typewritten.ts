/** Their letters are all as wide: blanks between them make columns. */
const typewriter = /courier|monospace|consolas|lucida console|menlo|typewriter|fixedsys|letter gothic/i;
const typed = 'pre, listing, tt, code, kbd, samp';
const mayBeTyped = `${typed}, [face], [style*="font" i]`;

const lineBlocks = 'p, div, pre, listing, li, dd, dt, td, th, caption, blockquote, h1, h2, h3, h4, h5, h6';
/** These stay where they are, with the lines inside. */
const frames = 'li, dd, dt, td, th, caption, blockquote';
const inner = `${lineBlocks}, ul, ol, dl, table, img, svg, math`;

const keepsBlanks = 'pre, listing, [style*="white-space:pre" i], [style*="white-space: pre" i]';
/** Two blanks behind a sentence make no column. */
const gap = /[^\s.!?:]\s{2,}\S/;
const tabWidth = 8;
/** Longer lines are running text, but for those that their author kept whole. */
const longestLine = 132;

/** Lines below each other, with columns that only their blanks make. */
export interface TypewrittenPart {
  blocks: readonly HTMLElement[];
  letters: number;
  isKept: boolean;
}

/** To be asked while the publisher's typefaces are still known. */
export function findTypewritten(root: ParentNode): TypewrittenPart[] {
  const blocks = new Map<Element, string[]>();
  for (const element of root.querySelectorAll(mayBeTyped)) {
    if (!isTyped(element)) continue;
    for (const block of blocksOf(element)) {
      if (blocks.has(block) || block.querySelector(inner) || block.closest('.typewritten') || !isTypewritten(block)) continue;
      const lines = linesOf(block);
      if (block.matches(keepsBlanks) || lines.every(({ length }) => length <= longestLine)) blocks.set(block, lines);
    }
  }
  const parts: TypewrittenPart[] = [];
  for (const [first, firstLines] of blocks) {
    const lines = [...firstLines];
    const part = [first];
    const isKept = first.matches(keepsBlanks);
    blocks.delete(first);
    for (
      let next = first.nextElementSibling;
      next && first.matches(lineBlocks) && !first.matches(frames);
      next = next.nextElementSibling
    ) {
      const more = next.matches(keepsBlanks) === isKept && !next.matches(frames) && blocks.get(next);
      if (!more) break;
      blocks.delete(next);
      part.push(next);
      lines.push(...more);
    }
    if (lines.filter((line) => gap.test(line)).length < 2) continue;
    parts.push({ blocks: part as HTMLElement[], letters: Math.max(...lines.map(({ length }) => length)), isKept });
  }
  return parts;
}

function blocksOf(element: Element): Element[] {
  const around = element.closest(lineBlocks);
  // Lines may also stand beside paragraphs, in no block of their own.
  const own = !around || around.querySelector(inner) ? element : around;
  return [own, ...element.querySelectorAll(lineBlocks)];
}

function isTypewritten(block: Element): boolean {
  const texts = block.ownerDocument.createTreeWalker(block, NodeFilter.SHOW_TEXT);
  while (texts.nextNode()) if (texts.currentNode.nodeValue!.trim() && !hasTypeface(texts.currentNode.parentElement)) return false;
  return true;
}

const isTyped = (element: Element) =>
  element.matches(typed) || typewriter.test(`${element.getAttribute('face')} ${element.getAttribute('style')}`);

/** The nearest element that says something of it decides. */
function hasTypeface(element: Element | null): boolean {
  const named = element?.closest<HTMLElement>(mayBeTyped);
  if (!named) return false;
  return isTyped(named) || (!named.style.fontFamily && !named.hasAttribute('face') && hasTypeface(named.parentElement));
}

function linesOf(block: Element): string[] {
  let text = '';
  const isKept = block.matches(keepsBlanks);
  const parts = block.ownerDocument.createTreeWalker(block, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT);
  while (parts.nextNode()) {
    const { nodeName, nodeValue } = parts.currentNode;
    if (nodeName === 'BR') text += '\n';
    else if (nodeValue) text += isKept ? nodeValue : nodeValue.replace(/[ \t\r\n]+/g, ' ');
  }
  return text.split('\n').map((line) => {
    const [start, ...rest] = line.trimEnd().split('\t');
    return rest.reduce((done, next) => done.padEnd(done.length + tabWidth - (done.length % tabWidth)) + next, start);
  });
}

/** Such lines never wrap: where they do not fit, they get smaller or scroll, all together. */
export function keepColumns(parts: readonly TypewrittenPart[]): void {
  for (const { blocks, letters, isKept } of parts) {
    const [first] = blocks;
    const sheet = first.ownerDocument.createElement('div');
    sheet.className = 'typewritten';
    sheet.style.setProperty('--letters', String(letters));
    for (const { style } of blocks) style.whiteSpace = isKept ? 'pre' : 'nowrap';
    if (first.matches(frames)) {
      const lines = sheet.appendChild(first.ownerDocument.createElement('div'));
      lines.append(...first.childNodes);
      first.append(sheet);
    } else {
      first.before(sheet);
      sheet.append(...blocks);
    }
    // Numbers at the beginning of a line would change places with the words behind them.
    if (!/[\u0590-\u08ff]/.test(sheet.textContent)) sheet.dir = 'ltr';
    for (const sized of sheet.querySelectorAll<HTMLElement>('[style*="font-size"]')) sized.style.fontSize = '';
  }
}
