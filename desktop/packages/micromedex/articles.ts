/*
 * Finds the stored articles of one module by first letter or by search, and reads a single one as
 * a page. Browsing and searching give short hits in sections, and a section without hits is left
 * out.
 */
import type { MicromedexHit, MicromedexHitSection } from '../../../src/app/micromedex/micromedex-records.ts';
import { findNames } from '../drug-names.ts';
import { searchableText } from '../searchable-text.ts';
import type { MicromedexTables, StoredArticle } from './tables.ts';

const hitOf = ({ articleId, title, subtitle, module }: StoredArticle): MicromedexHit => ({ articleId, title, subtitle, module });

/**
 * Titles that begin with a digit or a letter outside a to z share the sign '#'.
 */
const firstSign = ({ title }: StoredArticle) => (/^[a-z]/i.test(title) ? title[0].toUpperCase() : '#');

const sectionOf = (key: string, title: string, hits: MicromedexHit[]): MicromedexHitSection[] =>
  hits.length ? [{ key, title, hits }] : [];

export function browseArticles({ articles }: MicromedexTables, module: string, asked: string) {
  // 'b' becomes 'B', while '', '7' and 'ab' all lead to '#'.
  const letter = /^[a-z]$/i.test(asked) ? asked.toUpperCase() : '#';
  const found = articles.filter((article) => article.module === module && firstSign(article) === letter);
  return { letter, sections: sectionOf(`letter-${letter}`, letter, found.map(hitOf)) };
}

/** Titles first; then what is sold under the name, or is called so in Persian. */
export function searchArticles({ articles, drugs }: MicromedexTables, module: string, query: string) {
  const wanted = searchableText(query);
  const inModule = articles.filter((article) => article.module === module);
  // An empty text is part of every title, so without this check it would list the whole module.
  const named = wanted ? inModule.filter(({ title }) => searchableText(title).includes(wanted)) : [];
  // Joins names to articles by `drugId`, so a brand shows as "Brand (Article title)". An article
  // can appear twice, once for each of two brands.
  const closest = findNames(drugs.names, query).flatMap(({ drugId, title }) =>
    inModule
      .filter((article) => article.articleId === drugId && !named.includes(article))
      .map((article) => ({ ...hitOf(article), displayTitle: title === article.title ? title : `${title} (${article.title})` })),
  );
  return { sections: [...sectionOf('drugs', 'Drugs', named.map(hitOf)), ...sectionOf('closest', 'Closest matches', closest)] };
}

/** The document of an article, opened at one of its sections when a number names it. */
export function readArticlePage({ articles }: MicromedexTables, module: string, articleId: number, anchorId?: number) {
  const article = articles.find((one) => one.module === module && one.articleId === articleId);
  if (!article) return null;
  // Stands at the end of the body, where the headings already exist when the script runs.
  const anchor = Number.isInteger(anchorId) ? `<script>document.getElementById('${anchorId}')?.scrollIntoView()</script>` : '';
  // Only headings written exactly as `<h2 id="12">`, with their title on one line, become
  // sections.
  const sections = [...article.html.matchAll(/<h2 id="(\d+)">(.*?)<\/h2>/g)].map(([, id, title]) => ({
    anchorId: Number(id),
    title,
  }));
  return { title: article.title, html: article.html.replace('</body>', `${anchor}</body>`), sections };
}
