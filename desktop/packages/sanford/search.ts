import { searchableText, visibleText } from '../searchable-text.ts';
import type { GuideEntry, SanfordTables } from './tables.ts';

/** One of several ways to meet a query: all words that must stand in a page, and all that must not. */
interface Way {
  wanted: string[];
  unwanted: string[];
}

/** "sepsis AND NOT child OR fever": AND binds more than OR, and may be left out. Words in quotes stay together. */
export function readQuery(query: string): Way[] {
  const ways: Way[] = [{ wanted: [], unwanted: [] }];
  let isUnwanted = false;
  for (const [, phrase, word] of query.matchAll(/"([^"]+)"|([^\s"]+)/g)) {
    const operator = word?.toUpperCase();
    if (operator === 'AND') continue;
    if (operator === 'NOT') isUnwanted = true;
    else if (operator === 'OR') {
      ways.push({ wanted: [], unwanted: [] });
      isUnwanted = false;
    } else {
      const text = searchableText(phrase ?? word).trim();
      if (text) ways.at(-1)![isUnwanted ? 'unwanted' : 'wanted'].push(text);
      isUnwanted = false;
    }
  }
  return ways.filter(({ wanted, unwanted }) => wanted.length || unwanted.length);
}

/** Words are found by their beginning: "mening" finds meningitis, "amide" no sulfonamide. */
const holds = (text: string, word: string) =>
  new RegExp(`(?<![\\p{L}\\p{N}])${word.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')}`, 'u').test(text);

const meets = (text: string, { wanted, unwanted }: Way) =>
  wanted.every((word) => holds(text, word)) && !unwanted.some((word) => holds(text, word));

const texts = new WeakMap<GuideEntry, { title: string; all: string }>();

function textOf(entry: GuideEntry) {
  const title = searchableText(entry.title);
  const text = texts.get(entry) ?? { title, all: `${title} ${searchableText(visibleText(bodyOf(entry.html)))}` };
  texts.set(entry, text);
  return text;
}

/** Names of styles and scripts are no words of a page. */
const bodyOf = (html: string) => html.replace(/<(head|script|style)\b[^>]*>[^]*?<\/\1>/gi, ' ');

export function searchGuide({ entries }: SanfordTables, query: string, filter: string): GuideEntry[] {
  const ways = readQuery(query);
  const found = entries.filter(
    (entry) => entry.html && (filter === 'all' || entry.shelf === filter) && ways.some((way) => meets(textOf(entry).all, way)),
  );
  // What a page is about counts before what it mentions.
  const isNamed = (entry: GuideEntry) => ways.some(({ wanted }) => wanted.some((word) => holds(textOf(entry).title, word)));
  return [...found.filter(isNamed), ...found.filter((entry) => !isNamed(entry))];
}
