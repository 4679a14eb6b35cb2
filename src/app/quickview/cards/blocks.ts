import type { ZelvaneExtract } from '../extract/extract';
import type { ZelvaneTab } from '../topic/topic-model';
import type { ZelvaneDepth } from './roles';

/** What the blocks of an open tab depend on. */
export interface OpenTabFacts {
  tab: ZelvaneTab;
  depth: ZelvaneDepth;
  isSenior: boolean;
  /** The extract knows one treatment for the whole topic: it stands under the first of several. */
  isFirstTreatment: boolean;
  isOnDoses: boolean;
  extract: ZelvaneExtract | null;
  extractFailed: boolean;
  quickCards: number;
  bullets: number;
  /** The section says more than its bullets. */
  isCut: boolean;
  hasSnippet: boolean;
  hasTables: boolean;
  hasLinks: boolean;
}

export interface TabBlocks {
  showExam: boolean;
  showAiQuick: boolean;
  showAiDiagnosis: boolean;
  showAiTreatment: boolean;
  showAiDrugs: boolean;
  showAiAlgorithm: boolean;
  showTreatmentCompanion: boolean;
  showQuickRichMediaLinks: boolean;
  showRichMedia: boolean;
  showDepth3Snippet: boolean;
  /** All of the section's own short texts. Its warnings stand there in any case. */
  showParserFallback: boolean;
  /** Doses, and what speaks against them, may be missing in what stands there. */
  showMoreDoses: boolean;
  showHtml: boolean;
  showEmpty: boolean;
}

/** Which blocks the open tab shows. */
export function blocksOf(facts: OpenTabFacts): TabBlocks {
  const { tab, depth, extract, hasTables, hasLinks } = facts;
  const { id, kind } = tab;
  const isDeep = depth === '3';
  const isFull = depth === 'full';
  const ofExtract = isFull ? null : extract;

  const showExam = id === 'exam';
  const showAiQuick = id === 'quick' && !isFull && facts.quickCards > 0;
  const showAiDiagnosis = kind === 'diagnosis' && !!ofExtract && saysAnything(ofExtract.diagnosis);
  const showAiTreatment = kind === 'treatment' && facts.isFirstTreatment && !!ofExtract && saysAnything(ofExtract.treatment);
  const showAiDrugs = kind === 'drugs' && !!ofExtract?.drugs.length;
  const showAiAlgorithm = kind === 'algorithm' && !!ofExtract?.algorithm.length;
  const showsExtract = showAiQuick || showAiDiagnosis || showAiTreatment || showAiDrugs || showAiAlgorithm;

  // A drug's card names no dose. Doses stand in the section's own words and tables, which a short answer shows as well.
  const isOnDoses = facts.isOnDoses && !isFull;
  const showTreatmentCompanion = isDeep && kind === 'treatment';
  const isOwnSection = isDeep && id !== 'quick' && !showExam;
  const showQuickRichMediaLinks = isDeep && id === 'quick' && hasLinks;
  const hasRoomForMedia = isOnDoses || (isOwnSection && (showTreatmentCompanion || !showsExtract));
  // A summary's own table may hold its doses.
  const showRichMedia = hasRoomForMedia ? hasTables || hasLinks : isDeep && id === 'quick' && hasTables;
  const showDepth3Snippet =
    isOwnSection && facts.hasSnippet && (showTreatmentCompanion || (!showsExtract && (facts.isSenior || facts.extractFailed)));

  const showsOther = showExam || showsExtract || showRichMedia;
  const isTold = showsOther && !(isOnDoses && !showRichMedia);
  const showHtml = !isTold && !showQuickRichMediaLinks && !showDepth3Snippet && (isFull || (!facts.bullets && !!tab.html));
  const showParserFallback = (isOnDoses ? !showDepth3Snippet : !showsOther) && !isFull && !showHtml && facts.bullets > 0;
  // The first steps of a treatment must not pass for all of it: the next may say who must not have them.
  const isPartOfTreatment = kind === 'treatment' && !isFull && (facts.isCut || !showParserFallback);
  const showMoreDoses = (isOnDoses || isPartOfTreatment) && !showHtml && !!tab.html;
  const showEmpty = !(showsOther || showQuickRichMediaLinks || showDepth3Snippet || showHtml || showParserFallback);
  return {
    ...{ showExam, showAiQuick, showAiDiagnosis, showAiTreatment, showAiDrugs, showAiAlgorithm },
    ...{ showTreatmentCompanion, showQuickRichMediaLinks, showRichMedia, showDepth3Snippet },
    ...{ showMoreDoses, showParserFallback, showHtml, showEmpty },
  };
}

const saysAnything = (part: object) => Object.values(part).some((field: string | unknown[]) => field.length > 0);
