import { sanfordRoutePath } from '../../library/drug-references/drug-routes';
import { decodePart } from '../../toolkit/links/percent-encoding';

export const sanfordBrowsePath = `${sanfordRoutePath}/browse`;
export const sanfordContentPath = `${sanfordRoutePath}/content`;

const withoutHash = (url: string) => {
  const text = url.trim();
  const end = text.indexOf('#');
  return end > 0 ? text.slice(0, end) : text;
};

/** Older addresses carry "null" for what was not known. */
export function parseSanfordQuery(url: string): Map<string, string> {
  const [, query = ''] = /\?(.*)$/s.exec(withoutHash(url)) ?? [];
  const fields = query
    .split('&')
    .filter(Boolean)
    .map((piece) => {
      const [, name, value = ''] = /^([^=]*)=?(.*)$/s.exec(piece) ?? [];
      return [name, value].map((part) => decodePart(part.replaceAll('+', ' '))) as [string, string];
    });
  return new Map(fields.filter(([name, value]) => name && value && value !== 'null'));
}

/** One form for all addresses that show the same. */
export function canonicalSanfordUrl(url: string): string {
  const [path] = withoutHash(url).split('?', 1);
  const query = [...parseSanfordQuery(url)]
    .sort(([one], [other]) => (one < other ? -1 : 1))
    .map((field) => field.map(encodeURIComponent).join('='));
  return query.length ? `${path}?${query.join('&')}` : path;
}

/** The section or page that an address shows, whatever else it says. */
export function sanfordSectionKey(url: string): string {
  const canonical = canonicalSanfordUrl(url);
  const [path] = canonical.split('?', 1);
  const query = parseSanfordQuery(canonical);
  const values = (...names: string[]) => names.map((name) => query.get(name) ?? '').join('|');
  if (path === sanfordBrowsePath) return `browse:${values('parentUuid')}`;
  if (path === sanfordContentPath) return `content:${values('uuid', 'toolKey', 'urlPath', 'contentId')}`;
  return path;
}

export const isGuideHome = (url: string) => canonicalSanfordUrl(url).split('?', 1)[0] === sanfordRoutePath;

/** Whether Back can lead to it: the top level stands for no section. */
export function namesSanfordSection(url: string): boolean {
  const key = sanfordSectionKey(url);
  return /^(browse|content):/.test(key) && key !== 'browse:' && key !== 'content:|||';
}
