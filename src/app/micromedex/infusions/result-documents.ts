import type { IvResultDocument, IvSection } from '../micromedex-records';

const informationLabels = ['Physical Compatibility', 'Chemical Compatibility', 'Storage', 'Storage Conditions', 'Notes'];
const testParameterLabels = ['Container', 'Study Period', 'Method'];

const named = ({ sections = [] }: IvResultDocument, labels: readonly string[]) =>
  sections.filter(({ label }) => labels.includes(label));

export const informationSections = (document: IvResultDocument): IvSection[] =>
  document.information?.length ? document.information : named(document, informationLabels);

export const testParameterSections = (document: IvResultDocument): IvSection[] =>
  document.testParameters?.length ? document.testParameters : named(document, testParameterLabels);

export const referenceText = ({ reference }: IvResultDocument): string => reference?.text?.trim() ?? '';

/** The documents that an address asks for, each once. */
export const readDocumentIds = (text: string | null): string[] => [
  ...new Set((text ?? '').split(',').flatMap((id) => id.trim() || [])),
];
