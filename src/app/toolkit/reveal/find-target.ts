import { foldText } from '../../core/text/fold-text';
import { splitList } from '../links/link-attributes';
import { decodePart } from '../links/percent-encoding';
import { findHeadingByText, findTitledHeading } from './headings';
import { findNamedAnchor, liftToFigureOrTable } from './named-anchor';

interface Wanted {
  id: string;
  root: ParentNode;
  outlineRoot?: ParentNode | null;
  labelHint?: string;
}

/** The ways to find what a name means, in their order: the first that finds an element wins. */
const ways: readonly ((wanted: Wanted) => Element | null | undefined)[] = [
  ({ id, root }) => firstFound([id, `${id}-section`, `${id}-content`], (form) => byForm(form, root)),
  // As browsers do: "#dose%20adjustment" names the element "dose adjustment", if none has the name as it is written.
  ({ id, root }) => (decodePart(id) === id ? null : byForm(decodePart(id), root)),
  // Before any that are merely alike: "Dose" is not where "Dose in renal failure" leads.
  (wanted) => firstFound(titlesOf(wanted), (title) => findTitledHeading(title, wanted.root)),
  byOutlineEntry,
  ({ id, root }) => (readsAsHeading(id) ? findHeadingByText(id, root) : null),
  byLabelHint,
  byJumpLinkTwin,
  ({ id, root }) => findReferenceItem(id, root),
  ({ id, root }) => byId(`lexi-content-ref-${id}`, root),
  byHeadingLikeText,
];

/**
 * The element that a name means: an element id, a section name, the words of an outline entry, a citation number or
 * a reference note. The name is never read as selector text.
 */
export function findFragmentTarget(
  id: string,
  root: ParentNode = document,
  outlineRoot?: ParentNode | null,
  labelHint?: string,
): Element | null {
  const found = firstFound(ways, (way) => way({ id, root, outlineRoot, labelHint }));
  return found ? liftToFigureOrTable(found) : null;
}

/** The item of the reference list that holds a citation. */
export function findReferenceItem(citation: string, root: ParentNode): Element | null {
  const item = byId(`reference-${citation}`, root);
  if (item) return item;
  const links = byId('reference', root)?.querySelectorAll('a[data-abstract-numbers], a.abstract_t') ?? [];
  const link = [...links].find((a) => splitList(a.getAttribute('data-abstract-numbers') ?? '').includes(citation));
  return link?.closest('li') ?? link ?? null;
}

/** The reference notes that exist, in the order of the list; the prefix of their ids may be missing in it. */
export function findLexiReferenceElements(ids: readonly string[], root: ParentNode): Element[] {
  const prefix = 'lexi-content-ref-';
  return ids.flatMap((id) => byId(id.startsWith(prefix) ? id : prefix + id, root) ?? []);
}

function firstFound<Item>(items: readonly Item[], find: (item: Item) => Element | null | undefined): Element | null {
  for (const item of items) {
    const found = find(item);
    if (found) return found;
  }
  return null;
}

function byId(id: string, root: ParentNode): Element | null {
  return root.querySelector(`#${CSS.escape(id)}`);
}

function byAttribute(name: string, value: string, root: ParentNode): Element | null {
  return root.querySelector(`[${name}="${CSS.escape(value)}"]`);
}

function byForm(form: string, root: ParentNode): Element | null {
  const section = byAttribute('data-mhmedical-section-id', form, root);
  return (
    byId(form, root) ??
    section?.closest('.mhmedical-accordion') ??
    section ??
    byId(`outline-link-${form}`, root) ??
    findNamedAnchor(form, root)
  );
}

/** All that may be the wanted section's title. */
function titlesOf(wanted: Wanted): string[] {
  const { id, labelHint } = wanted;
  return [outlineEntryOf(wanted)?.textContent ?? '', readsAsHeading(id) ? id : '', labelHint ?? ''];
}

function outlineEntryOf({ id, outlineRoot }: Wanted): Element | null | undefined {
  const value = CSS.escape(id);
  return outlineRoot?.querySelector(`a.outline-link[data-section-name="${value}"], a.outline-link[data-fragment-id="${value}"]`);
}

function byOutlineEntry(wanted: Wanted): Element | null {
  const entry = outlineEntryOf(wanted);
  return entry ? findHeadingByText(entry.textContent, wanted.root) : null;
}

/** Made-up ids and those of one or two letters would match any heading. */
function readsAsHeading(id: string): boolean {
  return id.length > 2 && !/^(ox-h-\d|jumplink-)/i.test(id);
}

/** A heading without an id keeps this one, so that it is found at once the next time. */
function byLabelHint({ id, root, labelHint }: Wanted): Element | null {
  const heading = labelHint?.trim() ? findHeadingByText(labelHint, root) : null;
  if (heading && !heading.id && id.trim()) heading.id = id.trim();
  return heading;
}

function byJumpLinkTwin({ id, root }: Wanted): Element | null {
  const twin = id.startsWith('jumplink-') ? id.slice('jumplink-'.length) : `jumplink-${id}`;
  return byAttribute('data-id', id, root) ?? (twin ? (byId(twin, root) ?? byAttribute('data-id', twin, root)) : null);
}

function byHeadingLikeText({ id, root }: Wanted): Element | undefined {
  const key = foldText(id);
  const places = '.headingAnchor, .tableSection .ttl, .figureSection .ttl, h1, h2, h3, h4';
  return [...root.querySelectorAll(places)].find((element) => {
    const text = foldText(element.textContent);
    return text === key || text.startsWith(`${key}:`) || text.startsWith(`${key} `);
  });
}
