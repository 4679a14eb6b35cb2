import { hasContent } from '../../toolkit/html/has-content';
import { htmlToPlainText } from '../../toolkit/html/plain-text';
import { extractBullets, fewestBullets, joinHeadings, type TopicBullet } from './bullets';
import {
  classifyHeading,
  cleanHeadingLabel,
  looksLikeDrugMonograph,
  sectionSlug,
  topicTags,
  type ZelvaneTabKind,
} from './headings';
import { headingHtml } from './rich-media';
import { boxedWarningPattern } from './terms';
import { splitTopicSections, type TopicSection } from './topic-sections';

export interface ZelvaneTab {
  id: string;
  kind: ZelvaneTabKind;
  label: string;
  /** The heading or headings that it came from. */
  sourceTitle: string;
  /** The whole heading of its only section, where the menu's label says less. */
  heading: string;
  html: string;
  bullets: TopicBullet[];
}

export interface ZelvaneTopicModel {
  title: string;
  tags: string[];
  tabs: ZelvaneTab[];
}

/** A tab before its sections are joined. */
interface Draft extends Pick<ZelvaneTab, 'id' | 'kind' | 'label'> {
  sections: readonly TopicSection[];
}

const mostBullets = 12;
const shortestBullet = { clinical: 40, drug: 22 } as const;

export function buildTopicModel(title: string, html: string): ZelvaneTopicModel {
  const all = splitTopicSections(html);
  const sections = all.filter(({ isLead }) => !isLead);
  const isDrug = looksLikeDrugMonograph(html, sections);
  const minLength = shortestBullet[isDrug ? 'drug' : 'clinical'];
  const first = all.filter((section) => section.isLead || isBoxedWarning(section));
  const tabs = (isDrug ? drugTabs(sections) : clinicalTabsOf(sections)).map((draft) => {
    if (draft.id !== 'quick') return tabOf(draft, minLength);
    // The menu of a monograph names the part that opens first; nobody would look for a warning under its uses.
    const isHidden = isDrug && first.some(isBoxedWarning) && !isBoxedWarning(draft.sections[0]);
    const label = isHidden ? `Boxed warning · ${draft.label}` : draft.label;
    return tabOf({ ...draft, label, sections: [...new Set([...first, ...draft.sections])] }, minLength);
  });
  return { title, tags: topicTags(title, html, sections), tabs: withOwnIds(tabs) };
}

const isBoxedWarning = ({ title }: TopicSection) => boxedWarningPattern.test(title);

/** A monograph keeps the order in which it was written. */
function drugTabs(sections: readonly TopicSection[]): Draft[] {
  return sections.map((section, place) => {
    const id = place ? `extra-${sectionSlug(section.title)}` : 'quick';
    return { id, kind: place ? 'extra' : 'quick', label: cleanHeadingLabel(section.title), sections: [section] };
  });
}

function clinicalTabsOf(sections: readonly TopicSection[]): Draft[] {
  const classified = sections.map((section) => ({ section, ...classifyHeading(section.title) }));
  const tabs: Draft[] = [];
  const extras: Draft[] = [];
  for (const { section, kind, label } of classified) {
    if (kind === 'treatment' || kind === 'extra') {
      const id = `${kind}-${sectionSlug(section.title)}`;
      (kind === 'extra' ? extras : tabs).push({ id, kind, label, sections: [section] });
    } else if (!tabs.some((tab) => tab.kind === kind)) {
      const ofKind = classified.filter((other) => other.kind === kind).map((other) => other.section);
      tabs.push({ id: kind, kind, label, sections: ofKind });
    }
  }
  const headings = extras.filter(({ label }) => label.toLowerCase() !== 'references');
  if (tabs.some(({ kind }) => kind === 'quick')) return [...tabs, ...headings];
  const quick = { id: 'quick', kind: 'quick', label: 'Quick answer' } as const;
  // A list of sources answers nothing.
  if (headings.length) return [{ ...headings[0], ...quick }, ...tabs, ...headings.slice(1)];
  const [first] = sections;
  return first ? [{ ...quick, sections: [first] }, ...tabs] : [];
}

/** Joined sections keep their headings, or the doses of children would run on from those of adults. */
function tabOf({ sections, ...name }: Draft, minLength: number): ZelvaneTab {
  const isJoined = sections.length > 1;
  const withHeading = ({ title, html, isLead }: TopicSection) => (isLead ? html : headingHtml(wholeHeading(title), 1) + html);
  const html = isJoined ? sections.map(withHeading).join('') : sections[0].html;
  const sourceTitle = sections.map(({ title }) => title).join('; ');
  const heading = isJoined || saysNothing.test(sourceTitle) ? '' : wholeHeading(sourceTitle);
  // Cards of the quick answer stand between those of the whole topic.
  const isApart = isJoined || name.id === 'quick';
  const bullets = sections.flatMap((section) => bulletsOf(section, isApart, minLength));
  const shown = heading === name.label ? '' : heading;
  return { ...name, sourceTitle, heading: shown, html, bullets: fewestBullets(bullets, mostBullets) };
}

const wholeHeading = (title: string) => cleanHeadingLabel(title, Infinity);

/** Headings that any topic has over its short answer. */
const saysNothing = /^(?:summary|overview|introduction|recommendations?|highlights|and|&|\s)+$/i;

function bulletsOf(section: TopicSection, isApart: boolean, minLength: number): TopicBullet[] {
  const label = wholeHeading(section.title);
  // Cut into short texts, the worst of a long warning would be left out.
  if (isBoxedWarning(section)) return [{ text: wholeTextOf(section), flag: true, heading: label, isBoxed: true }];
  const bullets = extractBullets(section.html, mostBullets, minLength, section.isLead ? '' : label);
  if (!isApart || section.isLead || saysNothing.test(label)) return bullets;
  return bullets.map((bullet) => ({ ...bullet, heading: joinHeadings(label, bullet.heading) }));
}

/** Without the line that only says what it is. */
function wholeTextOf({ html }: TopicSection): string {
  const [first, ...rest] = htmlToPlainText(html).trim().split(/\n+/);
  const isTitle = rest.length && first.length < 40 && boxedWarningPattern.test(first);
  return (isTitle ? rest : [first, ...rest]).join('\n');
}

/** Headings may repeat; every tab can be opened. */
function withOwnIds(tabs: readonly ZelvaneTab[]): ZelvaneTab[] {
  const used = new Set<string>();
  return tabs
    .filter(({ html, bullets }) => bullets.length || hasContent(html))
    .map((tab) => {
      let id = tab.id;
      for (let number = 2; used.has(id); number++) id = `${tab.id}-${number}`;
      used.add(id);
      return { ...tab, id };
    });
}
