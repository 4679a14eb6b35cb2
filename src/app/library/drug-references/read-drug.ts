/*
 * Turns untyped replies about drugs into records of known shape, so that callers never meet a
 * missing text or a count that is not a number. The whole drug is read from the inside out:
 * products within manufacturers, then outline documents, then the drug itself. Search hits and
 * source matches have readers of their own. Two small converters for texts and counts serve nearly
 * all fields, and null stands for an answer or entry that cannot be used.
 */
import { entriesOf, isRecord, isRefused, readEntries } from '../../core/transport/replies';
import type {
  QuenzariDrugDetail,
  QuenzariManufacturer,
  QuenzariOutlineDoc,
  QuenzariProduct,
  QuenzariSearchHit,
  QuenzariSourceMatch,
} from './quenzari-records';

type Fields = Record<string, unknown>;

/**
 * Numbers become strings, while null, booleans, lists and objects become the empty string.
 */
const text = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '');
/**
 * The text is tested first because Number('') is 0: without that a blank field would count as
 * zero. "12" gives 12, "12 mg" gives undefined.
 */
const count = (value: unknown) => (text(value) && Number.isFinite(Number(value)) ? Number(value) : undefined);

/**
 * One name in either language is enough; without both the product is null.
 */
function productOf({ name, title_fa, dosage_form, route, ingredients }: Fields): QuenzariProduct | null {
  const [own, persian, form, way, contents] = [name, title_fa, dosage_form, route, ingredients].map(text);
  return own || persian ? { name: own, title_fa: persian, dosage_form: form, route: way, ingredients: contents } : null;
}

function manufacturerOf({ manufacturer, licenseCount, products }: Fields): QuenzariManufacturer | null {
  // An empty list is truthy, so a manufacturer without products is kept; null products make the
  // whole manufacturer null.
  const read = readEntries(products, productOf);
  return read && { manufacturer: text(manufacturer), licenseCount: count(licenseCount), products: read };
}

/** What a document holds and cannot be read is a failure of the document: it must not seem to say nothing. */
function docOf(entry: unknown): QuenzariOutlineDoc {
  if (!isRecord(entry)) return { ok: false };
  const { ok, title, link, error, interactionCount } = entry;
  // Starts from the reply's own ok and can only fall to false. The three lists below must be read
  // before it is returned.
  let isWhole = !!ok;
  const list = <Item>(name: string, read: (fields: Fields) => Item | null): Item[] | undefined => {
    // A list that is null or absent stays undefined and does not count against the document.
    const value = entry[name] ?? undefined;
    const items = value === undefined ? undefined : readEntries(value, read);
    if (items === null) isWhole = false;
    return items ?? undefined;
  };
  const sections = list('sections', (section) => ({ title: text(section['title']), html: text(section['html']) }));
  const brands = list('brands', ({ name }) => (text(name) ? { name: text(name) } : null));
  const interactionSamples = list('interactionSamples', ({ severity, objectName, precipitantName, html, summary }) => ({
    severity: text(severity),
    objectName: text(objectName),
    precipitantName: text(precipitantName),
    html: text(html),
    summary: text(summary),
  }));
  // Counted before the samples are read: 3 entries against a told count of 2 give 3.
  const listed = entriesOf(entry['interactionSamples'])?.length ?? 0;
  const told = count(interactionCount);
  return {
    ok: isWhole,
    title: text(title),
    link: isRecord(link) ? { external_title: text(link['external_title']) } : undefined,
    error: text(error),
    // What is listed and cannot be read is an interaction all the same.
    interactionCount: told === undefined ? told : Math.max(told, listed),
    sections,
    brands,
    interactionSamples,
  };
}

/** Null where an answer brings no drug, or where its missing brands say nothing about the drug. */
export function readDrug(reply: unknown): QuenzariDrugDetail | null {
  if (!isRecord(reply) || !isRecord(reply['drug'])) return null;
  const { drug, iranBrands, outlines, note, pinnedManufacturers } = reply as Fields & { drug: Fields };
  const brands = readEntries(iranBrands ?? [], manufacturerOf);
  // An empty brand list is accepted unless the reply is also a refusal.
  if (!brands || (!brands.length && isRefused(reply))) return null;
  const docs = isRecord(outlines) ? outlines : {};
  const [utd, lexi, mmx] = ['utd', 'lexi', 'mmx'].map((source) => (entriesOf(docs[source]) ?? []).map(docOf));
  return {
    drug: {
      displayName: text(drug['displayName']),
      pureGeneric: text(drug['pureGeneric']),
      atc: text(drug['atc']),
      productCount: count(drug['productCount']) ?? 0,
    },
    iranBrands: brands,
    outlines: { utd, lexi, mmx },
    note: text(note),
    pinnedManufacturers: (entriesOf(pinnedManufacturers) ?? []).map(text),
  };
}

/** Null where nothing of what an answer brings can be read. */
export function readHits(reply: unknown): QuenzariSearchHit[] | null {
  if (isRefused(reply, 'results')) return null;
  return readEntries((reply as Fields)['results'], ({ drugId, type, title, titleFa, subtitle }) => {
    // An id of 0 is dropped like a missing one, since the check below wants a truthy value.
    const id = count(drugId);
    const kind = type === 'brand' ? type : 'generic';
    return id && text(title)
      ? { drugId: id, type: kind, title: text(title), titleFa: text(titleFa), subtitle: text(subtitle) }
      : null;
  });
}

/**
 * An entry needs only a truthy drugId and is passed on whole, with no field converted.
 */
export const readMatches = (matches: unknown): Record<string, QuenzariSourceMatch[]> =>
  isRecord(matches)
    ? Object.fromEntries(
        Object.entries(matches).map(([id, found]) => [
          id,
          readEntries(found, (match) => (match['drugId'] ? (match as unknown as QuenzariSourceMatch) : null)) ?? [],
        ]),
      )
    : {};
