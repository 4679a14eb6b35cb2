import { scriptFragmentId, scriptGraphicIds, scriptSectionName } from './click-script';

/** Parts of a picture lead somewhere as words do. */
export const linkElements = 'a, area';

/** The link that was tapped, if any. */
export function linkAt(tapped: Element): HTMLElement | null {
  const link = tapped.closest<HTMLElement>(linkElements);
  return link && !isOnlyName(link) ? link : null;
}

/** Whether it names its place and leads nowhere. Left open, it reaches over the words behind it. */
export function isOnlyName(anchor: Element): boolean {
  return anchor.getAttributeNames().every((name) => name === 'name' || name === 'id');
}

/** The element that a link names: by attribute, by "#" address, or in its script. */
export function fragmentIdOf(anchor: Element): string | null {
  const named = firstAttribute(anchor, 'data-fragment-id');
  if (named) return named;
  const href = anchor.getAttribute('href') ?? '';
  if (/^#./s.test(href)) return href.slice(1);
  return scriptFragmentId(scriptOfHref(href)) ?? scriptFragmentId(anchor.getAttribute('onclick'));
}

export function isInReferenceList(anchor: Element): boolean {
  return anchor.closest('#reference, #references, ol.reference-list') !== null;
}

export function graphicRefClassIds(anchor: Element): string[] {
  for (const name of anchor.classList) {
    const id = /^graphicRef(\d+)$/i.exec(name)?.[1];
    if (id) return [id];
  }
  return [];
}

/** Items of a comma-separated attribute; null when it is missing or empty. */
export function attributeList(element: Element, name: string): string[] | null {
  const value = element.getAttribute(name);
  return value ? splitList(value) : null;
}

export function splitList(text: string): string[] {
  return text
    .split(',')
    .map((item) => item.trim())
    .filter(Boolean);
}

export function firstAttribute(element: Element, ...names: string[]): string | undefined {
  for (const name of names) {
    const value = element.getAttribute(name);
    if (value) return value;
  }
  return undefined;
}

export function graphicIdsOf(anchor: Element, script: string | null): string[] {
  const ids = attributeList(anchor, 'data-graphic-ids') ?? scriptGraphicIds(script);
  return ids.length ? ids : graphicRefClassIds(anchor);
}

export function sectionNameOf(anchor: Element, script: string | null): string | undefined {
  return firstAttribute(anchor, 'data-section-name') ?? scriptSectionName(script) ?? undefined;
}

/** The script of a "javascript:" address. */
export function scriptOfHref(href: string): string | null {
  return /^javascript:/i.test(href) ? href.slice('javascript:'.length) : null;
}
