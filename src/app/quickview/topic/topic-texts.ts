import { isLayoutElement } from '../../toolkit/html/layout-elements';
import { plainTextOf } from '../../toolkit/html/plain-text';
import { onOneLine } from '../../toolkit/html/plain-text-writer';
import { readHtml } from '../../toolkit/html/read-html';
import { cleanHeadingLabel } from './headings';
import { isWarning } from './terms';

interface Heading {
  text: string;
  /** 1 is the widest. */
  level: number;
}

/** A paragraph, an entry of a list or a table of a section, with all that it must not be read without. */
export interface TopicText {
  kind: 'paragraph' | 'entry' | 'table';
  text: string;
  html: string;
  /** What it stands under, the widest first. */
  headings: readonly Heading[];
  /** What leads to it, such as "Do not combine with:", the widest first. */
  leads: readonly TopicText[];
  /** It says what must not be missed, itself or by what stands over it. */
  flag: boolean;
}

const markedHeading = 'h1, h2, h3, h4, h5, h6, .h1, .h2, .h3, .h4';
const unmarkedLevel = 3;
/** A line in bold, or else in italics, is a heading below those that are marked as such. */
const emphases = ['b, strong, [style*="bold"]', 'i, em, u'];
const longestEmphasis = 80;
const entries = 'li, dt, dd';
const indent = /\bbulletIndent(\d)/;
const entrySigns = /^[\s●•▪◦○–—]+/;
const sentenceBreak = /(?<=[.!?])\s+(?=\p{Lu})/u;
const sentenceEnd = /[.!?]$/;
const refersBack = /\b(?:it|its|them|they|this|these|those)\b/i;

/** The texts of a section in their order. `above` is the section's own heading. */
export function readTopicTexts(html: string, above = ''): TopicText[] {
  const reader = new TextReader(above);
  for (const block of blocksIn(readHtml(html).body)) reader.take(block);
  return reader.end();
}

/** The words that lead on to a list: the last sentence of a text, with those that it cannot do without. */
export function leadingWords(text: string): string {
  const sentences = text.split(sentenceBreak);
  let first = sentences.length - 1;
  while (first > 0 && (refersBack.test(sentences[first]) || sentences.slice(0, first).some(isWarning))) first--;
  return sentences.slice(first).join(' ');
}

/** Paragraphs, whatever element they are, and tables. Words that stand between blocks become a paragraph. */
function* blocksIn(element: Element): Generator<Element> {
  const children = [...element.childNodes];
  if (element.matches('table') || !children.some(holdsBlocks)) return yield element;
  let loose: ChildNode[] = [];
  for (const child of [...children, null]) {
    if (child && !holdsBlocks(child)) {
      loose.push(child);
      continue;
    }
    if (loose.some((node) => node.textContent?.trim())) {
      const paragraph = element.ownerDocument.createElement('p');
      loose[0].before(paragraph);
      paragraph.append(...loose);
      yield paragraph;
    }
    loose = [];
    if (child) yield* blocksIn(child as Element);
  }
}

const holdsBlocks = (node: Node): boolean => isLayoutElement(node) || [...node.childNodes].some(holdsBlocks);

/** How deep an entry stands in lists; 0 for a paragraph. */
function depthOf(block: Element): number {
  let depth = Number(indent.exec(block.className)?.[1] ?? 0);
  for (let list = block.closest('ul, ol, dl'); list; list = list.parentElement?.closest('ul, ol, dl') ?? null) depth++;
  return depth;
}

/** The part of a block that is a heading; a text may run on behind it. */
function headingWordsOf(block: Element): Element | null {
  if (block.matches(markedHeading)) return block;
  const words = block.querySelector(markedHeading);
  if (!words) return block.matches('.headingAnchor') ? block : null;
  return block.textContent.trimStart().startsWith(words.textContent.trim()) ? words : null;
}

function levelOf(words: Element): number {
  const named = /\bh([1-4])\b/.exec(words.className) ?? /^H(\d)$/.exec(words.nodeName);
  return named ? Number(named[1]) : unmarkedLevel;
}

/** The level of a line that is a heading only by its looks; 0 for any other text. */
function emphasisLevelOf(block: Element, text: string): number {
  if (text.length > longestEmphasis || sentenceEnd.test(text)) return 0;
  const place = emphases.findIndex((emphasis) => {
    const rest = block.cloneNode(true) as Element;
    for (const words of rest.querySelectorAll(emphasis)) words.remove();
    return block.matches(emphasis) || !/[^\s:]/.test(rest.textContent);
  });
  return place < 0 ? 0 : 7 + place;
}

class TextReader {
  private readonly texts: TopicText[] = [];
  private headings: readonly Heading[];
  /** Texts that may lead to the next one, each with its depth: entries have even ones, what follows within them odd ones. */
  private open: { text: TopicText; depth: number }[] = [];
  private readonly entries = new Map<Element, TopicText>();
  /** A heading by its looks, as the text that it is when nothing follows. */
  private unsure: TopicText | null = null;

  constructor(above: string) {
    this.headings = above ? [{ text: above, level: 0 }] : [];
  }

  take(block: Element): void {
    if (block.closest('[data-nosnippet]')) return;
    const depth = depthOf(block);
    if (block.matches('table')) return this.add('table', plainTextOf(block), block, depth);
    const words = depth ? null : headingWordsOf(block);
    if (words) {
      this.beginHeading(lineOf(words), levelOf(words));
      if (words === block) return;
      words.remove();
    }
    const text = lineOf(block);
    const level = depth || words ? 0 : emphasisLevelOf(block, text);
    if (!text) return;
    if (!level) return this.add(depth ? 'entry' : 'paragraph', text, block, depth);
    const unsure = this.textWith('paragraph', text, block.innerHTML, []);
    this.beginHeading(text, level);
    this.unsure = unsure;
  }

  end(): TopicText[] {
    this.keepUnsure();
    return this.texts;
  }

  private beginHeading(words: string, level: number): void {
    // Two lines in bold, one directly below the other: a drug, and whom its dose is for.
    const below = this.unsure && level >= this.headings.at(-1)!.level ? this.headings.at(-1)!.level + 1 : level;
    if (below === level) this.keepUnsure();
    this.unsure = null;
    const text = cleanHeadingLabel(words, Infinity);
    if (text) this.headings = [...this.headings.filter((heading) => heading.level < below), { text, level: below }];
    this.open = [];
  }

  private keepUnsure(): void {
    if (this.unsure) this.texts.push(this.unsure);
    this.unsure = null;
  }

  private add(kind: TopicText['kind'], text: string, block: Element, listDepth: number): void {
    if (!text) return;
    // "Do not combine with:" in bold leads to its list, and not to what follows the list.
    if (kind === 'entry' && this.unsure?.text.endsWith(':')) {
      this.headings = this.unsure.headings;
      this.open = [{ text: this.unsure, depth: 0 }];
      this.keepUnsure();
    }
    this.unsure = null;
    const entry = kind === 'entry' ? block.closest(entries) : null;
    const begun = entry && this.entries.get(entry);
    const last = this.texts.at(-1);
    const html = kind === 'table' ? block.outerHTML : block.innerHTML;
    if (begun && begun === last) {
      // Paragraphs of an entry are one text, up to the list within it.
      Object.assign(begun, this.textWith(kind, onOneLine(`${begun.text}\n${text}`), `${begun.html}<br>${html}`, begun.leads));
      return;
    }
    const isWithin = !!begun || !!entry?.matches('dd') || this.isLedOn(kind, text, last);
    const depth = 2 * listDepth + Number(isWithin);
    const open = this.open.filter((lead) => lead.depth < depth);
    const leads = open.map((lead) => lead.text);
    const added = this.textWith(kind, text, html, leads);
    this.texts.push(added);
    if (entry && !begun) this.entries.set(entry, added);
    if (kind !== 'table') this.open = [...open, { text: added, depth }];
  }

  /** Whether a paragraph or a table belongs to the one before it. Behind a colon, one paragraph does, and more while they are no sentences. */
  private isLedOn(kind: TopicText['kind'], text: string, last?: TopicText): boolean {
    const before = this.open.at(-1);
    if (kind === 'entry' || !before || before.text !== last) return false;
    if (kind === 'table' || last.text.endsWith(':')) return true;
    return before.depth === 1 && !sentenceEnd.test(text);
  }

  private textWith(kind: TopicText['kind'], text: string, html: string, leads: readonly TopicText[]): TopicText {
    const { headings } = this;
    const flag = [...headings.map((heading) => heading.text), ...leads.map((lead) => leadingWords(lead.text)), text].some(
      isWarning,
    );
    return { kind, text, html, headings, leads, flag };
  }
}

const lineOf = (element: Element) => onOneLine(plainTextOf(element)).replace(entrySigns, '').trim();
