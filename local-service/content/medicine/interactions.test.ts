/*
 * Checks the table of interactions from both ends. The raw entries are tested for unknown or
 * repeated names and for unclear wording, and pairsOf, which gives the pairs seen from one
 * medicine, is tested for telling the same story from either side. Contraindications in the drug
 * texts are then held against the severity of the matching pair, and a fixed list of known pairs
 * guards the result. A last test looks for medicines without a single pair. Names are compared as
 * exact strings, so spelling matters throughout.
 */
import assert from 'node:assert/strict';
import { describe, it } from 'node:test';
import { drugs } from './drugs.ts';
import { interactions, pairsOf } from './interactions.ts';
import { others } from './interactions/substances.ts';
import { lineOnly } from './keep-apart.ts';

const ours = drugs.map(({ name }) => name);

describe('interactions', () => {
  it('name only medicines that the library knows, each once and on one side', () => {
    // Three sources make a name valid: the medicines with a record, the further substances, and
    // those that matter only in a shared line.
    const known = new Set<string>([...ours, ...others, ...Object.keys(lineOnly)]);
    for (const { acting, affected = [], effect } of interactions) {
      const named = [...acting, ...affected];
      // Comparing the unknown names with an empty list makes a failure print them, where a plain
      // true or false would not.
      assert.deepEqual(
        named.filter((name) => !known.has(name)),
        [],
        effect,
      );
      // Both sides are counted together, so a medicine that stands among the acting and the
      // affected of one entry fails as well. The same name may return in other entries.
      assert.equal(new Set(named).size, named.length, `${named.join()}: ${effect}`);
    }
  });

  it('stand on the pages of both medicines, with the same words, severity and direction', () => {
    for (const name of ours)
      for (const { others: met, interaction, ...told } of pairsOf(name)) {
        // Substances outside the list of drugs are skipped here; the way back is tested only
        // between two medicines that have records.
        if (!ours.includes(met[0])) continue;
        // Entries are matched by identity, not by their words, so the way back must come from the
        // very same interaction. Exactly one may be found: none means a one-sided pair, two a
        // repeated one.
        const there = pairsOf(met[0]).filter((pair) => pair.interaction === interaction && pair.others[0] === name);
        assert.equal(there.length, 1, `${name} and ${met[0]}`);
        const { severity, effect, action, acting, affected } = there[0];
        // Without an affected side the entry has no direction, and the two pages may arrange the
        // names differently. The values of the first page are then put on both sides of the
        // comparison, so only severity and words can fail.
        const sides = interaction.affected ? { acting, affected } : { acting: told.acting, affected: told.affected };
        // Told holds whatever else pairsOf returns. A new field on a pair fails here until it is
        // added to this comparison.
        assert.deepEqual({ severity, effect, action, ...sides }, told);
      }
  });

  it('say who is changed wherever a pronoun could mean either', () => {
    // "Level" and "dose" have no boundary after them, so "its levels" and "their doses" are caught
    // too.
    for (const { effect, action } of interactions) assert.doesNotMatch(`${effect} ${action}`, /\b(its|their) (level|dose)/i);
  });

  it('hold whatever the contraindications of a medicine forbid', () => {
    for (const { name, never } of drugs)
      for (const line of never)
        for (const other of [...ours, ...others].filter((one) => one !== name)) {
          // The names of medicines for one place hold those of the whole body.
          if (
            !new RegExp(`\\b${other.replace(/s$/, '')}s?\\b`, 'i').test(line) ||
            name.toLowerCase().includes(other.toLowerCase())
          )
            continue;
          // Severity comes from the first pair found with that substance, not from a comparison of
          // several.
          const worst = pairsOf(name).find(({ others: [met] }) => met === other)?.severity;
          // A missing pair becomes "none", which matches neither word, so it fails just as one
          // that is too mild does.
          assert.match(worst ?? 'none', /contraindicated|major/, `${name}, ${other}: ${line}`);
        }
  });

  const pairs: [string, string, string][] = [
    ['Ciprofloxacin', 'Warfarin', 'major'],
    ['Enoxaparin', 'Apixaban', 'contraindicated'],
    ['Enoxaparin', 'Warfarin', 'major'],
    ['Amiodarone', 'Bisoprolol', 'major'],
    ['Metoprolol', 'Digoxin', 'moderate'],
    ['Fluconazole', 'Amiodarone', 'major'],
    ['Fluconazole', 'Erythromycin', 'contraindicated'],
    ['Fluconazole', 'Ciprofloxacin', 'moderate'],
    ['Erythromycin', 'Haloperidol', 'moderate'],
    ['Ketoconazole', 'Methadone', 'contraindicated'],
    ['Ciprofloxacin', 'Haloperidol', 'moderate'],
    ['Rifampicin', 'Lamotrigine', 'major'],
    ['Lithium', 'Losartan', 'major'],
    ['Morphine', 'Diazepam', 'major'],
    ['Spironolactone', 'Potassium chloride', 'major'],
    ['Heparin', 'Apixaban', 'contraindicated'],
    ['Heparin', 'Aspirin', 'major'],
    ['Ergotamine', 'Erythromycin', 'contraindicated'],
    ['Rilpivirine', 'Phenytoin', 'contraindicated'],
    ['Ciclosporin', 'Rifampicin', 'major'],
    ['Midazolam', 'Morphine', 'major'],
    ['Erythromycin', 'Digoxin', 'major'],
    ['Tramadol', 'Fluoxetine', 'major'],
    ['Azathioprine', 'Mercaptopurine', 'contraindicated'],
    ['Erythromycin', 'Amiodarone', 'major'],
    ['Sacubitril-valsartan', 'Potassium chloride', 'major'],
    ['Sacubitril-valsartan', 'Enalapril', 'contraindicated'],
    ['Linezolid', 'Tramadol', 'major'],
  ];
  // Each pair becomes a test of its own, so one wrong severity does not hide the others. Both
  // directions are asked, since a pair could be right on one page and absent from the other.
  for (const [one, other, severity] of pairs)
    it(`know that ${one} and ${other} are ${severity}`, () => {
      assert.equal(pairsOf(one).find(({ others: [met] }) => met === other)?.severity, severity);
      assert.equal(pairsOf(other).find(({ others: [met] }) => met === one)?.severity, severity);
    });

  it('are told of every medicine that reaches the blood', () => {
    // A medicine with a route may stand here without a pair; one without a route must have at
    // least one, and the comparison below names those that have none.
    const without = drugs.filter(({ name }) => !pairsOf(name).length);
    assert.deepEqual(
      without.filter(({ route }) => !route).map(({ name }) => name),
      [],
    );
  });
});
