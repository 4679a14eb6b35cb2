/*
 * Supplies the styling of a calculator's frame as plain CSS text, in two parts that depend on each
 * other. The stylesheet takes its colours and roundings through var(), and themeOfPage() writes
 * the :root rule that gives those properties their values. Custom properties do not pass from a
 * page into a frame's document, so the two must stand together there. A property newly used in the
 * stylesheet has to be added to the list of roles as well. The stylesheet is put together once,
 * when the module loads, with the font inside it as a data URL, while the theme is read anew at
 * each call.
 */
import vazirmatn from '../../../theme/fonts/vazirmatn-latin.woff2' with { loader: 'dataurl' };

/** The app's colours that a calculator takes over. The frame has none of the app's styles. */
const roles = [
  'brand',
  'on-brand',
  'brand-soft',
  'brand-ink',
  'hero',
  'on-hero',
  'page',
  'surface',
  'surface-2',
  'line',
  'ink',
  'ink-2',
  'danger',
  'danger-soft',
  'warn',
  'warn-soft',
  'ok',
  'ok-soft',
  'info',
  'round',
  'round-big',
].map((role) => `--t-${role}`);

/** The theme as it is on the page now. */
export function themeOfPage(): string {
  // Computed values are those that hold at this moment, after classes and media queries have had
  // their say. References are already resolved in them: if a role is defined as var() of another
  // property, its final value comes out, and the frame need not know that other property. Only
  // what holds at the root element is found, so a role set further down, as on the body, would be
  // missed. The text made from it does not follow a later change of theme; for that the function
  // must be called again.
  const page = getComputedStyle(document.documentElement);
  // A role with the value 8px, say --t-round, becomes "--t-round: 8px;" and all of them stand in
  // one rule. A role that the page does not define reads as an empty string and is still written,
  // as a property with an empty value. That raises no error, but a declaration that needs a colour
  // from it falls away, and a fallback inside var() would not step in, since the property counts
  // as defined. Lengths are copied as written, so one in rem is measured by the root font size of
  // the document that receives the rule.
  return `:root { ${roles.map((role) => `${role}: ${page.getPropertyValue(role)};`).join(' ')} }`;
}

/** Calculators come as bare forms with the class names of their maker. */
export const calculatorStyles = `
@font-face { font-family: Vazirmatn; font-weight: 100 900; src: url('${vazirmatn}') format('woff2'); }
* { box-sizing: border-box; }
html { -webkit-text-size-adjust: 100%; }
body {
  margin: 0;
  padding: 12px;
  background: var(--t-surface-2);
  color: var(--t-ink);
  font: 400 15px/1.6 Vazirmatn, Tahoma, system-ui, sans-serif;
  -webkit-font-smoothing: antialiased;
  overflow-wrap: break-word;
}
#topicContentCalculator, #topicText, #mc3k, #calc_main, #topicContent { max-width: 100%; }
img { max-width: 100%; height: auto; }
a { color: var(--t-info); text-decoration: none; }
a:hover { text-decoration: underline; }
h1, h2, h3 { margin: 0 0 8px; font-size: 1.1em; }
p { margin: 0 0 10px; }

.medCalcTitleBox {
  margin: -12px -12px 14px;
  padding: 14px 18px;
  background: var(--t-brand-soft);
  color: var(--t-brand-ink);
  font-size: 18px;
  font-weight: 700;
  line-height: 1.4;
}
.medCalcFormBox, #calc_main > form {
  padding: 4px 16px;
  border: 1px solid var(--t-line);
  border-radius: var(--t-round-big);
  background: var(--t-surface);
}
.medCalcFormBox .medCalcFormBox { padding: 0; border: 0; background: none; }
.medCalcFormBox:has(> form) { padding: 0; border: 0; background: none; }
form > p { margin: 0; padding: 10px 0; }
form > p + p { border-top: 1px solid var(--t-line); }
form label { display: flex; flex-wrap: wrap; align-items: center; gap: 6px 10px; font-weight: 600; }
form label br { display: none; }
form label:has(input[type='checkbox'], input[type='radio']) { flex-wrap: nowrap; }
form label:has(input[type='number'], input[type='text'], select) { justify-content: space-between; }
.medCalcLabel { color: var(--t-brand-ink); font-weight: 600; }
[onclick]:not(input, button, select) { color: var(--t-info); cursor: pointer; }
[onclick]:not(input, button, select):hover { text-decoration: underline; }

input:not([type]), input[type='text'], input[type='number'], select {
  min-height: 44px;
  padding: 0 12px;
  border: 1px solid var(--t-ink-2);
  border-radius: var(--t-round);
  background: var(--t-surface);
  color: var(--t-ink);
  font: 600 16px/1 inherit;
  font-family: inherit;
}
input[type='number'] { width: 96px; }
select { max-width: 100%; border-color: var(--t-line); background: var(--t-surface-2); }
input:focus-visible, select:focus-visible, button:focus-visible { outline: 3px solid var(--t-brand); outline-offset: 1px; }
input[readonly] { border-color: transparent; background: var(--t-brand-soft); color: var(--t-brand-ink); font-weight: 700; }
input[type='radio'], input[type='checkbox'] { flex: none; width: 22px; height: 22px; min-height: 0; margin: 0; accent-color: var(--t-brand); }
form label > span:first-child { flex: 1 1 6em; }
.calc-field { display: flex; align-items: center; gap: 10px; }
.calc-unit { min-width: 4em; color: var(--t-ink-2); font-weight: 400; white-space: nowrap; }
button, input[type='button'], input[type='submit'], input[type='reset'] {
  min-height: 44px;
  padding: 0 20px;
  border: 0;
  border-radius: var(--t-round);
  background: var(--t-brand);
  color: var(--t-on-brand);
  font: 600 15px/1 inherit;
  font-family: inherit;
  cursor: pointer;
}
button:active, input[type='button']:active { transform: translateY(1px); }
input[type='reset'], button[type='reset'] { border: 1px solid var(--t-line); background: var(--t-surface); color: var(--t-brand-ink); }

.medCalcResultBox, .medCalcFormuliBox {
  margin: 14px 0;
  padding: 14px 18px;
  border-radius: var(--t-round-big);
  background: var(--t-hero);
  color: var(--t-on-hero);
}
.medCalcResultBox output { display: block; margin: 4px 0; font-size: 30px; font-weight: 700; line-height: 1.2; }
.medCalcResultBox p { margin: 0; font-weight: 600; }

.calc_notes, .calc_hints:not(.calc-alert) {
  margin: 14px 0 0;
  padding: 12px 16px;
  border-inline-start: 4px solid var(--t-brand);
  border-radius: 0 var(--t-round) var(--t-round) 0;
  background: var(--t-surface);
}
.cnvItm { margin: 10px 0; }
.cnvPnl { padding: 12px 16px; border-radius: var(--t-round); background: var(--t-surface-2); }
.tab { display: inline-block; padding: 8px 16px; border-radius: var(--t-round); background: var(--t-surface-2); }
.tab.selected, .tab.active { background: var(--t-brand); color: var(--t-on-brand); }
table { width: 100%; border-collapse: collapse; font-size: 14px; }
th, td { padding: 8px 10px; border: 1px solid var(--t-line); text-align: start; vertical-align: top; }
th { background: var(--t-brand-soft); color: var(--t-brand-ink); }

.ac:has(> #inputchk.calc-alert) { display: flex; justify-content: center; }
.calc-alert {
  display: flex;
  gap: 12px;
  max-width: 36rem;
  margin: 14px auto 0;
  padding: 12px 16px;
  border: 1px solid;
  border-radius: var(--t-round);
  animation: calc-alert-in 0.22s ease-out;
}
.calc-alert__icon {
  flex: none;
  display: grid;
  place-items: center;
  width: 2rem;
  height: 2rem;
  border-radius: 50%;
  font-weight: 700;
}
.calc-alert__title { display: block; font-weight: 700; }
.calc-alert__message { display: block; color: var(--t-ink); }
.calc-alert--warning { background: var(--t-warn-soft); color: var(--t-warn); }
.calc-alert--warning .calc-alert__icon { background: var(--t-warn); color: var(--t-warn-soft); }
.calc-alert--error { background: var(--t-danger-soft); color: var(--t-danger); }
.calc-alert--error .calc-alert__icon { background: var(--t-danger); color: var(--t-danger-soft); }
.calc-alert--info { background: var(--t-ok-soft); color: var(--t-ok); }
.calc-alert--info .calc-alert__icon { background: var(--t-ok); color: var(--t-ok-soft); }
.calc-alert--info .calc-alert__icon { font-family: Georgia, serif; font-style: italic; }
@keyframes calc-alert-in { from { opacity: 0; transform: translateY(-4px); } }
@media (prefers-reduced-motion: reduce) { .calc-alert { animation: none; } }

@media (min-width: 760px) {
  body { padding: 16px; }
  .medCalcTitleBox { margin: -16px -16px 16px; }
  #calc_main:has(> .medCalcResultBox) { display: grid; grid-template-columns: 1fr 1fr; align-items: start; gap: 0 20px; }
  #calc_main > .medCalcResultBox { grid-column: 2; grid-row: 1; margin-top: 0; }
  #calc_main > .ac { grid-column: 2; grid-row: 2; }
  #calc_main > form { grid-column: 1; grid-row: 1 / span 3; }
}
`;
