import { hasContent } from '../../toolkit/html/has-content';
import { textOf } from '../../toolkit/html/element-text';
import { plainTextOf } from '../../toolkit/html/plain-text';
import { readHtml } from '../../toolkit/html/read-html';
import { cleanHeadingLabel, normalizeHeadingText } from './headings';
import { beginsWithWarning, boxedWarningPattern } from './terms';

/** A part of a topic under one heading, with all that stands under its sub-headings. */
export interface TopicSection {
  title: string;
  level: 1 | 2 | 3;
  html: string;
  /** It stands before the first heading, and its title is ours. */
  isLead?: true;
}

interface Heading extends Pick<TopicSection, 'title' | 'level'> {
  /** The largest element that begins with the heading: what stands before it belongs to the section before. */
  begins: Element;
  /** The section's own text begins behind it, or inside the element that has no words of a heading. */
  words: Element | null;
}

const marked = '.headingAnchor, [id^="lexi-content-ref"]';
const titles = '.sectionTitle, .ttl, .h1, .h2, .h3, h1, h2, h3';
/** Headings that no marked element holds. */
const loose = ':is(p, div) :is(.h1, .h2), span:is(.h1, .h2)';
/** What looks like a heading here belongs to the table, list or figure around it. */
const enclosed = 'table, ul, ol, figure, .figure, .inlineTable';

const isLexi = ({ id }: Element) => id.startsWith('lexi-content-ref');
const isLoose = (element: Element) => element.matches(loose) && !element.closest(marked);

/** Whether a new section begins with this element. */
export function isSectionBoundary(element: Element | null): boolean {
  return !!element && (element.matches(marked) || isLoose(element)) && !element.parentElement?.closest(enclosed);
}

export function headingLevelOf(element: Element): TopicSection['level'] {
  const level = ([1, 2, 3] as const).find((one) => element.matches(`.h${one}`) || element.querySelector(`.h${one}`));
  return level ?? 1;
}

function wordsOf(element: Element): Element | null {
  const words = element.matches(titles) ? element : element.querySelector(titles);
  if (!words?.textContent.trim()) return isLexi(element) ? null : element;
  // A title in the middle of a text is that of a table.
  return !isLexi(element) || isBlank(element, words) ? words : null;
}

function isBlank(before: Element, until: Element): boolean {
  const range = before.ownerDocument.createRange();
  range.setStart(before, 0);
  range.setEndBefore(until);
  return !range.toString().trim();
}

/** A heading's words; a part of a monograph without any is named by its id. */
export function sectionTitleOf(element: Element): string {
  const words = wordsOf(element);
  if (words) return normalizeHeadingText(textOf(words));
  const name = element.id.replace(/^lexi-content-ref-?/i, '').replace(/[-_]+/g, ' ');
  return cleanHeadingLabel(name.trim(), 70) || normalizeHeadingText(textOf(element));
}

function headingAt(element: Element, root: Element): Heading {
  let begins = element;
  while (begins.parentElement && begins.parentElement !== root && isBlank(begins.parentElement, begins))
    begins = begins.parentElement;
  const level = isLexi(element) ? 1 : headingLevelOf(element);
  return { title: sectionTitleOf(element), level, begins, words: wordsOf(element) };
}

/** Headings inside a part of a monograph are its own sub-headings. */
function findHeadings(root: Element): Heading[] {
  const found = [...root.querySelectorAll(`${marked}, ${loose}`)].filter(isSectionBoundary);
  return found
    .filter((element) => !found.some((other) => other !== element && other.contains(element)))
    .map((element) => headingAt(element, root))
    .filter(({ title }) => title);
}

function withoutTopicTitle(headings: Heading[], root: Element): Heading[] {
  const [first, ...rest] = headings;
  // A lone heading over all others, without a text of its own, is the topic's title.
  const isTitle = first?.level === 1 && rest.length > 1 && rest.every(({ level }) => level > 1);
  return isTitle && !hasContent(collectSectionHtml(first, rest[0], root)) ? rest : headings;
}

/** What stands before the first heading. Publishers put the gravest warning about a drug there. */
function leadSections([first]: readonly Heading[], root: Element): TopicSection[] {
  if (!first) return [];
  const range = root.ownerDocument.createRange();
  range.selectNodeContents(root);
  range.setEndBefore(first.begins);
  const lead = root.ownerDocument.createElement('div');
  lead.append(range.cloneContents());
  const text = plainTextOf(lead);
  const isWarning = boxedWarningPattern.test(text) || beginsWithWarning.test(text);
  const html = lead.innerHTML.trim();
  return hasContent(html) ? [{ title: isWarning ? 'Boxed warning' : 'Overview', level: 1, html, isLead: true }] : [];
}

/** What stands between a heading and the next one. */
function collectSectionHtml({ begins, words }: Heading, next: Heading | undefined, root: Element): string {
  const range = root.ownerDocument.createRange();
  range.selectNodeContents(root);
  if (words) range.setStartAfter(words);
  else range.setStartBefore(begins);
  if (next) range.setEndBefore(next.begins);
  const body = root.ownerDocument.createElement('div');
  body.append(range.cloneContents());
  // What is left of the heading's own element is a text that ran on behind its words, and a place for links.
  if (words?.parentElement?.closest('.headingAnchor')) body.querySelector('.headingAnchor')!.classList.remove('headingAnchor');
  return body.innerHTML.trim();
}

/** Sub-headings stay within their section: apart from it they would no longer say whom their doses are for. */
function withoutSubHeadings(headings: readonly Heading[]): Heading[] {
  let level = 3;
  return headings.filter((heading) => {
    if (heading.level > level) return false;
    level = heading.level;
    return true;
  });
}

/** The element that holds the text of a topic. */
export function topicRootOf(html: string): Element {
  const page = readHtml(html);
  for (const element of page.querySelectorAll('style, script')) element.remove();
  return page.getElementById('topicText') ?? page.querySelector('.topicText') ?? page.body;
}

/** Cuts a topic at its headings. Without any it is one section. */
export function splitTopicSections(html: string): TopicSection[] {
  const root = topicRootOf(html);
  const found = findHeadings(root);
  const headings = withoutSubHeadings(withoutTopicTitle(found, root));
  const sections = headings
    .map((heading, place): TopicSection => {
      const { title, level } = heading;
      return { title, level, html: collectSectionHtml(heading, headings[place + 1], root) };
    })
    .filter((section) => hasContent(section.html));
  const isRepeated = ({ title, html: text }: TopicSection, place: number) =>
    sections.findIndex((other) => other.title.toLowerCase() === title.toLowerCase() && other.html === text) < place;
  if (sections.length) return [...leadSections(found, root), ...sections.filter((section, place) => !isRepeated(section, place))];
  const whole = root.innerHTML.trim();
  return hasContent(whole) ? [{ title: 'Overview', level: 1, html: whole }] : [];
}
