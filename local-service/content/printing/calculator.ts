/*
 * Prints a calculator as a form with an inline script that computes the result in the browser.
 * Each input becomes a named field, and the script passes the fields' values to the formula by
 * position, so fields and parameters must keep the order of `inputs`. The result, and the reading
 * that belongs to it, appear only while every field is filled and valid.
 */
import { formulaOf, type Calculator, type Input } from '../medicine/calculators.ts';
import type { Page } from './page.ts';
import { escapeHtml, headOf, rowsOf } from './typeset.ts';

const field = (input: Input): string => {
  // Used twice for a number: as the visible label and in data-ask, from which the script quotes it
  // when a value is out of range.
  const ask = escapeHtml(input.ask);
  // The points are only shown here, and only when they differ from 1. The script counts a ticked
  // box as 1 whatever its points.
  if ('points' in input)
    return `<p><label><input type="checkbox" name="${input.id}"> ${ask}${input.points === 1 ? '' : ` (${input.points})`}</label></p>`;
  // A browser preselects the first answer, so a list counts as filled from the start.
  if ('answers' in input) {
    const options = input.answers.map(([answer, value]) => `<option value="${value}">${escapeHtml(answer)}</option>`);
    return `<p><label><span>${ask}</span> <select name="${input.id}">${options.join('')}</select></label></p>`;
  }
  // Without step="any" a decimal such as 1.5 could fail checkValidity, and no result would appear.
  return `<p><label><span>${ask}</span> <span class="calc-field"><input type="number" inputmode="decimal" step="any" name="${input.id}" min="${input.from}" max="${input.to}" data-ask="${ask}"> <span class="calc-unit">${input.unit}</span></span></label></p>`;
};

/** Runs inside the page of a calculator; `formula` and `reads` are written before it. */
const script = `
document.addEventListener('DOMContentLoaded', () => {
const form = document.querySelector('#calc_main form');
const show = (id, text) => { document.getElementById(id).textContent = text; };
const valueOf = (field) => field.type === 'checkbox' ? Number(field.checked) : field.value === '' ? NaN : Number(field.value);
function refresh() {
  const fields = [...form.elements].filter((field) => field.name);
  const values = fields.map(valueOf);
  const isWhole = values.every(Number.isFinite) && fields.every((field) => field.checkValidity());
  const result = isWhole ? Number(formula(...values).toFixed(digits)) : NaN;
  const reading = isWhole ? reads.filter(([from]) => result >= from).at(-1) : null;
  show('result', isWhole ? result + ' ' + unit : '\\u2013');
  show('reading', reading ? reading[1] : '');
  document.getElementById('inputchk').innerHTML = isWhole ? '' : '<b>Important:</b> Fill in every field.';
}
form.addEventListener('input', refresh);
form.addEventListener('change', ({ target }) => {
  if (target.validity.rangeUnderflow) alert('The minimum value for "' + target.dataset.ask + '" is ' + target.min + '.');
  if (target.validity.rangeOverflow) alert('The maximum value for "' + target.dataset.ask + '" is ' + target.max + '.');
});
form.addEventListener('submit', (event) => event.preventDefault());
refresh();
});`;

/** A page that computes while one types. */
export function printCalculator(calculator: Calculator): Page {
  const { full, inputs, unit, digits = 0, reads, note, beginsWithScript } = calculator;
  // `reads` has to ascend, because the script takes the last entry whose start the rounded result
  // reaches. Starts of 0, 2 and 3 print as "Below 2", "2 and above" and "3 and above", and a
  // result of 2 gets the second reading.
  const rows = reads.map(([from, meaning], place) => [
    place ? `${from} and above` : reads.length > 1 ? `Below ${reads[1][0]}` : 'Any',
    escapeHtml(meaning),
  ]);
  // These keys become the names of constants that the script uses, so renaming one here breaks it
  // there.
  const data = { digits, unit, reads };
  // A "<" is written as an escape so that no text can close the script element early.
  const constants = Object.entries(data).map(
    ([name, value]) => `const ${name} = ${JSON.stringify(value).replaceAll('<', '\\u003c')};`,
  );
  // The ids serve as parameter names and must therefore be valid JavaScript identifiers. The
  // script waits for DOMContentLoaded, which is why it may also stand before the form.
  const computes = `<script>
${constants.join('\n')}
const formula = (${inputs.map(({ id }) => id).join(', ')}) => ${formulaOf(calculator)};${script}
</script>`;
  return {
    html: `${beginsWithScript ? computes : ''}<div id="topicContentCalculator"><div id="mc3k" class="mc3k">
<div class="medCalcTitleBox">${escapeHtml(full)}</div>
<div id="calc_main" class="medCalcFormBox"><form>
${inputs.map(field).join('\n')}
</form>
<div class="ac"><div id="inputchk"></div></div>
<div class="medCalcResultBox"><b>${escapeHtml(calculator.name)}</b><output id="result"></output><p id="reading"></p></div></div>
<div class="calc_notes">${note ? `<p>${escapeHtml(note)}</p>` : ''}<table>${headOf(['Result', 'What it means'])}<tbody>${rowsOf(rows)}</tbody></table></div>
</div>${beginsWithScript ? '' : computes}</div>`,
    outline: '',
    images: [],
  };
}
