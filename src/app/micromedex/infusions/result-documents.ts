/*
 * Turns untyped replies about studies and products into records of a fixed shape, then picks from
 * a study what each part of a page shows. Sections pass through one reader, so their label and
 * html are text from there on. The pickers take such a finished document and prefer its own list
 * over its general sections.
 */
import { isRecord, recordsIn, textOf } from '../../core/transport/replies';
import type { IvProductInfo, IvResultDocument, IvSection } from '../micromedex-records';

const readSections = (value: unknown): IvSection[] =>
  recordsIn(value).map(({ label, html }) => ({ label: textOf(label), html: textOf(html) }));

/** Studies in one form. What is no record is left out, and the page then says that one is missing. */
export const readDocuments = (value: unknown): IvResultDocument[] =>
  recordsIn(value).map((document, place) => {
    // place counts from zero among the records kept, so the third one without an id becomes "2".
    const { documentId, information, testParameters, sections, reference } = document;
    // A reference may also be a bare value, which then becomes the text, beside an empty code.
    const { code, text } = isRecord(reference) ? reference : { code: '', text: reference };
    return {
      ...(document as unknown as IvResultDocument),
      documentId: textOf(documentId) || String(place),
      information: readSections(information),
      testParameters: readSections(testParameters),
      sections: readSections(sections),
      reference: { code: textOf(code), text: textOf(text) },
    };
  });

export const readProduct = (value: unknown): IvProductInfo | null =>
  isRecord(value)
    ? {
        title: textOf(value['title']),
        sections: readSections(value['sections']),
        references: readSections(value['references']),
      }
    : null;

const informationLabels = ['Physical Compatibility', 'Chemical Compatibility', 'Storage', 'Storage Conditions', 'Notes'];
const testParameterLabels = ['Container', 'Study Period', 'Method'];

/**
 * Labels must match whole and in the same case: "Storage" is found, "storage" is not.
 */
const named = ({ sections = [] }: IvResultDocument, labels: readonly string[]) =>
  sections.filter(({ label }) => labels.includes(label));

/**
 * An empty list counts like a missing one, so the general sections are searched then too.
 */
export const informationSections = (document: IvResultDocument): IvSection[] =>
  document.information?.length ? document.information : named(document, informationLabels);

export const testParameterSections = (document: IvResultDocument): IvSection[] =>
  document.testParameters?.length ? document.testParameters : named(document, testParameterLabels);

export const referenceText = ({ reference }: IvResultDocument): string => reference?.text ?? '';

/** The documents that an address asks for, each once. */
export const readDocumentIds = (text: string | null): string[] => [
  ...new Set((text ?? '').split(',').flatMap((id) => id.trim() || [])),
];
