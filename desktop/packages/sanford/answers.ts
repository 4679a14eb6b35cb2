import type { SanfordRequest } from '../../../src/app/drugs/sanford/sanford-calls.ts';
import type {
  SanfordNavItem,
  SanfordRenderedContent,
  SanfordResponse,
  SanfordSearchHit,
} from '../../../src/app/drugs/sanford/sanford-records.ts';
import { searchGuide } from './search.ts';
import type { GuideEntry, SanfordTables } from './tables.ts';

/** What a question brings; it comes from outside. */
export type Fields = Readonly<Record<string, unknown>>;

const text = (value: unknown) => String(value ?? '').trim();
const isNamed = (path: string, named: string) => !!named && path.toLowerCase() === named;

/** Links name a page by its path from the guide's root, from another page, or with the guide's address before it. */
const plainPath = (path: string) =>
  path
    .split(/[?#]/, 1)[0]
    .toLowerCase()
    .split('/')
    .filter((part) => part && !/^\.+$/.test(part))
    .slice(-2)
    .join('/');

/** The page that somebody asks for, by the first thing that they name it by. */
export function findPage({ entries }: SanfordTables, fields: Fields): GuideEntry | undefined {
  const [uuid, contentId, toolKey, urlPath] = ['uuid', 'contentId', 'toolKey', 'urlPath'].map((name) => text(fields[name]));
  const pages = entries.filter(({ html }) => html);
  if (uuid) return pages.find((page) => page.uuid === uuid.toLowerCase());
  if (Number(contentId)) return pages.find((page) => page.contentId === Number(contentId));
  if (toolKey) return pages.find(({ path }) => isNamed(path, `tools/${toolKey.toLowerCase()}`));
  return pages.find(({ path }) => isNamed(path, plainPath(urlPath)));
}

/** Where the file of a tool lies among the files of the package. */
export const toolFileOf = ({ path }: GuideEntry) => `guide/${path}.html`;

const navItem = ({ uuid, title, contentId, label, documentType }: GuideEntry): SanfordNavItem => ({
  uuid,
  title,
  contentId,
  sgContentType: documentType === 'folder' ? '' : label,
  documentType,
  hasChildren: documentType === 'folder',
});

const hit = ({ uuid, contentId, title, label, documentType }: GuideEntry): SanfordSearchHit => ({
  uuid,
  contentId,
  title,
  openAs: 'content',
  sgContentType: label,
  documentType,
});

function content(tables: SanfordTables, fields: Fields): SanfordResponse<SanfordRenderedContent> {
  const page = findPage(tables, fields);
  if (!page) return { success: false, error: 'This page is not in the guide.' };
  const { title, uuid, contentId, html, documentType } = page;
  const toolUrl = documentType === 'tool' ? `sanford-asset://sanford/${toolFileOf(page)}` : undefined;
  return { success: true, result: { title, uuid, contentId, html, ...(toolUrl && { toolUrl }) } };
}

function navigation({ entries }: SanfordTables, { parentUuid }: Fields): SanfordResponse<SanfordNavItem[]> {
  const parent = text(parentUuid);
  const isThere = !parent || entries.some(({ uuid, documentType }) => uuid === parent && documentType === 'folder');
  if (!isThere) return { success: false, error: 'This section is not in the guide.' };
  return { success: true, result: entries.filter((entry) => entry.parent === parent).map(navItem) };
}

/** What the guide answers to each question, from the server's tables or from those of a package. */
export const answers: Readonly<Record<SanfordRequest, (tables: SanfordTables, fields: Fields) => SanfordResponse>> = {
  status: () => ({ success: true, available: true }),
  home: ({ primary, secondary }) => ({ success: true, result: { primary, secondary, other: [] } }),
  announcements: ({ announcements }) => ({ success: true, result: announcements }),
  navigation,
  search: (tables, { query, filter }) => ({
    success: true,
    result: searchGuide(tables, text(query), text(filter) || 'all').map(hit),
  }),
  content,
};
