import { markArticleParts } from '../../toolkit/chapter-layout/article-parts';
import { convertSectionTabsToAccordions } from '../../toolkit/chapter-layout/accordions';
import { buildChapterViewTabs } from '../../toolkit/chapter-layout/chapter-views';
import { buildTableCards } from '../../toolkit/chapter-layout/table-cards';
import { wrapContentTables } from '../../toolkit/chapter-layout/wrap-tables';
import { linkFigureTableMentions } from '../../toolkit/links/figure-mentions';

/** What an article needs once it is in the page: its publisher's own scripts would do it there. */
export function completeLayout(body: HTMLElement): void {
  buildTableCards(body);
  convertSectionTabsToAccordions(body);
  buildChapterViewTabs(body);
  linkFigureTableMentions(body);
  wrapContentTables(body);
  markArticleParts(body);
}
