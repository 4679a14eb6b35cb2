/*
 * Unpacks an article's cited abstracts from hexadecimal text into typed records and finds one by
 * its citation number. The inflated JSON is rebuilt entry by entry, so loose or absent members
 * become trimmed text and empty lists. Entries without a usable number are dropped and the others
 * sorted by it.
 */
import { decompressSync } from 'fflate/browser';
import { bytesFromHex } from '../../core/transport/hex';

/** One abstract that an article cites. */
export interface ContentAbstract {
  citationNumber: number;
  citation: string;
  title: string;
  authors: string;
  source: string;
  affiliation: string;
  pmid: string;
  sections: { name: string; text: string }[];
  links: { label: string; url: string }[];
}

interface RawAbstract {
  citationInfo?: { citationNumber?: unknown; description?: unknown };
  abstractInfo?: { title?: unknown; authors?: unknown; source?: unknown; affiliation?: unknown; pmid?: unknown };
  abstractTexts?: { name?: unknown; text?: unknown }[];
  links?: { label?: unknown; rel?: unknown; url?: unknown }[];
}

/**
 * A number becomes empty text here too, which is why the pmid goes through String instead: 123
 * gives "123".
 */
const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
const listOf = <T>(value: T[] | undefined): T[] => (Array.isArray(value) ? value : []);

/**
 * An absent citation number becomes NaN, by which decodeContentAbstracts later drops the entry.
 */
function readAbstract(raw: RawAbstract): ContentAbstract {
  const info = raw.abstractInfo ?? {};
  return {
    citationNumber: Number(raw.citationInfo?.citationNumber ?? NaN),
    citation: textOf(raw.citationInfo?.description),
    title: textOf(info.title),
    authors: textOf(info.authors),
    source: textOf(info.source),
    affiliation: textOf(info.affiliation),
    pmid: String(info.pmid ?? '').trim(),
    sections: listOf(raw.abstractTexts)
      .map(({ name, text }) => ({ name: textOf(name), text: textOf(text) }))
      .filter(({ text }) => text),
    links: listOf(raw.links)
      .map(({ label, rel, url }) => ({ label: textOf(label) || textOf(rel) || 'Link', url: textOf(url) }))
      .filter(({ url }) => /^https?:\/\//i.test(url)),
  };
}

/** Reads an article's compressed abstracts (gzip or zlib, as hexadecimal text); throws when they are damaged. */
export function decodeContentAbstracts(hex: string): ContentAbstract[] {
  // Blank text means that nothing is cited; it must return here, as there would be no JSON to
  // parse.
  if (!hex.trim()) return [];
  const parsed = JSON.parse(new TextDecoder().decode(decompressSync(bytesFromHex(hex)))) as
    RawAbstract[] | { abstracts?: RawAbstract[] };
  // The list comes bare or under "abstracts". A null entry is read as an empty one, gets NaN for
  // its number and falls out before the sort.
  return listOf(Array.isArray(parsed) ? parsed : parsed?.abstracts)
    .map((raw) => readAbstract(raw ?? {}))
    .filter(({ citationNumber }) => Number.isFinite(citationNumber))
    .sort((one, other) => one.citationNumber - other.citationNumber);
}

/**
 * The citation may be text: "9" finds number 9, while "nine" becomes NaN, which equals nothing,
 * and gives null.
 */
export function findAbstractByCitation(abstracts: ContentAbstract[], citation: unknown): ContentAbstract | null {
  const number = Number(citation);
  return abstracts.find((abstract) => abstract.citationNumber === number) ?? null;
}
