import { textOf } from '../html/element-text';
import { isLayoutElement } from '../html/layout-elements';

const accordionClass = 'mhmedical-accordion';
const headerClass = 'mhmedical-accordion__header';
const contentParts = '.contentBody, .contentSection';
/** What may be hidden comes first: browsers ask for each part of a selector in turn, and for the inside at some cost. */
const hidden = ':is([style], [hidden])';
const sectionBodies =
  `.contentSectionTab${hidden}, ` +
  `.contentSectionTab ${hidden}:is(${contentParts}, .contentSectionTab > :not(.tableDialog, #tableDialog):has(p, li, td))`;

export function accordionsIn(root: Element): Element[] {
  return [...root.querySelectorAll(`.${accordionClass}`)];
}

export function isAccordionOpen(accordion: Element): boolean {
  return accordion.classList.contains('is-open');
}

/** Opens or closes a chapter section. */
export function setAccordionOpen(accordion: Element, isOpen: boolean): void {
  accordion.classList.toggle('is-open', isOpen);
  accordion.classList.toggle('is-collapsed', !isOpen);
  if (isOpen) accordion.classList.remove('collapsed');
  accordion.querySelector(`:scope > .${headerClass}`)?.setAttribute('aria-expanded', String(isOpen));
}

/** Opens every section and fold around an element, so that it can be scrolled to. */
export function openAncestorAccordions(element?: Element | null): void {
  for (let around = element; around; around = around.parentElement) {
    if (around instanceof HTMLDetailsElement) around.open = true;
    else if (around.classList.contains(accordionClass)) setAccordionOpen(around, true);
  }
}

/** Shows the text of sections that the publisher's own scripts would show when somebody opens them. */
export function showSectionBodies(chapter: ParentNode): void {
  if (!chapter.querySelector('.contentSectionTab')) return;
  for (const body of chapter.querySelectorAll<HTMLElement>(sectionBodies)) {
    body.hidden = false;
    if (body.style.display === 'none') body.style.display = '';
    if (!body.getAttribute('style')) body.removeAttribute('style');
  }
}

/**
 * Turns the sections of a chapter, which the publisher's own scripts would open and close, into accordions.
 * Sections that are accordions already stay as they are, also when the root has since been given another chapter.
 */
export function convertSectionTabsToAccordions(root: HTMLElement): void {
  const sections = [...root.querySelectorAll<HTMLElement>('.contentSectionTab')];
  for (const section of sections) if (!section.classList.contains(accordionClass)) convert(section);
  if (sections.some((section) => section.classList.contains(accordionClass))) root.dataset['mhmedicalAccordions'] = '1';
}

function convert(section: HTMLElement): void {
  const heading = section.querySelector<HTMLElement>('h2.expand-collapse-heading, h2.mhmedical-section-heading');
  const title = textOf(section.querySelector('.sec-title') ?? heading);
  if (!title) return;
  const ownId = section.id.trim();
  const sectionId = heading?.id.trim() || heading?.dataset['resourceId']?.trim() || ownId;
  const isOpen =
    section.querySelector('.expand-trigger')?.getAttribute('aria-expanded') === 'true' ||
    !section.classList.contains('collapsed');

  const panel = document.createElement('div');
  panel.className = 'mhmedical-accordion__panel';
  // Links may name the section by either id.
  if (ownId && ownId !== sectionId) panel.id = ownId;
  // A heading that says no more than the header would stand there twice.
  if (heading?.closest('.contentSectionTab') === section && textOf(heading) === title) heading.remove();
  panel.append(...[...section.childNodes].flatMap(contentOf));
  boxLooseWords(panel);
  const header = accordionHeader(title);
  if (sectionId) {
    section.id = sectionId;
    section.dataset['mhmedicalSectionId'] = header.dataset['mhmedicalSectionId'] = sectionId;
  }
  section.classList.remove('collapsed');
  section.classList.add(accordionClass);
  section.replaceChildren(header, panel);
  setAccordionOpen(section, isOpen);

  header.addEventListener('click', (event) => {
    event.preventDefault();
    event.stopPropagation();
    setAccordionOpen(section, !isAccordionOpen(section));
  });
}

/** What of a section's child belongs into its panel: of the publisher's jump bar only the text that it may hold. */
function contentOf(child: Node): Node[] {
  if (!(child instanceof Element)) return child.nodeType === Node.TEXT_NODE && child.textContent?.trim() ? [child] : [];
  if (!child.classList.contains('contentJump')) return [child];
  return [...child.querySelectorAll(contentParts)].filter((part) => !part.parentElement?.closest(contentParts));
}

/** Words between the blocks get a block of their own, so that the views leave them out like other prose. */
function boxLooseWords(panel: HTMLElement): void {
  const isLoose = (node: Node | null): node is ChildNode => !!node && !isLayoutElement(node);
  for (const words of [...panel.childNodes].filter((node) => node.nodeType === Node.TEXT_NODE)) {
    if (words.parentNode !== panel) continue;
    const run: ChildNode[] = [words];
    while (isLoose(run[0].previousSibling)) run.unshift(run[0].previousSibling);
    while (isLoose(run[run.length - 1].nextSibling)) run.push(run[run.length - 1].nextSibling!);
    const box = document.createElement('div');
    box.className = 'contentBody';
    words.before(box);
    box.append(...run);
  }
}

function accordionHeader(title: string): HTMLButtonElement {
  const caret = document.createElement('span');
  caret.className = 'mhmedical-accordion__caret';
  caret.setAttribute('aria-hidden', 'true');
  const label = document.createElement('span');
  label.className = 'mhmedical-accordion__title sec-title';
  label.textContent = title;
  const header = document.createElement('button');
  header.type = 'button';
  header.className = headerClass;
  header.append(caret, label);
  return header;
}
