const publisherMarkup = '.widget-ArticleToolboxMain, .mgh-content-navbar, ul.tabs';

/** Controls of the publisher's own page, none of which work here. */
const publisherChrome =
  '.mgh-content-navbar > .navbar-inner > .container > ul.nav, .mgh-content-navbar ul.nav, li.annotate, a.annotate, ' +
  '.widget-CmeShowWidget, .selection-blurb, .navbar-gradient, .contentJumpLinks, .contentPrevNext, ' +
  '.widget-AddFavorites, .add-favorite-container, a.add-favorite, .js-downloadTable, input[type="hidden"]';

const separatorsOfNothing = '.figureLinks > .pipe:is(:first-child, :last-child)';

/** The read-aloud service names its buttons like the wrappers of the text that it reads. */
const readSpeaker = '[class*="readspeaker" i]';
const content =
  'p, li, dd, h1, h2, h3, h4, h5, h6, blockquote, pre, table, figure, ' +
  '.tableContainer, .contentBody, .contentSection, .contentSectionTab, .figureSection';

/** Whether a chapter came with the McGraw Hill page around it. */
export function hasPublisherPage(root: Element): boolean {
  return !!root.querySelector(publisherMarkup);
}

export function removePublisherControls(root: Element): void {
  for (const control of root.querySelectorAll(publisherChrome)) control.remove();
  for (const part of root.querySelectorAll(readSpeaker)) if (!holdsText(part)) part.remove();
  for (const separator of root.querySelectorAll(separatorsOfNothing)) separator.remove();
}

/** Whether there is more than something to press. */
function holdsText(part: Element): boolean {
  if (part.matches(content) || part.querySelector(content)) return true;
  if (part.matches('a, button, [class*="button" i], [class*="btn" i]')) return false;
  const rest = part.cloneNode(true) as Element;
  for (const control of rest.querySelectorAll('a, button')) control.remove();
  return !!rest.textContent.trim();
}
