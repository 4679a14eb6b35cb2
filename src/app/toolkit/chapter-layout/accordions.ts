/** Opens the sections of a chapter that hold the element, from the outermost to the innermost. */
export function openAncestorAccordions(element: Element | null | undefined): void {
  const accordions: Element[] = [];
  for (let at = element?.closest('.mhmedical-accordion'); at; at = at.parentElement?.closest('.mhmedical-accordion')) {
    accordions.unshift(at);
  }
  accordions.forEach(openAccordion);
}

export function openAccordion(accordion: Element): void {
  accordion.classList.add('is-open');
  accordion.classList.remove('is-collapsed', 'collapsed');
  accordion.querySelector('.mhmedical-accordion__header')?.setAttribute('aria-expanded', 'true');
}
