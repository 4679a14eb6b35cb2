const publisherMarkup = '.widget-ArticleToolboxMain, .mgh-content-navbar, ul.tabs';

/** Controls of the publisher's own page, none of which work here. */
const publisherChrome =
  '.mgh-content-navbar > .navbar-inner > .container > ul.nav, .mgh-content-navbar ul.nav, li.annotate, a.annotate, ' +
  '.widget-CmeShowWidget, .selection-blurb, .navbar-gradient, .contentJumpLinks, .contentPrevNext, ' +
  '.widget-AddFavorites, .add-favorite-container, a.add-favorite, .js-downloadTable, input[type="hidden"]';

const separatorsOfNothing = '.figureLinks > .pipe:is(:first-child, :last-child)';

/** The read-aloud service names its buttons like the wrappers of the text that it reads; text stays. */
const readSpeakerButtons =
  '[class*="readspeaker" i]:not(.tableContainer, ' +
  ':has(table, p, .contentBody, .contentSection, .contentSectionTab, .figureSection))';

/** Whether a chapter came with the McGraw Hill page around it. */
export function hasPublisherPage(root: Element): boolean {
  return !!root.querySelector(publisherMarkup);
}

export function removePublisherControls(root: Element): void {
  for (const control of root.querySelectorAll(`${publisherChrome}, ${readSpeakerButtons}`)) control.remove();
  for (const separator of root.querySelectorAll(separatorsOfNothing)) separator.remove();
}
