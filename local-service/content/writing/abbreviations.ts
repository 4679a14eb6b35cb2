/*
 * Builds the list of abbreviations for a chapter by looking for known short forms in its text. The
 * sections passed in are only read; the result is a new section to place beside them, or an empty
 * array.
 */
import type { Section } from './manuscript.ts';

const meanings: Readonly<Record<string, string>> = {
  ACE: 'angiotensin-converting enzyme',
  ALT: 'alanine aminotransferase',
  AUC: 'area under the curve',
  COPD: 'chronic obstructive pulmonary disease',
  CT: 'computed tomography',
  ECG: 'electrocardiogram',
  EEG: 'electroencephalogram',
  eGFR: 'estimated glomerular filtration rate',
  ERCP: 'endoscopic retrograde cholangiopancreatography',
  FEV1: 'forced expiratory volume in one second',
  HbA1c: 'glycated haemoglobin',
  hCG: 'human chorionic gonadotropin',
  HELLP: 'haemolysis, elevated liver enzymes, low platelets',
  HIV: 'human immunodeficiency virus',
  IgE: 'immunoglobulin E',
  INR: 'international normalised ratio',
  LDL: 'low-density lipoprotein',
  MCV: 'mean corpuscular volume',
  MRI: 'magnetic resonance imaging',
  'NT-proBNP': 'N-terminal pro-B-type natriuretic peptide',
  PCR: 'polymerase chain reaction',
  PSA: 'prostate-specific antigen',
  RSV: 'respiratory syncytial virus',
  SIADH: 'syndrome of inappropriate antidiuretic hormone secretion',
  TIA: 'transient ischaemic attack',
  TSH: 'thyroid-stimulating hormone',
};

/** What the capitals of a chapter stand for; none when it has none. */
export function abbreviationsIn(sections: readonly Section[]): Section[] {
  // One string holds the text of all nested blocks, tables and lists included, so no kind of block
  // needs its own search.
  const text = JSON.stringify(sections);
  // Letters, digits, underscores or hyphens on either side rule out a match: CT is found in "CT
  // angiography" but not in "CT-guided". Case counts too.
  const used = Object.keys(meanings).filter((short) => new RegExp(`(?<![\\w-])${short}(?![\\w-])`).test(text));
  // Entries follow the order of the table above, not that of the chapter.
  return used.length ? [{ title: 'Abbreviations', blocks: [{ list: used.map((short) => `${short}: ${meanings[short]}`) }] }] : [];
}
