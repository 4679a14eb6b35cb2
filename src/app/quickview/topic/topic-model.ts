import { escapeHtml } from '../../toolkit/html/escape-html';
import { hasContent } from '../../toolkit/html/has-content';
import { extractBullets, type TopicBullet } from './bullets';
import {
  classifyHeading,
  cleanHeadingLabel,
  looksLikeDrugMonograph,
  sectionSlug,
  topicTags,
  type ZelvaneTabKind,
} from './headings';
import { splitTopicSections, type TopicSection } from './topic-sections';

export interface ZelvaneTab {
  id: string;
  kind: ZelvaneTabKind;
  label: string;
  /** The heading or headings that it came from. */
  sourceTitle: string;
  html: string;
  bullets: TopicBullet[];
}

export interface ZelvaneTopicModel {
  title: string;
  tags: string[];
  tabs: ZelvaneTab[];
}

const mostBullets = 12;
const shortestBullet = { clinical: 40, drug: 22 } as const;

export function buildTopicModel(title: string, html: string): ZelvaneTopicModel {
  const sections = splitTopicSections(html);
  const isDrug = looksLikeDrugMonograph(html, sections);
  const tabs = isDrug ? drugTabs(sections) : clinicalTabsOf(sections);
  return { title, tags: topicTags(title, html, sections), tabs: withOwnIds(tabs) };
}

/** A monograph keeps the order in which it was written. */
function drugTabs(sections: readonly TopicSection[]): ZelvaneTab[] {
  return sections.map((section, place) => {
    const id = place ? `extra-${sectionSlug(section.title)}` : 'quick';
    return tabOf(
      [section],
      { id, kind: place ? 'extra' : 'quick', label: cleanHeadingLabel(section.title) },
      shortestBullet.drug,
    );
  });
}

function clinicalTabsOf(sections: readonly TopicSection[]): ZelvaneTab[] {
  const classified = sections.map((section) => ({ section, ...classifyHeading(section.title) }));
  const tabs: ZelvaneTab[] = [];
  const extras: ZelvaneTab[] = [];
  for (const { section, kind, label } of classified) {
    if (kind === 'treatment' || kind === 'extra') {
      const tab = tabOf([section], { id: `${kind}-${sectionSlug(section.title)}`, kind, label });
      (kind === 'extra' ? extras : tabs).push(tab);
    } else if (!tabs.some((tab) => tab.kind === kind)) {
      const ofKind = classified.filter((other) => other.kind === kind).map((other) => other.section);
      tabs.push(tabOf(ofKind, { id: kind, kind, label }));
    }
  }
  const headings = extras.filter(({ label }) => label.toLowerCase() !== 'references');
  if (tabs.some(({ kind }) => kind === 'quick')) return [...tabs, ...headings];
  const quick = { id: 'quick', kind: 'quick', label: 'Quick answer' } as const;
  // A list of sources answers nothing.
  if (headings.length) return [{ ...headings[0], ...quick }, ...tabs, ...headings.slice(1)];
  const [first] = sections;
  return first ? [tabOf([first], quick), ...tabs] : [];
}

/** Joined sections keep their headings, or the doses of children would run on from those of adults. */
function tabOf(
  sections: readonly TopicSection[],
  name: Pick<ZelvaneTab, 'id' | 'kind' | 'label'>,
  minLength: number = shortestBullet.clinical,
): ZelvaneTab {
  const withHeading = ({ title, html }: TopicSection) =>
    `<p class="headingAnchor"><span class="h2">${escapeHtml(cleanHeadingLabel(title))}</span></p>${html}`;
  const html = sections.length > 1 ? sections.map(withHeading).join('') : sections[0].html;
  const sourceTitle = sections.map(({ title }) => title).join('; ');
  return { ...name, sourceTitle, html, bullets: extractBullets(html, mostBullets, minLength) };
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
