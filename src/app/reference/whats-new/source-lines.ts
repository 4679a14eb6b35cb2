/*
 * Turns the free source text of an update into entries that the app can show and open.
 * buildSourceEntries splits the text into lines, parseSourceLine tries a fixed list of written
 * forms on a line and then looser searches, and buildSourceEntry decides the kind from the target
 * found. sourceSearchText is used later, when an entry without a topic number is opened. The
 * functions share no changing state, and a line that cannot be read as a link stays as plain text.
 */
import { referencePublisherUrl } from '../../../environments/environment';
import { linkifyText } from '../../support/client/chat-text';
import { segmentUpdateText } from './update-text';

/**
 * contentId names a topic directly, searchText is for finding one, and url is the address as
 * written. An "uptodate" entry can lack contentId, so whoever opens it must be ready to search.
 */
export interface SourceEntry {
  label: string;
  /** "uptodate" opens inside the app, "external" outside, "text" is no link. */
  kind: 'uptodate' | 'external' | 'text';
  contentId?: string;
  searchText?: string;
  url?: string;
}

type SourceTarget = Pick<SourceEntry, 'contentId' | 'searchText' | 'url'>;

const bareHost = new URL(referencePublisherUrl).hostname.replace(/^www\./, '');
/** Pages of the reference's publisher: their topics are in the app. */
const publisherSiteHosts = [bareHost, `www.${bareHost}`];

/**
 * Gives null for text that is no absolute URL, where the URL constructor would throw.
 */
function readUrl(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}

/**
 * Checks the host alone and not the path. The host includes an unusual port, so an address with
 * one does not match; unreadable text becomes '' and does not match either.
 */
export function isPublisherTopicUrl(url: string): boolean {
  return publisherSiteHosts.includes(readUrl(url)?.host ?? '');
}

/**
 * Reads the path only, so query and fragment stay out: "/contents/asthma-in-adults/print?x=1"
 * gives "asthma-in-adults".
 */
export function publisherTopicSlug(url: string): string | undefined {
  return /\/contents\/([^/?#]+)/i.exec(readUrl(url)?.pathname ?? '')?.[1];
}

export const slugToWords = (slug: string) => slug.replaceAll('-', ' ').trim();

export const stripUpToDatePrefix = (text: string) => text.replace(/^UpToDate\s*:\s*/i, '').trim();

/** What a line says besides its topic's number. */
export function stripUpToDateToken(line: string, id: string): string {
  // The numbered token is cut out with its bar or brackets: "Asthma (uptodate:123)" leaves
  // "Asthma". If nothing is left, the name "UpToDate" stands in, so the label is not empty.
  const rest = line
    .replace(new RegExp(`\\|\\s*uptodate:${id}\\b`, 'i'), '')
    .replace(new RegExp(`uptodate:${id}\\s*\\|\\s*`, 'i'), '')
    .replace(new RegExp(`\\(?\\s*uptodate:${id}\\s*\\)?`, 'i'), '')
    .replace(/^[-•]\s*/, '')
    .trim();
  return stripUpToDatePrefix(rest || 'UpToDate');
}

/**
 * The order decides: a topic number beats search words, and these beat a URL. A publisher URL
 * becomes an in-app search by its slug, or by the label when the path has no slug; other URLs stay
 * external.
 */
export function buildSourceEntry(label: string, target: SourceTarget): SourceEntry {
  const { contentId, searchText } = target;
  const url = target.url?.trim();
  if (contentId) return { label, kind: 'uptodate', contentId };
  if (searchText) return { label, kind: 'uptodate', searchText: searchText.trim() };
  if (!url) return { label, kind: 'text' };
  if (!isPublisherTopicUrl(url)) return { label, kind: 'external', url };
  const slug = publisherTopicSlug(url);
  return { label, kind: 'uptodate', url, searchText: slug ? slugToWords(slug) : stripUpToDatePrefix(label) };
}

/**
 * The function gets the captured groups without the whole match, so its first part is group 1.
 */
type Form = [RegExp, (parts: string[]) => SourceEntry];

const topic = (label: string, contentId: string) => buildSourceEntry(label, { contentId });
const search = (label: string, searchText: string) => buildSourceEntry(label, { searchText });
const link = (label: string, url: string) => buildSourceEntry(label.trim(), { url });

/** The first form that a line has decides. */
const forms: readonly Form[] = [
  [/^uptodate:(\d+)\s*\|\s*(\S.*)$/i, ([id, label]) => topic(stripUpToDatePrefix(label), id)],
  [/^uptodate-search:\s*(\S.*?)\s*\|\s*(\S.*)$/i, ([text, label]) => search(stripUpToDatePrefix(label), text)],
  [/^uptodate:(\d+)\s*$/i, ([id]) => topic('UpToDate', id)],
  [/^uptodate-search:\s*(\S.*)$/i, ([text]) => search(stripUpToDatePrefix(text), text)],
  [/^(.+?)\s*\|\s*uptodate:(\d+)(?!\w)/i, ([label, id]) => topic(label.trim(), id)],
  [/^(.+?)\s*\|\s*uptodate-search:\s*(\S.*)$/i, ([label, text]) => search(label.trim(), text)],
  [/^\[([^\]]+)\]\((https?:\/\/[^)]+)\)\s*$/i, ([label, url]) => link(label, url)],
  [/^(.+?)\s*\|\s*(https?:\/\/\S+)\s*$/i, ([label, url]) => link(label, url)],
  [/^(.+?):\s*(https?:\/\/\S+)\s*$/i, ([label, url]) => link(label, url)],
  [/^(https?:\/\/\S+)$/i, ([url]) => link(url, url)],
];

export function parseSourceLine(text: string): SourceEntry | null {
  const line = text.trim();
  if (!line) return null;
  for (const [form, read] of forms) {
    const parts = form.exec(line);
    if (parts) return read(parts.slice(1));
  }
  // Reached when no form fits, for example with a URL in the middle of a sentence. The first URL
  // becomes the target and the plain words around it the label, without a bar, colon or hyphen at
  // the end; with no words the URL is its own label.
  const segments = linkifyText(line);
  const url = segments.find(({ type }) => type === 'url')?.value;
  if (url) {
    const words = segments.filter(({ type }) => type === 'text').map(({ value }) => value);
    return link(
      words
        .join('')
        .replace(/[|:-]\s*$/, '')
        .trim() || url,
      url,
    );
  }
  // Looked for after URLs, so a line reaching this fallback with both a URL and a topic number
  // follows the URL.
  const id = /uptodate:(\d+)/i.exec(line)?.[1];
  return id ? topic(stripUpToDateToken(line, id), id) : { label: line, kind: 'text' };
}

export function buildSourceEntries(source?: string | null): SourceEntry[] {
  // Subheads are dropped, since they name a group of sources and are no source themselves.
  const lines = segmentUpdateText(source).flatMap((block) =>
    block.type === 'bullets' ? block.items : block.type === 'paragraph' ? [block.text] : [],
  );
  return lines.flatMap((line) => parseSourceLine(line) ?? []);
}

/** By what an entry without a topic's number is looked up. */
export function sourceSearchText({ label, searchText, url }: SourceEntry): string {
  // Needed for entries without search words; buildSourceEntry applies the same slug-then-label
  // rule.
  const slug = url && isPublisherTopicUrl(url) && publisherTopicSlug(url);
  return searchText?.trim() || (slug ? slugToWords(slug) : stripUpToDatePrefix(label));
}
