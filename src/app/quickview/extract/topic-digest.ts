/*
 * Turns the HTML of a topic into a shortened text with headings, within a character limit.
 * Sections are ranked by title, rendered in that order and added until one does not fit; that one
 * is cut or dropped, and the rest is left out.
 */
import { htmlToPlainText } from '../../toolkit/html/plain-text';
import { isTreatmentHeading } from '../topic/headings';
import { anyOf, boxedWarningPattern } from '../topic/terms';
import { splitTopicSections } from '../topic/topic-sections';
import { cutAtWholeLine } from './whole-lines';

export const digestLimit = 22_000;

const cutMark = '\n\n[Section truncated.]';
const between = '\n\n';
/** Less of a section than this would tell nothing. */
const leastRoom = 400;
/** Sections that are rather cut than left out. */
const lastWorthCutting = 2;

const summary = anyOf('summary', 'recommendation', 'overview');
const diagnosis = anyOf('diagnos', 'diagnostic', 'evaluation');
const algorithm = anyOf('algorithm', 'approach to');
const drugs = anyOf('drug', 'dosing', 'dose', 'medication', 'pharmacolog');

/**
 * The first match wins, so order matters: a title with both "summary" and "treatment" ranks 0. The
 * last test fits any title, so findIndex does not return -1.
 */
const priorities: readonly ((title: string) => boolean)[] = [
  (title) => summary.test(title) || boxedWarningPattern.test(title),
  (title) => diagnosis.test(title),
  isTreatmentHeading,
  (title) => algorithm.test(title),
  (title) => drugs.test(title),
  () => true,
];

/** How early a section goes into the digest, from 0 to 5. */
export const digestPriority = (title: string): number => priorities.findIndex((fits) => fits(title));

export function sectionToMarkdown(title: string, html: string): string {
  const text = htmlToPlainText(html);
  return text && `## ${title}\n${text}`;
}

/** A topic as text for the AI, what matters most at the bedside first. */
export function buildTopicDigest(html: string, title: string, limit = digestLimit): string {
  const name = title.trim();
  const pieces = name ? [`# ${name}`] : [];
  let used = pieces.join('').length;
  // Sorting is stable, so sections of equal priority keep their order from the topic.
  const sections = splitTopicSections(html)
    .map((section) => ({ ...section, priority: digestPriority(section.title) }))
    .sort((one, other) => one.priority - other.priority);
  for (const section of sections) {
    const markdown = sectionToMarkdown(section.title, section.html);
    if (!markdown) continue;
    if (used + markdown.length + between.length > limit) {
      const room = limit - used - between.length;
      // Room for the mark is set aside before cutting, so the part and its mark stay within the
      // limit together.
      const part = section.priority <= lastWorthCutting && room > leastRoom && cutAtWholeLine(markdown, room - cutMark.length);
      if (part) pieces.push(part + cutMark);
      break;
    }
    pieces.push(markdown);
    used += markdown.length + between.length;
  }
  // With at most one piece, as when the HTML has no usable sections, the whole HTML is rendered
  // under one heading and cut instead.
  return pieces.length > 1 || !html.trim()
    ? pieces.join(between)
    : cutAtWholeLine(sectionToMarkdown(name || 'Topic', html), limit);
}
