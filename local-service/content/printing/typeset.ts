/*
 * Turns the blocks of a manuscript into HTML and leaves most of the markup to a House. A
 * Typesetter is made for one chapter; section goes through the blocks, and their text is escaped,
 * split at the braces and given its links. Printers also call text directly for the lead. These
 * calls share the set of linked drugs: section empties it and text does not, so the order of calls
 * decides which mention becomes a link.
 */
import { drugsByName } from '../medicine/drugs.ts';
import {
  figuresOf,
  tablesOf,
  type Block,
  type Figure,
  type List,
  type Manuscript,
  type Section,
  type Table,
} from '../writing/manuscript.ts';
import type { Place } from './page.ts';

/** How one publisher marks up links and blocks. Figures and tables are counted through the chapter from 1. */
export interface House {
  drug(name: string, drugNumber: number): string;
  chapter(contentId: string, words: string): string;
  figureLink(number: number): string;
  tableLink(number: number): string;
  note(number: number): string;
  paragraph(html: string): string;
  list(items: string[], inOrder: boolean): string;
  table(table: SetTable, number: number): string;
  figure(figure: Figure, number: number): string;
  reminder(html: string): string;
}

export interface SetTable {
  title: string;
  head: string[];
  rows: string[][];
}

/**
 * The ampersand must come first, or the one in a fresh &lt; would be escaped again. Apostrophes
 * are left alone, so an attribute holding this text needs double quotes.
 */
export const escapeHtml = (text: string) =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/>/g, '&gt;').replace(/"/g, '&quot;');

/**
 * Longer names come first because the pattern takes the first alternative that fits, and a short
 * name would win over a longer one that begins with it.
 */
const drugNames = new RegExp(`\\b(${[...drugsByName.keys()].sort((a, b) => b.length - a.length).join('|')})\\b`, 'gi');

/** Links that lead out of the book. */
const schemes: Readonly<Record<string, string>> = { web: 'https://', mail: 'mailto:', phone: 'tel:' };

/** Sets the blocks of one chapter in a house's markup. */
export class Typesetter {
  private readonly figures: Figure[];
  private readonly tables: Table[];
  private linkedDrugs = new Set<string>();

  constructor(
    private readonly house: House,
    manuscript: Manuscript,
    private readonly place: Place,
  ) {
    this.figures = figuresOf(manuscript);
    this.tables = tablesOf(manuscript);
  }

  /** A drug is a link where a section names it first. */
  section({ blocks }: Section): string {
    this.linkedDrugs = new Set();
    return blocks.map((block) => this.block(block)).join('\n');
  }

  /**
   * The group in the pattern makes split keep the marked pieces, so {figure 2} comes out as a
   * piece of its own. Escaping comes before the links, whose markup must survive. Words inside
   * braces are not searched for drugs, so no link lands within another.
   */
  text(text: string): string {
    return escapeHtml(text)
      .split(/(\{[^}]+\})/)
      .map((piece) => (piece.startsWith('{') ? this.link(piece.slice(1, -1)) : this.linkDrugs(piece)))
      .join('');
  }

  /**
   * Strings go first because the in operator throws on them; what is left at the end is a table.
   * Figures and tables are found by identity, so figuresOf and tablesOf have to return the
   * manuscript's own objects: a copy would be numbered 0.
   */
  private block(block: Block): string {
    if (typeof block === 'string') return this.house.paragraph(this.text(block));
    if ('list' in block) return this.listOf(block);
    if ('remember' in block) return this.house.reminder(this.text(block.remember));
    if ('figure' in block) return this.house.figure(block, this.figures.indexOf(block) + 1);
    return this.house.table(this.setTable(block), this.tables.indexOf(block) + 1);
  }

  private listOf({ list, inOrder = false }: List): string {
    return this.house.list(
      list.map((item) => this.text(item)),
      inOrder,
    );
  }

  /**
   * Title and head are only escaped; cells go through text and may hold links.
   */
  private setTable({ table, head, rows }: Table): SetTable {
    return {
      title: escapeHtml(table),
      head: head.map(escapeHtml),
      rows: rows.map((row) => row.map((cell) => this.text(cell))),
    };
  }

  /**
   * The set keeps drug.name, not the word found, so two spellings of one drug count as one, while
   * the link shows the spelling in the text.
   */
  private linkDrugs(html: string): string {
    return html.replace(drugNames, (name) => {
      const drug = drugsByName.get(name.toLowerCase());
      if (!drug || this.linkedDrugs.has(drug.name)) return name;
      this.linkedDrugs.add(drug.name);
      return this.house.drug(name, drug.number);
    });
  }

  /**
   * {phone 115|the clinic} becomes a tel: link on the words; without them it shows 115. Figure,
   * table and note numbers are taken as written, so they must match the place of their target.
   * Other kinds count as chapters: one that is this chapter, or that the book does not hold,
   * leaves just the words.
   */
  private link(target: string): string {
    const [, kind, id, words = ''] = /^(\w+) ([^|]+)\|?(.*)$/.exec(target) ?? [];
    if (kind === 'figure') return this.house.figureLink(Number(id));
    if (kind === 'table') return this.house.tableLink(Number(id));
    if (kind === 'note') return this.house.note(Number(id));
    if (kind in schemes) return `<a href="${schemes[kind]}${id}">${words || id}</a>`;
    return id !== this.place.contentId && this.place.holds(id) ? this.house.chapter(id, words) : words;
  }
}

/**
 * Cells go in as HTML, so they must be escaped beforehand.
 */
export const rowsOf = (rows: string[][], cell = (html: string) => html) =>
  rows.map((row) => `<tr>${row.map((html) => `<td>${cell(html)}</td>`).join('')}</tr>`).join('\n');

export const headOf = (head: string[], cell = (html: string) => html) =>
  `<thead><tr>${head.map((html) => `<th>${cell(html)}</th>`).join('')}</tr></thead>`;
