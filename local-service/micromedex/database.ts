/*
 * Gathers articles, interactions, allergies, warnings, infusion data and calculators into the one
 * set of tables. The set is built at the first call of micromedexTables and kept for the life of
 * the process, so all callers share one object and must not change it.
 */
import type { MicromedexTables } from '../../desktop/packages/micromedex/tables.ts';
import type { MicromedexCalculator } from '../../src/app/micromedex/micromedex-records.ts';
import type { Book } from '../content/book.ts';
import { calculators } from '../content/medicine/calculators.ts';
import { interactionTables, idOf } from '../interactions/database.ts';
import { micromedexArticles } from './articles.ts';
import { infusionAgents, infusionDocuments, infusionProducts } from './infusions.ts';
import { allergies, micromedexWarnings, notDrugs } from './warnings.ts';
import { writtenFormula } from './written-formula.ts';

/** The book of the drug suite whose package holds these tables. */
export const holdsMicromedex = ({ id }: Pick<Book, 'id'>) => id === '6a412f42989f2f403a579c97';

const notice = 'Sample content to try the library with. Do not treat patients by it.';

/**
 * The keys of the three tiles with the route browse are the module names under which
 * micromedexArticles files its pages.
 */
const tiles: MicromedexTables['tiles'] = [
  { key: 'drugref', route: 'browse', title: 'Drug Reference', subtitle: 'Monographs from A to Z' },
  { key: 'interactions', route: 'interactions', title: 'Drug Interactions', subtitle: 'Drugs, allergies, food, alcohol, tests' },
  { key: 'iv', route: 'iv', title: 'IV Compatibility', subtitle: 'What may share a line' },
  { key: 'ped', route: 'browse', title: 'Pediatrics', subtitle: 'Doses for children' },
  { key: 'neofax', route: 'browse', title: 'NeoFax', subtitle: 'Before birth and in the first weeks' },
  { key: 'calculators', route: 'calculators', title: 'Calculators', subtitle: 'Formulas and scores' },
];

/**
 * filter(Boolean) drops a missing calculator note, so that no stray gap stands before the notice.
 */
const listed = (): MicromedexCalculator[] =>
  calculators.map((calculator) => ({
    title: calculator.name,
    category: calculator.specialty,
    description: [`${calculator.full}.`, calculator.note, notice].filter(Boolean).join(' '),
    formula: writtenFormula(calculator),
  }));

let tables: MicromedexTables | undefined;

/** The Micromedex databases, made from what the library says of its medicines. */
export function micromedexTables(): MicromedexTables {
  // If makeTables throws, nothing is stored and the next call tries again.
  return (tables ??= makeTables());
}

function makeTables(): MicromedexTables {
  const { names, compared, notice: reach } = interactionTables();
  // What notDrugs lists is taken out of the names offered as drugs; the compared data passes
  // through unchanged.
  const eaten = Object.keys(notDrugs).map(idOf);
  // Built once and used twice: the agents are derived from the same documents that are stored.
  const documents = infusionDocuments();
  return {
    notice,
    tiles,
    articles: micromedexArticles(),
    drugs: { names: names.filter(({ drugId }) => !eaten.includes(drugId)), compared, notice: reach },
    allergies: allergies(),
    warnings: micromedexWarnings(),
    agents: infusionAgents(documents),
    documents,
    products: infusionProducts(),
    calculators: listed(),
  };
}
