import type { StudyPack, StudyPackDisplayLang, StudyPackMapNode, StudyPackTab } from './study-pack-records';
import { rightToLeftLetter } from '../../toolkit/html/english-islands';
import { studyPackTexts } from './texts';

/** One drawn node of the mind map. */
export interface StudyPackBranchView {
  key: string;
  labelFa: string;
  labelEn: string;
  headingId: string;
  color: string;
  children: StudyPackBranchView[];
}

/** A text in the chosen language, with the English below it when both are wanted and differ. */
export interface StudyPackLines {
  main: string;
  direction: 'rtl' | 'ltr';
  english: string;
}

const branchColours = ['#0f766e', '#0369a1', '#7c3aed', '#b45309', '#be123c', '#15803d', '#c026d3', '#0e7490'];
const deepestLevel = 3;

const firstFilled = (...texts: (string | undefined)[]) => texts.find((text) => text?.trim())?.trim() ?? '';

export function linesOf(persian: string, english: string, language: StudyPackDisplayLang): StudyPackLines {
  const main = language === 'en' ? english || persian : persian || english;
  // One may stand in for the other: each line is led from the side of the language that it is in.
  const direction = rightToLeftLetter.test(main) ? 'rtl' : 'ltr';
  return { main, direction, english: language === 'both' && persian && english !== persian ? english : '' };
}

export function hasTab(tab: StudyPackTab, { map, feynman, action }: StudyPack, emptyViews: readonly string[]): boolean {
  if (emptyViews.includes(tab)) return false;
  if (tab === 'map') return !!map;
  if (tab === 'action') return !!action?.items?.length;
  return !!firstFilled(feynman?.ideaFa, feynman?.ideaEn, feynman?.idea);
}

/** The chapter itself comes first, then its parts, each in a colour of its own. */
export function mapBranches(root: StudyPackMapNode | undefined): StudyPackBranchView[] {
  if (!root) return [];
  const chapter: StudyPackMapNode = {
    id: root.id || 'root-section',
    label: firstFilled(root.label, root.labelEn, root.labelFa) || 'Section',
    labelEn: firstFilled(root.labelEn, root.label),
    labelFa: root.labelFa,
    headingId: root.headingId,
  };
  return [chapter, ...(root.children ?? [])].map((node, index) =>
    branchOf(node, 1, index, branchColours[index % branchColours.length]),
  );
}

function branchOf(node: StudyPackMapNode, level: number, place: number, color: string): StudyPackBranchView {
  const labelEn = firstFilled(node.labelEn, node.label) || 'Section';
  return {
    key: `${level}-${place}-${node.id || labelEn}`,
    labelEn,
    labelFa: firstFilled(node.labelFa, node.label) || labelEn,
    headingId: node.headingId?.trim() ?? '',
    color,
    children: level < deepestLevel ? (node.children ?? []).map((child, index) => branchOf(child, level + 1, index, color)) : [],
  };
}

/** The chapter's name for the middle of the map, without its number unless that is all. */
export function chapterLabel(title: string, packTitle: string | undefined): string {
  const label = firstFilled(title, packTitle) || 'Chapter';
  return label.replace(/^chapter\s*\d+\s*:\s*/i, '') || label;
}

export interface StudyPackSection extends StudyPackLines {
  heading: string;
}

export function feynmanSections({ feynman }: StudyPack, language: StudyPackDisplayLang): StudyPackSection[] {
  if (!feynman) return [];
  const { idea, ideaFa, ideaEn, analogy, analogyFa, analogyEn, hardPart, hardPartFa, hardPartEn } = feynman;
  const parts: [heading: string, persian: string, english: string][] = [
    [studyPackTexts.idea, firstFilled(ideaFa, idea), firstFilled(ideaEn)],
    [studyPackTexts.analogy, firstFilled(analogyFa, analogy), firstFilled(analogyEn)],
    [studyPackTexts.hardPart, firstFilled(hardPartFa, hardPart), firstFilled(hardPartEn)],
  ];
  return parts
    .filter(([, persian, english]) => persian || english)
    .map(([heading, persian, english]) => ({ heading, ...linesOf(persian, english, language) }));
}

export interface StudyPackStep extends StudyPackLines {
  n: string;
  headingId: string;
}

export function readingSteps({ action }: StudyPack, language: StudyPackDisplayLang): StudyPackStep[] {
  return (action?.items ?? []).map((item, index) => ({
    n: String(item.n ?? index + 1),
    headingId: item.headingId?.trim() ?? '',
    ...linesOf(firstFilled(item.textFa, item.text), firstFilled(item.textEn), language),
  }));
}

const notRead = new Set(['id', 'headingId', 'n']);

/** Every text of a pack, in whichever view and language. */
export function textsOfPack(part: unknown): string[] {
  if (typeof part === 'string') return [part];
  if (!part || typeof part !== 'object') return [];
  return Object.entries(part).flatMap(([name, value]) => (notRead.has(name) ? [] : textsOfPack(value)));
}
