/*
 * Runs filterCalculatorGroups over one group of four titles and compares the titles left for each
 * query.
 */
import { filterCalculatorGroups } from './calculator-search';

const titles = ['CURB-65', 'CHA₂DS₂-VASc', 'PaO2/FiO2 ratio', 'Child-Pugh class'];
const groups = [{ specialty: 'Scores', items: titles.map((title) => ({ contentId: title, title })) }] as Parameters<
  typeof filterCalculatorGroups
>[0];

// "child pugh score" finds its last word in the specialty, Scores. " - " leaves no words at all,
// so everything stays.
it.each([
  ['curb65', ['CURB-65']],
  ['curb-65', ['CURB-65']],
  ['65 curb', ['CURB-65']],
  ['cha2ds2', ['CHA₂DS₂-VASc']],
  ['CHA₂DS₂VASc', ['CHA₂DS₂-VASc']],
  ['pao2/fio2', ['PaO2/FiO2 ratio']],
  ['child pugh score', ['Child-Pugh class']],
  ['curb 66', []],
  [' - ', titles],
])('finds by "%s" %j', (query, found) => {
  expect(filterCalculatorGroups(groups, query).flatMap(({ items }) => items.map(({ title }) => title))).toEqual(found);
});
