import { foldSpaces } from '../../core/text/fold-text';
import { toAsciiDigits } from '../../core/text/phone-number';
import { textOf } from '../html/element-text';
import { decodePart } from './percent-encoding';

/** One article of a book's table of contents. */
export interface ChapterTitleItem {
  contentId: string;
  title: string;
}

/** The articles of a book by chapter number. */
export type ChapterContentMap = Map<number, ChapterTitleItem>;

const chapterWord = '(?:Chapters?|CHAPTERS?|Chap\\.?|Ch\\.?)';
const chapterTitle = new RegExp(`^${chapterWord}\\s+(\\d+)\\b`, 'i');
const numberedTitle = /^(\d+)\b/;
/** In Persian too, as a translation has it. */
const chapterInText = new RegExp(`(?:\\b${chapterWord}|(?<!\\p{L})فصل)[\\s\\u200c]*(\\d+)\\b`, 'u');
const chapterInQuery = /(?:^|[_.-])(?:chapter|ch|c)0*(\d+)/i;

/** "Chapter 12. …", "Ch. 4 …": the first article of a number holds it. */
export function mapChapterTitlesToContent(items: readonly ChapterTitleItem[]): ChapterContentMap {
  return mapTitles(items, chapterTitle);
}

/** "12 …", "12. …" */
export function mapNumberedTitlesToContent(items: readonly ChapterTitleItem[]): ChapterContentMap {
  return mapTitles(items, numberedTitle);
}

function mapTitles(items: readonly ChapterTitleItem[], form: RegExp): ChapterContentMap {
  const map: ChapterContentMap = new Map();
  for (const item of items) {
    const entry = { contentId: item.contentId.trim(), title: foldSpaces(item.title) };
    const number = numberIn(entry.title, form);
    if (entry.contentId && number !== null && !map.has(number)) map.set(number, entry);
  }
  return map;
}

/** The chapter that a link of a McGraw Hill book leads to: by mark, by address, by its words. */
export function chapterNumberOfLink(anchor: Element): number | null {
  const href = anchor.getAttribute('href') ?? '';
  const section = queryValue(href, 'legacysectionid') || queryValue(href, 'sectionid') || '';
  return (
    digits(anchor.getAttribute('data-mhmedical-chapter')) ??
    numberIn(decodePart(section), chapterInQuery) ??
    numberIn(toAsciiDigits(textOf(anchor)), chapterInText)
  );
}

export function oxfordChapterNumberOfLink(anchor: Element): number | null {
  return (
    digits(anchor.getAttribute('data-oxford-chapter')) ??
    numberIn(anchor.getAttribute('legacysectionid') ?? '', /-chapter-(\d+)/i)
  );
}

function queryValue(href: string, name: string): string | undefined {
  return new RegExp(`[?&]${name}=([^&#]*)`, 'i').exec(href)?.[1];
}

function digits(text: string | null): number | null {
  return numberIn(text?.trim() ?? '', /^(\d+)$/);
}

function numberIn(text: string, form: RegExp): number | null {
  const found = form.exec(text);
  return found && Number(found[1]);
}
