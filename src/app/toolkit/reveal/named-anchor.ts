/*
 * Publishers name a figure in several places: in the running text, in the figure, on a hidden table. The points say
 * which of them a reader wants to see.
 */
const points: readonly [within: string, points: number][] = [
  ['.inlineFigure, .figureSection', 100],
  ['.tableSection, .inlineTable', 90],
  ['.inlineFigureImageContainer, .js-inlineFigureImageContainer, .inlineFigureImage', 40],
];

export function findNamedAnchor(id: string, root: ParentNode): Element | null {
  const key = id.trim().toLowerCase();
  if (!key) return null;
  let best: Element | null = null;
  let bestScore = -Infinity;
  for (const element of root.querySelectorAll('[name]')) {
    if (element.getAttribute('name')!.trim().toLowerCase() !== key) continue;
    const score = scoreNamedAnchor(element);
    if (score > bestScore) [best, bestScore] = [element, score];
  }
  return best;
}

export function scoreNamedAnchor(element: Element): number {
  const containers = '.inlineFigure, .figureSection, .tableSection, .contentBody, .contentSection';
  const container = element.closest(containers) ?? element.parentElement;
  const holds = (selector: string) => !!container?.querySelector(selector);
  const inRunningText = element.closest('.contentSection') && !element.closest('.inlineFigure, .figureSection, .tableSection');
  return (
    points.reduce((sum, [within, value]) => sum + (element.closest(within) ? value : 0), 0) +
    (holds('img, table, .inlineFigureImage, .iconfont-content-table') ? 30 : 0) +
    (holds('.figureLabel, .tableLabel') ? 20 : 0) -
    (inRunningText ? 50 : 0)
  );
}

/** What to show for a found element: a bare anchor or something hidden stands for its figure or table. */
export function liftToFigureOrTable(element: Element): Element {
  const shown = element.matches('a[name], .rs_skip_always') ? (ownerOfAnchor(element) ?? element) : element;
  const section = '.figureSection, .inlineFigure, .inlineTable, .tableSection, table[id], figure[id]';
  return (isHidden(shown) && other(shown.closest('[hidden]') ?? shown, section)) || shown;
}

function ownerOfAnchor(anchor: Element): Element | null | undefined {
  const owners = '.inlineFigure, .figureSection, .inlineTable, .tableSection, figure, table';
  return other(anchor, owners) ?? pictureNear(anchor);
}

function other(element: Element, selector: string): Element | null {
  const nearest = element.closest(selector);
  return nearest === element ? null : nearest;
}

function pictureNear(element: Element): Element | null | undefined {
  const pictures =
    'img.contentFigures, img.book-content-figure, img[data-book-figure], .inlineFigureImage, .inlineFigureImageContainer';
  const picture = element.closest('.contentBody, .contentSection, .inlineFigure')?.querySelector(pictures);
  return picture?.closest('.inlineFigure, .figureSection') ?? picture;
}

/** A style tells nothing of what the boxes around hide: tables also stand in dialogs that were never opened. */
function isHidden(element: Element): boolean {
  if (element.closest('[hidden]')) return true;
  const style = getComputedStyle(element);
  return style.display === 'none' || style.visibility === 'hidden' || style.height === '0px';
}
