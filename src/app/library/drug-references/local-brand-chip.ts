import { formatToman } from '../../core/text/persian-format';
import type { QuenzariSourceMatch } from './quenzari-records';
import { localBrandTexts } from './texts';

const chipClass = 'quenzari-ir';

export function isFollowedByBrandChip(element: Element): boolean {
  return !!element.nextElementSibling?.classList.contains(chipClass);
}

/** The chip that opens a drug's Iranian brands. Its words stand in an attribute: copied text stays free of them. */
export function createLocalBrandChip(match: QuenzariSourceMatch): HTMLElement {
  const chip = document.createElement('span');
  const name = match.displayName ?? '';
  const count = Number(match.productCount) || 0;
  const label = localBrandTexts.brandsOf(name, count > 0 ? formatToman(count) : '');
  chip.className = chipClass;
  chip.contentEditable = 'false';
  chip.tabIndex = 0;
  chip.title = label;
  chip.setAttribute('role', 'link');
  chip.setAttribute('aria-label', label);
  Object.assign(chip.dataset, { drugId: String(match.drugId), drugName: name, label: localBrandTexts.chip });
  chip.addEventListener('keydown', ({ key }) => key === 'Enter' && chip.click());
  return chip;
}

/** Puts the chip behind a drug's link, once, and tells it which article and form the link means. */
export function insertLocalBrandChip(link: Element, match: QuenzariSourceMatch): HTMLElement | null {
  if (!link.isConnected || !match.drugId || isFollowedByBrandChip(link)) return null;
  const chip = createLocalBrandChip(match);
  chip.dataset['utdId'] = String(match.utdId ?? '');
  if (match.variant) chip.dataset['variant'] = match.variant;
  if (match.routeForm) chip.dataset['routeForm'] = match.routeForm;
  link.after(chip);
  return chip;
}
