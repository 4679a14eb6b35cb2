import { foldSpaces } from '../../core/text/fold-text';
import { atOnce, type Pieces } from '../../core/ui/in-pieces';
import { htmlToPlainText, longPlainText } from '../../toolkit/html/plain-text';
import { readHtml, readLongHtml } from '../../toolkit/html/read-html';
import { textNodesUnder } from '../../toolkit/html/text-nodes';
import { hasMarkers, markedTexts, withoutMarkers, withoutWholeMarkers } from './markers';

/** "PAC", "IgE-2", "12.5": codes that stay as they are in every language. */
const shortCode = /^[A-Z0-9][A-Z0-9.-]{0,4}$/;
const persianLetters = /[\u0600-\u06ff]/g;

export function countPersianLetters(text: string): number {
  return text.match(persianLetters)?.length ?? 0;
}

/** Whether a text holds English words, however long it is. */
export function holdsEnglishWords(text: string): boolean {
  const folded = foldSpaces(text);
  return folded.length >= 2 && /[a-z]/i.test(folded) && !shortCode.test(folded);
}

/** Whether a text is a label or phrase to translate. */
export function isTranslatableEnglishText(text: string): boolean {
  return holdsEnglishWords(text) && foldSpaces(text).length <= 600;
}

/** The HTML without any trace of the translator's markers. */
export function stripTranslationMarkers(html: string): string {
  if (!hasMarkers(html)) return html;
  const { body } = readHtml(withoutWholeMarkers(html));
  for (const node of textNodesUnder(body, 'script, style')) {
    const clean = withoutMarkers(node.data);
    if (clean !== node.data) node.data = clean;
  }
  return body.innerHTML;
}

export function stripTranslationMarkersToText(html: string): string {
  return htmlToPlainText(stripTranslationMarkers(html));
}

function* wordsOf(value: string): Pieces<string> {
  return foldSpaces([...markedTexts(value).values()].join(' ')) || (yield* longPlainText(stripTranslationMarkers(value)));
}

const compared = (text: string) => foldSpaces(text.toLowerCase().replace(/[^\w\u0600-\u06ff]+/g, ' '));

/** Whether a translation is missing, a copy of its source, or still English for the most part. */
export function isUntranslatedResult(source: string, result: string): boolean {
  return atOnce(isUntranslated(source, result));
}

/** The same for articles that may be long. */
export function* isUntranslated(source: string, result: string): Pieces<boolean> {
  const words = yield* wordsOf(result);
  if (!words) return true;
  const sourceWords = yield* wordsOf(source);
  yield;
  if (compared(words) === compared(sourceWords)) return true;
  yield;
  const persian = countPersianLetters(words);
  const latin = words.match(/[a-z]/gi)?.length ?? 0;
  if (latin >= 6 && persian === 0) return true;
  return persian < 16 && latin >= 24 && persian < Math.max(8, Math.floor(0.2 * latin));
}

const sentence =
  /(?<![-/])\b(?:is|are|was|were|be|been|has|have|had|should|must|may|can|cannot|could|will|would|do|does|not)\b(?!-)/;
const publication =
  /\bet al\b|\bdoi\b|https?:|www\.|\bPMID\b|\bISBN\b|[;,]\s*\d+\s*(?:\(\d+\))?\s*:\s*[a-z]?\d|\b(?:19|20)\d\d\s*;/i;

/** Whether a text is an entry of a list of sources, which stays in English. */
export function isCitation(text: string): boolean {
  return publication.test(text) && !sentence.test(text);
}

/** Words of orders and doses, which no name holds. */
const instruction =
  /\b(?:avoid|daily|days?|do|dose|every|from|give|hours?|if|less|more|never|not|once|only|per|start|stop|than|then|twice|until|weeks?|when|with|without|your)\b/gi;
const fewestWordsOfInstructions = 2;

/** Whether a text has whole sentences or orders. */
function hasSentence(text: string): boolean {
  if (publication.test(text)) return false;
  if (sentence.test(text) && text.trim().split(/\s+/).length > 5) return true;
  return new Set(text.toLowerCase().match(instruction)).size >= fewestWordsOfInstructions;
}

/** No name, nor a list of them, runs on like this. */
const fourWordsInARow = /(?<![\w-])[a-z][a-z'’-]*(?: [a-z][a-z'’-]*){3}(?![\w-])/;

/** Words that join others, and those of headings and cells: no medicine, germ or person is called so. */
const ordinaryWords = new RegExp(
  `\\b(?:${[
    'of|for|or|by|with|without|during|after|before|between|until|from|the|when|if|not|no|only|in(?! (?:vitro|vivo|situ|utero)\\b)',
    'above|below|more|less|than|every|daily|weekly|monthly|once|twice|times|minutes?|hours?|days?|weeks?|months?|years?|maximum',
    'abbreviations|administration|adults?|adverse|avoid|background|blood|breastfeeding|causes?|cautions?|children|classification',
    'clinical|complications?|conclusions?|contraindicat(?:ed|ions?)|definitions?|diagnos[ie]s|differential|diseases?|dos(?:age|es?|ing)',
    'effects?|elderly|epidemiology|evaluation|examinations?|examples?|features?|fever|figures?|findings?|follow-up|indications?',
    'infections?|interactions?|introduction|investigations?|laboratory|management|mechanisms?|methods?|mild|moderate|monitor(?:ing)?',
    'none|normal|notes?|outcomes?|overview|pain|patients?|pathogenesis|pharmacokinetics|precautions?|pregnan(?:cy|t)|presentation',
    'prevention|prognosis|reactions?|recommend(?:ations?|ed)|references?|results?|risks?|screening|severe|signs?|sources?|stages?',
    'summary|surgery|symptoms?|tables?|tablets?|therapy|treat(?:ed|ment)|unknown|warnings?|what|who',
  ].join('|')})\\b`,
  'i',
);
/** "World Health Organization", "Annals of Internal Medicine". */
const institution =
  /^(?=.*\b(?:University|Hospital|Institute|Society|Association|Journal|Press|College|Academy|Organi[sz]ation|Cent(?:er|re)s?|Annals|Foundation)\b)(?:(?:[A-Z][\w.'’-]*|of|for|and|the|in|on|&)[,;]?\s*)+$/;

/** Whether a text has words that a translation must not leave in English, unlike names, codes and sources. */
export function isEnglishProse(text: string): boolean {
  if (hasSentence(text)) return true;
  if (publication.test(text) || institution.test(text.trim())) return false;
  return ordinaryWords.test(text) || fourWordsInARow.test(text);
}

const fewestLettersOfProse = 20;

/** Whether most sentences of an article are English: a translation that was shared although it stopped early. */
export function* isMostlyEnglishProse(html: string): Pieces<boolean> {
  const { body } = yield* readLongHtml(html);
  let english = 0;
  let persian = 0;
  for (const { data } of textNodesUnder(body, 'script, style')) {
    if (countPersianLetters(data) >= fewestLettersOfProse) persian++;
    else if (hasSentence(data)) english++;
    yield;
  }
  return english > persian;
}
