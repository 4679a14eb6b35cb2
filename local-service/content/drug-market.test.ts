/*
 * Checks the invented market against the app's dose filter. What should be found comes from the
 * plain strengths in `stockOf`; what is found comes from the names in `marketOf`, which makers may
 * spell differently. The second test makes sure that those spellings really occur.
 */
import assert from 'node:assert/strict';
import { it } from 'node:test';
import { anyDose, extractDoseOptions, filterBrands } from '../../src/app/article/drug-sheet/brand-filters.ts';
import { marketOf, stockOf } from './drug-market.ts';
import { drugs } from './medicine/drugs.ts';

/** "125 mg/5 mL" is found under "125 mg"; what is measured otherwise under no dose. */
function chipOf(strength: string): string | null {
  // "1000 mg" becomes "1,000 mg", and "500/125 mg" keeps both amounts.
  const amounts = /^([\d./]+) mg/.exec(strength)?.[1].split('/');
  return amounts ? `${amounts.map((amount) => Number(amount).toLocaleString('en-US')).join('/')} mg` : null;
}

it('every dose of every drug keeps exactly the products of that strength, however their makers write it', () => {
  let chips = 0;
  for (const drug of drugs) {
    const market = marketOf(drug);
    // `marketOf` maps the same makers and items in the same order, so both positions point at the
    // matching product.
    const stock = stockOf(drug).flatMap(({ items }, maker) =>
      items.map(({ strength }, place) => ({ chip: chipOf(strength), name: market[maker].products[place].name })),
    );
    const options = extractDoseOptions(market);
    assert.deepEqual(new Set(options), new Set(stock.flatMap(({ chip }) => chip ?? [])), drug.name);
    for (const option of options) {
      const kept = filterBrands(market, '', option).flatMap(({ products }) => products.map(({ name }) => name));
      const right = stock.filter(({ chip }) => chip === option).map(({ name }) => name);
      assert.deepEqual(kept, right, `${drug.name} ${option}`);
      chips++;
    }
    assert.equal(filterBrands(market, '', anyDose).flatMap(({ products }) => products).length, stock.length);
  }
  // Guards against passing on loops that hardly ran, for example over an empty list of drugs.
  assert.ok(chips > 100);
});

it('the market writes strengths in every way that real boxes do', () => {
  const names = drugs.flatMap((drug) => marketOf(drug).flatMap(({ products }) => products.map(({ name }) => name))).join('\n');
  for (const way of [/ 10mg$/m, / 10 MG$/m, / 2,5 mg$/m, / 1,000 mg$/m, / 500\/125 mg$/m, / 100 mg\/5 mL$/m])
    assert.match(names, way);
});
