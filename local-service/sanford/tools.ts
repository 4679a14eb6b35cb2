/*
 * Builds two pages that calculate in the reader's browser: a dose by weight and a creatinine
 * clearance. The records of the medicines and the formula are read while a page is built and
 * written into its script as text, so a typed value needs no call to the service. Both scripts
 * take in the same helpers, which listen to the form and call a function named count that each
 * page has to define. There a missing or out-of-range number becomes NaN, and count answers it
 * with a request for the value instead of a result.
 */
import { typedNumbers } from '../../src/app/viewer/typed-number.ts';
import { calculators } from '../content/medicine/calculators.ts';
import type { NumberedDrug } from '../content/medicine/drugs.ts';
import { escapeHtml } from '../content/printing/typeset.ts';
import { weakOrgans } from '../content/writing/doses.ts';
import { linkTo, pathOf, printPage } from './print-page.ts';

interface ByWeight {
  drug: string;
  use: string;
  dose: string;
  /** Milligrams for each kilogram. */
  from: number;
  to: number;
  /** No dose is above it, however heavy the patient is. */
  most?: number;
  /** How it is given, such as "a day in two parts": without it the number could be taken for a single dose. */
  how: string;
  ofChildren: boolean;
  /** In obesity the weight that fits the height is counted. */
  byIdealWeight: boolean;
}

/** Doses that go by weight, as the record of a medicine writes them. */
export function dosesByWeight(drugs: readonly NumberedDrug[]): ByWeight[] {
  return drugs.flatMap(({ name, uses }) =>
    uses.flatMap(([use, dose]) => {
      // Only the first amount per kilogram in the text is taken. From "children 10 to 15 mg/kg a
      // day, at most 1 g" come children, 10, 15 and "a day", as the last group ends at a comma or
      // semicolon. A single number serves as both ends of the range. Without a match from is
      // undefined, and the use is left out.
      const [, children, from, to = from, how = ''] = /(children )?([\d.]+)(?: to ([\d.]+))? mg\/kg ([^,;]+)/.exec(dose) ?? [];
      if (!from) return [];
      // The lookahead keeps "at most 4 mg/kg" from being read as a limit in plain milligrams.
      const [, most, unit] = /at most ([\d.]+) (m?g)\b(?!\/)/.exec(dose) ?? [];
      // Grams become milligrams, so "at most 1 g" gives 1000. With no limit in the text this is
      // undefined, and the entry gets no most.
      const limit = most && Number(most) * (unit === 'g' ? 1000 : 1);
      return {
        drug: name,
        use: children ? `${use}, children` : use,
        dose,
        how,
        from: Number(from),
        to: Number(to),
        ...(limit && { most: limit }),
        ofChildren: !!children || /\bchild/i.test(use),
        byIdealWeight: /ideal weight/.test(dose),
      };
    }),
  );
}

/**
 * The browser checks a value against min and max, and read in the page's script relies on that
 * check to turn a value outside them into NaN.
 */
const field = (id: string, ask: string, unit: string, from: number, to: number) =>
  `<label>${ask} (${unit})<input id="${id}" type="number" inputmode="decimal" step="any" min="${from}" max="${to}" required></label>`;

/**
 * A value out of range gives no result: nobody shall dose by a slip of the finger. Numbers may be typed as in the app's own
 * fields; `__name` stands in what the service's compiler makes of that function.
 */
const readNumbers = `
function __name(named) { return named; }
document.addEventListener('beforeinput', (${typedNumbers.toString()})().takeTypedNumber);
function read(id) { var field = document.getElementById(id); return field.value && field.validity.valid ? Number(field.value) : NaN; }
function say(text) { document.getElementById('result').textContent = text; }
function write(number) { return number.toLocaleString('en-US', { maximumFractionDigits: number < 10 ? 2 : 0 }); }
document.querySelector('form').addEventListener('submit', function (event) { event.preventDefault(); });
document.querySelector('form').addEventListener('input', count);`;

/**
 * A < inside a string could form a closing script tag and end the script early; the escape yields
 * the same character when the script runs.
 */
const json = (value: unknown) => JSON.stringify(value).replace(/</g, '\\u003c');

/** Adults' doses would be dangerous guesses in children, and the other way round. */
const weights = { yes: [30, 250], no: [4, 120] } as const;

export function weightTool(drugs: readonly NumberedDrug[]): string {
  const choose = '<option value="">Choose</option>';
  // The values of the sex options are the base of the ideal weight. For a man of 170 cm and 100
  // kg, weight over height squared is 34.6, above 30, so 50 + 0.91 × 17.6 = 66 kg is counted,
  // unless the real weight is lower.
  const body = `<form><label>Adult?<select id="adult">${choose}<option value="yes">Yes</option><option value="no">No, a child of 3 months or more</option></select></label>
<label>Medicine<select id="dose" disabled></select></label>${field('weight', 'Weight', 'kg', 1, 250)}
<div id="build" hidden><label>Sex<select id="sex">${choose}<option value="50">Man</option><option value="45.5">Woman</option></select></label>${field('height', 'Height', 'cm', 140, 220)}</div></form>
<output id="result" aria-live="polite">Is the patient an adult?</output><p id="rule"></p>`;
  // The list is refilled only when the answer about age changes, since a refill at each keystroke
  // would lose the chosen medicine. Each option carries the place in the whole of doses, not in
  // the filtered list. The limits are set on the weight field before it is read, because its
  // validity depends on them. With 15 to 20 mg/kg and at most 2000 mg, 120 kg gives 1800 to 2400,
  // shown as 1,800 to 2,000 mg with the note on the highest dose.
  const script = `var doses = ${json(dosesByWeight(drugs))}, weights = ${json(weights)}, offered = '';${readNumbers}
function offer(adult) {
  var list = document.getElementById('dose');
  offered = adult;
  list.replaceChildren();
  doses.forEach(function (dose, place) {
    if (adult && dose.ofChildren === (adult === 'no')) list.add(new Option(dose.drug + ': ' + dose.use, place));
  });
  list.disabled = !adult;
}
function count() {
  var adult = document.getElementById('adult').value, range = weights[adult], field = document.getElementById('weight');
  if (adult !== offered) offer(adult);
  var dose = doses[document.getElementById('dose').value];
  document.getElementById('rule').textContent = dose ? dose.drug + ': ' + dose.dose + '.' : '';
  document.getElementById('build').hidden = !dose || !dose.byIdealWeight;
  if (!dose) return say('Is the patient an adult?');
  field.min = range[0];
  field.max = range[1];
  var weight = read('weight'), counted = weight, from = '';
  if (!(weight > 0)) return say('Enter a weight from ' + range[0] + ' to ' + range[1] + ' kg.');
  if (dose.byIdealWeight) {
    var height = read('height'), base = Number(document.getElementById('sex').value);
    if (!base || !(height > 0)) return say('Enter sex, and a height from 140 to 220 cm.');
    if (weight / Math.pow(height / 100, 2) >= 30) {
      counted = Math.min(weight, base + 0.91 * (height - 152.4));
      from = ', by the ideal weight of ' + write(counted) + ' kg';
    }
  }
  var least = Math.min(dose.from * counted, dose.most || Infinity), most = Math.min(dose.to * counted, dose.most || Infinity);
  say((least === most ? write(most) : write(least) + ' to ' + write(most)) + ' mg ' + dose.how + from + (dose.most && dose.to * counted > dose.most ? ', the highest dose' : ''));
}
// The browser may have kept an answer from before.
count();`;
  return printPage('Dose by weight', 'Milligrams from the patient’s weight, never above the highest dose.', body, script);
}

export function kidneyTool(drugs: readonly NumberedDrug[]): string {
  const clearance = calculators.find(({ full }) => full.includes('Cockcroft'));
  if (!clearance?.formula) throw new Error('The library has no creatinine clearance');
  const rows = drugs.map((drug) => {
    // Only the first entry is shown, without its leading element; an empty list would throw here.
    const [[, ...texts]] = weakOrgans(drug);
    const name = linkTo(pathOf('antiinfectives', drug.name), drug.name);
    return `<tr><td>${name}</td><td>${texts.map(escapeHtml).join('<br>')}</td></tr>`;
  });
  const fields = clearance.inputs.map((input) => {
    if ('unit' in input) return field(input.id, input.ask, input.unit, input.from, input.to);
    const answers = 'answers' in input ? input.answers : [];
    return `<label>${input.ask}<select id="${input.id}">${answers.map(([answer, value]) => `<option value="${value}">${answer}</option>`).join('')}</select></label>`;
  });
  // These ids become variable names in the script, and the formula is pasted in as an expression
  // over them, so its names must match and be valid JavaScript.
  const ids = clearance.inputs.map(({ id }) => id);
  const body = `<form>${fields.join('')}</form><output id="result" aria-live="polite">Enter all values.</output>
<h2>What the kidney changes</h2><div class="wide"><table><thead><tr><th>Medicine</th><th>Dose by creatinine clearance</th></tr></thead><tbody>${rows.join('')}</tbody></table></div>`;
  // NaN from an empty or out-of-range field carries through arithmetic into the result, where
  // isFinite stops it, as it does a division by zero.
  const script = `${readNumbers}
function count() {
  var ${ids.map((id) => `${id} = ${id === 'woman' ? `Number(document.getElementById('${id}').value)` : `read('${id}')`}`).join(', ')};
  var result = ${clearance.formula};
  say(isFinite(result) ? 'Creatinine clearance ' + write(result) + ' mL/min' : 'Enter all values within their range.');
}`;
  return printPage('Creatinine clearance', `${clearance.full}, and the doses that follow from it.`, body, script);
}
