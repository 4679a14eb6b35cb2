/*
 * Turns words such as "Fig. 3-2A" in an article's text into links to the named anchor of that
 * figure or table. The labels of figures and tables are first read into a map from a normal form
 * of the label to an anchor name; then the text nodes worth a look are gathered, and those with a
 * known mention are split into strings and links. The work is a generator, so a caller can spread
 * it over pieces or run it at once.
 */
import { toAsciiDigits } from '../../core/text/phone-number';
import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { textOf } from '../html/element-text';

const sections = '.inlineFigure, .figureSection, .tableSection';
const labels = '.figureLabel, .figLabel, .tableLabel, .figureCaption, .tableCaption';
const noMentions = 'a, script, style, noscript, button, .mhmedical-table-dialog, .tableDialog';

/** A translation says "شکل ۳-۲". Its digits are read as ASCII ones. */
const word = String.raw`(?<![\p{L}\d])(Figure|Table|Fig\.?|شکل|تصویر|نگاره|نمودار|جدول)[\s\u200c]*(?:شماره[\s\u200c]*[یٔ]?\s*)?`;
const label = String.raw`${word}(\d+)\s*[-‑–—]\s*(\d+)`;
const labelForm = new RegExp(label, 'iu');
/** With the letter of a panel: "Figure 3-2A". */
const mentionForm = new RegExp(String.raw`${label}[a-z]?(?![\p{L}\d])`, 'giu');
/**
 * Without the g flag, test() keeps no position from one text node to the next.
 */
const mayMention = new RegExp(String.raw`${word}\d`, 'iu');

/** "see Fig. 3-2A" in running text becomes a link to that figure, where the article has it. */
export function linkFigureTableMentions(root: Element): void {
  atOnce(linkMentionsInPieces(root));
}

export function* linkMentionsInPieces(root: Element): Pieces<void> {
  const anchors = anchorNamesByLabel(root);
  if (!anchors.size) return;
  yield;
  for (const node of yield* mentioningTexts(root)) {
    const parts = linkMentions(node, anchors);
    // A lone string means that nothing was linked, so the node stays. A lone element is a text
    // that was a mention from end to end.
    if (parts.length > 1 || parts[0] instanceof Element) node.replaceWith(...parts);
    yield;
  }
}

function anchorNamesByLabel(root: Element): Map<string, string> {
  const names = new Map<string, string>();
  for (const anchor of root.querySelectorAll('[name]')) {
    const name = anchor.getAttribute('name')!.trim();
    const found =
      /fig|tbl|table/i.test(name) && labelForm.exec(toAsciiDigits(textOf(anchor.closest(sections)?.querySelector(labels))));
    if (!found) continue;
    // The first name stands unless it is a picture's and a later one is not: "fig3-2.png" followed
    // by "fig3-2" leaves "fig3-2".
    const known = names.get(keyOf(found));
    // A picture's own name is second choice: it may stand apart from the figure.
    if (!known || (isPicture(known) && !isPicture(name))) names.set(keyOf(found), name);
  }
  return names;
}

/** "figure 3-2" for "Fig. 3–2". */
function keyOf([, word, first, second]: RegExpExecArray): string {
  return `${/^(tab|جدول)/i.test(word) ? 'table' : 'figure'} ${first}-${second}`;
}

function isPicture(name: string): boolean {
  return /\.png$/i.test(name);
}

/** Collected before any of them changes. */
function* mentioningTexts(root: Element): Pieces<Text[]> {
  const walker = root.ownerDocument.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) {
    const node = walker.currentNode as Text;
    if (mayMention.test(toAsciiDigits(node.data)) && !node.parentElement?.closest(noMentions)) texts.push(node);
    yield;
  }
  return texts;
}

function linkMentions(node: Text, anchors: Map<string, string>): (string | Element)[] {
  const parts: (string | Element)[] = [];
  let end = 0;
  // Offsets found in the converted text cut the original one, so the digit conversion has to keep
  // the length. In "See Fig. 3-2A, Table 3-2." with just the figure known, the match starts at 4
  // and is 9 long. The parts are "See ", the link and ", Table 3-2.", since an unknown mention
  // does not move the end.
  for (const mention of toAsciiDigits(node.data).matchAll(mentionForm)) {
    const name = anchors.get(keyOf(mention));
    if (!name) continue;
    if (mention.index > end) parts.push(node.data.slice(end, mention.index));
    end = mention.index + mention[0].length;
    parts.push(mentionLink(node.ownerDocument, name, node.data.slice(mention.index, end)));
  }
  if (end < node.data.length) parts.push(node.data.slice(end));
  return parts;
}

function mentionLink(document: Document, name: string, text: string): Element {
  const link = document.createElement('a');
  link.className = 'figlink content-link';
  link.setAttribute('href', `#${name}`);
  link.setAttribute('data-fragment-id', name);
  link.textContent = text;
  return link;
}
