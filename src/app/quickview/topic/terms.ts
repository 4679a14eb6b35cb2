/** Stems: what may follow them in a word. Every other term is a whole word or phrase. */
const endings: Readonly<Record<string, string>> = {
  // A "recently diagnosed" patient is no question of diagnosis.
  diagnos: '(?:is|es|tics?)',
  // Guidelines say "should be avoided" where others say "avoid".
  avoid: '(?:ed|ing)?',
  contrain: '\\w*',
  contraindicat: '\\w*',
  pathophys: '\\w*',
  pharmacol: '\\w*',
  pharmacolog: '\\w*',
  pregnan: '\\w*',
  neonat: '\\w*',
  interact: '\\w*',
  admin: '\\w*',
};

/** Finds any of the terms in a text, in any case. Words end where letters, digits and underscores do. */
export function anyOf(...terms: string[]): RegExp {
  const patterns = terms.map((term) => term.replace(/'/g, "['’]") + (endings[term] ?? ''));
  return new RegExp(`(?<!\\w)(?:${patterns.join('|')})(?!\\w)`, 'i');
}

/** The gravest warning that a drug can carry. */
export const boxedWarningPattern = anyOf('boxed warning', 'boxed warnings', 'black box warning', 'black box warnings');

export const beginsWithWarning = /^\W*warnings?\b/i;

/** What a reader in a hurry must not miss. */
export const doNotMissPattern = anyOf(
  'do not',
  "don't",
  'never',
  'should not',
  'must not',
  'avoid',
  'contraindicat',
  'hold insulin',
  'before insulin',
);

/** Whether a text or the heading over it must not be missed. */
export const isWarning = (text: string) =>
  doNotMissPattern.test(text) || boxedWarningPattern.test(text) || beginsWithWarning.test(text);
