import { foldSpaces } from '../../core/text/fold-text';
import type { ContentPayload } from '../../library/records/content-records';
import { leadPersianFromRight } from '../../toolkit/html/english-islands';
import { prepareContentHtml, prepareOutlineHtml } from '../../toolkit/html/prepare';
import { buildSpringerFiguresList, mapSpringerFigureImages, type FigureImageMap } from '../../toolkit/media/springer-figures';
import { assignHeadingIds } from '../../toolkit/reveal/headings';
import { resolveImageElementId } from '../../article/figures/article-figures';

/** An article as the reader shows it. */
export interface PreparedArticle {
  /** The book's kind; markup of Springer's tells more than the catalogue. */
  bookType: string;
  html: string;
  /** The publisher's outline as it came with the article. */
  embeddedOutlineHtml: string;
  /** Springer's column of sections and figures beside the article. */
  companionHtml: string;
  figureImageMap: FigureImageMap;
  /** The publisher left the title out of the article. */
  lacksHeading: boolean;
}

const springerMarkup = /u-list-style-(bullet|dash|none)|c-article-section__content|c-article-body-section__content/i;

export function isSpringerHtml(html: string): boolean {
  return springerMarkup.test(html);
}

export function prepareArticle(payload: ContentPayload, contentId: string, givenType: string, title: string): PreparedArticle {
  const source = payload.contentHtml ?? '';
  const bookType = isSpringerHtml(source) ? 'springer' : givenType.trim().toLowerCase();
  const embeddedOutlineHtml = payload.outlineHtml?.trim() ?? '';
  const html = prepareContentHtml(source, (article) => {
    leadPersianFromRight(article.body);
    if (bookType !== 'uptodate2') stripInlineImagePreviews(article);
    if (bookType !== 'oxford') return;
    ensureOxfordChapterHeading(article, title);
    assignHeadingIds(article, { outlineHtml: embeddedOutlineHtml });
  });
  const figureImageMap = bookType === 'springer' ? mapSpringerFigureImages(html) : {};
  const companionHtml =
    bookType === 'springer' && embeddedOutlineHtml
      ? prepareOutlineHtml(buildSpringerFiguresList(embeddedOutlineHtml, figureImageMap), contentId)
      : '';
  return { bookType, html, embeddedOutlineHtml, companionHtml, figureImageMap, lacksHeading: !/<h1[\s>]/i.test(html) };
}

/**
 * Articles carry small previews of their pictures, or addresses that lead nowhere here. The pictures themselves
 * come from the book, by the id that each image keeps.
 */
export function stripInlineImagePreviews(article: Document): void {
  for (const image of article.querySelectorAll('img')) {
    const source = image.getAttribute('src')?.trim() ?? '';
    const key = resolveImageElementId(image);
    if (!key) continue;
    if (!image.id) image.id = key;
    if (!/^(https?|blob):/i.test(source)) image.removeAttribute('src');
    image.removeAttribute('width');
    image.removeAttribute('height');
  }
}

/** Some Oxford chapters begin without their title. */
export function ensureOxfordChapterHeading(article: Document, title: string): void {
  const text = foldSpaces(title);
  if (!text) return;
  const heading = article.querySelector('h1.oxford-chapter-title, .oxford-section > h1');
  if (heading?.textContent?.trim()) return;
  const added = article.createElement('h1');
  added.className = 'oxford-chapter-title';
  added.textContent = text;
  (article.querySelector('article.oxford-section') ?? article.body).prepend(added);
}
