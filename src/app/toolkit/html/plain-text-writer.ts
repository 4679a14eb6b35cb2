import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { isLayoutElement } from './layout-elements';
import { FormulaSigns, writeGroups } from './plain-text-formula';
import { scriptSigns, writeScriptsOnLine } from './plain-text-scripts';

/** Elements whose content nobody reads on the page. */
export const unreadElements: ReadonlySet<string> = new Set(
  'SCRIPT STYLE TEMPLATE NOSCRIPT TITLE ANNOTATION ANNOTATION-XML'.split(' '),
);

/** Further elements that stand apart from their neighbours, the labels of a drawing among them. */
const apart = new Set('BR BUTTON FORM MTD MTR OPTION TEXT'.split(' '));

const signsOf: Readonly<Record<string, readonly [string, string]>> = {
  SUP: scriptSigns.raised,
  SUB: scriptSigns.lowered,
  A: scriptSigns.link,
};

const signPicture = /\binline-(?:callout-icon|graphic)\b/;
const sign = /^(?:[^\p{L}\p{Nd}\s]{1,3}|[µ\p{Script=Greek}]|°[CF])$/u;
const signInWords =
  /^(?:(?:greater|less) than(?: or equal to)?|plus[- ]minus|times|degrees?|micro|mu|alpha|beta|gamma|delta|(?:[a-z]+[- ])?arrow(?: symbol)?)$/i;

/** Signs that older pages have no letter for, but write with a line below. */
export const underlinedSigns: Readonly<Record<string, string>> = { '<': '≤', '>': '≥', '+': '±' };

/** What a picture says in a line of text: some publishers print "≥", arrows and Greek letters as pictures. */
export function wordsOfPicture(alt: string, classes: string): string {
  const words = alt.trim();
  if (!signPicture.test(classes) && !sign.test(words) && !signInWords.test(words)) return '';
  return /\p{L}{2}/u.test(words) ? ` ${words} ` : words;
}

export interface CellSpans {
  colSpan: number;
  rowSpan: number;
}

const oneCell: CellSpans = { colSpan: 1, rowSpan: 1 };

/** The columns of the open row that cells of earlier rows reach into. */
class RowColumns {
  /** For each column, in how many further rows it is taken. */
  private taken: number[] = [];
  private next = 0;
  private free = 0;

  /** Finds the place of the next cell, and answers how many cells further that is than the one before. */
  take({ colSpan, rowSpan }: CellSpans): number {
    while (this.taken[this.next] > 0) this.taken[this.next++]--;
    const steps = this.next - this.free + 1;
    this.free = this.next + 1;
    const end = this.next + colSpan;
    // Of no rows means all that follow.
    while (this.next < end) this.taken[this.next++] = (rowSpan || Infinity) - 1;
    return steps;
  }

  endRow(): void {
    for (; this.next < this.taken.length; this.next++) if (this.taken[this.next] > 0) this.taken[this.next]--;
    this.next = this.free = 0;
  }
}

/** Where a cell begins, until its row is whole. */
const cellEdge = '\ufdd6';

/** Lines as one, with a sign where the lines alone kept them apart: "Day 1" and "2 tablets" are "Day 1; 2 tablets". */
export function onOneLine(text: string): string {
  return text
    .trim()
    .replace(/\s*\n\s*/g, '\n')
    .replace(/(.)\n/gu, (_, last: string) => last + (/[.,:;!?،؛؟|([•●▪◦*]/.test(last) ? ' ' : '; '));
}

/**
 * Writes plain text from the tags and texts of some HTML as they come, whoever reads them: the browser's parser, a
 * selection, or a program without a page. Cells, lines and blocks stay apart; inline tags leave no trace.
 */
export class PlainTextWriter {
  private readonly parts: string[] = [];
  /** For each open table, where its open row begins among the parts; -1 between rows. */
  private readonly rows = [-1];
  private readonly columns = [new RowColumns()];
  private readonly formula = new FormulaSigns();
  private preformatted = 0;
  /** For each open span, whether it holds the number or sign of a list entry, which only the layout sets apart. */
  private readonly spans: boolean[] = [];

  /** Tags are named in capitals; a cell may say how many columns and rows it spans. */
  open(name: string, classes = '', spans: CellSpans = oneCell): void {
    if (name === 'SPAN') this.spans.push(/\bglyph\b/.test(classes));
    if (name === 'TABLE') {
      this.rows.push(-1);
      this.columns.push(new RowColumns());
    } else if (/^T(?:HEAD|BODY|FOOT)$/.test(name)) this.columns[this.columns.length - 1] = new RowColumns();
    else if (name === 'PRE') this.preformatted++;
    else if (name === 'TR') this.endRow();
    this.parts.push(this.formula.begin(name), signsOf[name]?.[0] ?? edgeOf(name));
    if (name === 'TD' || name === 'TH') {
      if (this.rows[this.rows.length - 1] < 0) this.rows[this.rows.length - 1] = this.parts.length;
      this.parts.push(cellEdge.repeat(this.columns.at(-1)!.take(spans)));
    }
  }

  close(name: string): void {
    if (name === 'SPAN' && this.spans.pop()) this.parts.push(' ');
    if (name === 'TABLE' || name === 'TR') this.endRow();
    if (name === 'TABLE' && this.rows.length > 1) {
      this.rows.pop();
      this.columns.pop();
    } else if (name === 'PRE') this.preformatted--;
    this.parts.push(signsOf[name]?.[1] ?? edgeOf(name), this.formula.end(name));
  }

  text(data: string): void {
    const seen = data.replace(/[\u00ad\u200b\ufdd0-\ufdd8]/g, '');
    this.parts.push(this.preformatted > 0 ? seen : seen.replace(/\s+/g, ' '));
  }

  /** A text that is heard goes without the marks that lead to sources. */
  finish(sourceMarks = true): string {
    return atOnce(this.finishInPieces(sourceMarks));
  }

  *finishInPieces(sourceMarks = true): Pieces<string> {
    for (; this.rows.length; this.rows.pop()) this.endRow();
    const onLine = writeScriptsOnLine(this.parts.join(''), sourceMarks);
    yield;
    const whole = writeGroups(onLine);
    yield;
    const folded = whole.replace(/[^\S\n]+/g, ' ');
    yield;
    const lines = folded.replace(/\s*\n\s*/g, '\n').trim();
    yield;
    // Some books keep the number or sign of a list entry in a block of its own.
    return lines.replace(/^([•●▪◦]|\p{Nd}{1,2}[.)])\n/gmu, '$1 ');
  }

  /** A row is one line; only the text of a lone cell, which may hold a whole page, keeps its own lines. */
  private endRow(): void {
    const start = this.rows[this.rows.length - 1];
    if (start < 0) return;
    this.rows[this.rows.length - 1] = -1;
    this.columns.at(-1)!.endRow();
    const [, ...cells] = this.parts.splice(start).join('').split(cellEdge);
    const texts = cells.length > 1 ? cells.map(onOneLine) : cells;
    if (texts.some((text) => text.trim())) this.parts.push('\n', texts.join(' | '), '\n');
  }
}

function edgeOf(name: string): string {
  return apart.has(name) || isLayoutElement({ nodeName: name }) ? '\n' : '';
}
