/*
 * Gives a chapter a tab bar and shows either all of it or only its figures, tables or videos.
 * Building cleans the page, turns its sections into accordions, marks the blocks and then shows
 * the full chapter; a click on a tab marks the blocks again and switches the view. The state lives
 * in the page itself, as classes and data attributes, so building again finds what is already
 * there. Views hide elements by a class and never remove them, which is why each switch can start
 * from the full chapter.
 */
import { accordionsIn, convertSectionTabsToAccordions, setAccordionOpen } from './accordions';
import { chapterViews, hasBlocks, markChapterBlocks } from './chapter-blocks';
import { hasPublisherPage, removePublisherControls } from './publisher-controls';

const barClass = 'mhmedical-content-tabs';
const hiddenClass = 'mhmedical-filter-hidden';

const proseAndHeadings =
  '.contentBody, .contentJump, .clearAll, h2.mhmedical-section-heading, h2.expand-collapse-heading, ' +
  '.mhmedical-accordion__header';

/**
 * Table dialogs keep their contents in every view, since the table window reads from them.
 */
const alwaysShown = `.${barClass}, .tableDialog, .mhmedical-table-dialog`;

/** Gives a McGraw Hill chapter its tab bar, which narrows the chapter down to its figures, tables or videos. */
export function buildChapterViewTabs(root: HTMLElement): void {
  // The tab bar may have replaced the only markup that told the publisher, so the bar itself also
  // counts as proof.
  const isKnown = !!root.querySelector(`.${barClass}`);
  if (!isKnown && !hasPublisherPage(root)) return;
  if (!isKnown) removePublisherControls(root);
  // Sections come before the marks, because converting them makes new blocks out of loose words,
  // and such a block may hold a video link. The marks come before the bar, which offers only views
  // that have blocks.
  convertSectionTabsToAccordions(root);
  markChapterBlocks(root);
  if (!isKnown) placeTabBar(root);
  const bar = root.querySelector<HTMLElement>(`.${barClass}`)!;
  if (!bar.dataset['mhmedicalTabsBound']) bindTabBar(root, bar);
  applyChapterView(root, 'content');
}

/** Shows one view of the chapter; an unknown one is the full chapter. */
export function applyChapterView(root: HTMLElement, view: string): void {
  const shown = chapterViews.find(({ id }) => id === view) ?? chapterViews[0];
  root.classList.remove(...chapterViews.map(({ rootClass }) => rootClass));
  root.classList.add(shown.rootClass);
  for (const tab of root.querySelectorAll<HTMLElement>(`.${barClass}__tab`)) {
    const isShown = tab.dataset['mhmedicalTab'] === shown.id;
    tab.classList.toggle('is-active', isShown);
    tab.setAttribute('aria-selected', String(isShown));
  }
  // Everything is shown again first, so that going from figures to tables does not keep what the
  // figure view had hidden.
  for (const hidden of root.querySelectorAll(`.${hiddenClass}`)) hidden.classList.remove(hiddenClass);
  if (shown.id !== 'content') hideAllBut(root, `.${shown.blockClass}`);
}

function hideAllBut(root: HTMLElement, block: string): void {
  // The headers are hidden further down, so nobody could open a closed section by hand in this
  // view.
  for (const accordion of accordionsIn(root)) setAccordionOpen(accordion, true);
  for (const section of root.querySelectorAll('.contentSectionTab')) section.classList.remove('collapsed');
  // True for what lies inside a block, such as a legend, and for what surrounds one, as hiding a
  // wrapper would hide the block too.
  const belongsToBlock = (element: Element) => !!element.closest(block) || !!element.querySelector(block);
  for (const element of root.querySelectorAll(proseAndHeadings)) {
    if (!element.closest(alwaysShown) && !belongsToBlock(element)) element.classList.add(hiddenClass);
  }
  // Sections without a block go as a whole, including bare paragraphs that the selector for prose
  // does not name.
  for (const section of root.querySelectorAll('.contentSectionTab, .mhmedical-accordion')) {
    if (!belongsToBlock(section)) section.classList.add(hiddenClass);
  }
}

function placeTabBar(root: HTMLElement): void {
  const bar = document.createElement('div');
  bar.className = barClass;
  bar.setAttribute('role', 'tablist');
  bar.setAttribute('aria-label', 'Chapter views');
  for (const view of chapterViews.filter((view) => hasBlocks(root, view))) {
    const tab = document.createElement('button');
    tab.type = 'button';
    tab.className = `${barClass}__tab`;
    tab.dataset['mhmedicalTab'] = view.id;
    tab.setAttribute('role', 'tab');
    tab.textContent = view.label;
    bar.append(tab);
  }
  const publisherTabs = root.querySelector('ul.tabs');
  if (publisherTabs) publisherTabs.replaceWith(bar);
  else
    (root.querySelector('.mgh-content-navbar .navbar-inner') ?? root.querySelector('.widget-ArticleToolboxMain') ?? root).prepend(
      bar,
    );
  // Containers that held only removed controls would leave empty space in the navigation bar.
  for (const container of root.querySelectorAll('.mgh-content-navbar .container')) {
    if (!container.textContent.trim() && !container.contains(bar)) container.remove();
  }
}

/**
 * One listener on the bar serves all tabs. The mark on the bar keeps a later build from adding
 * another, which would switch the view twice for each click.
 */
function bindTabBar(root: HTMLElement, bar: HTMLElement): void {
  bar.dataset['mhmedicalTabsBound'] = '1';
  bar.addEventListener('click', (event) => {
    const tab = (event.target as Element).closest<HTMLElement>(`.${barClass}__tab`);
    if (!tab) return;
    event.preventDefault();
    event.stopPropagation();
    markChapterBlocks(root);
    applyChapterView(root, tab.dataset['mhmedicalTab'] ?? 'content');
    void root.closest('ion-content')?.scrollToTop(200);
  });
}
