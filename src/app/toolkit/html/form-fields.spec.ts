/*
 * Checks that forms in a publisher's HTML turn into the text they show, and that no field or
 * picture can hide content through its name. The same samples go through the plain-text and the
 * page path, which must agree. The page path is read through innerText, as a reader would see it.
 */
import { prepareContentHtml } from './prepare';
import { htmlToPlainText } from './plain-text';
import { readHtml } from './read-html';
import { sanitiseHtml } from './sanitise';

it.each([
  ['choices', 'Give <select name="dose"><option>5<option selected>10<option>20</select> mg', 'Give [5, 10, 20] mg'],
  [
    'groups of choices',
    '<select><optgroup label="Adults"><option>10<option>20</optgroup><optgroup label="Children"><option>5</optgroup></select> mg',
    '[Adults: 10, 20; Children: 5] mg',
  ],
  ['a lone choice', 'Give <select><option>5</select>mg', 'Give 5 mg'],
  ['values', 'Give<input value="5">mg/<textarea>kg</textarea>daily', 'Give 5 mg/ kg daily'],
  [
    'what nobody sees',
    'Give 5<input type="hidden" value="0"><input hidden value="1"><select style="display:none"><option>2</select><datalist><option>3</datalist> mg',
    'Give 5 mg',
  ],
  ['answers', '<input type="radio" checked>5<input type="radio">10 mg', '☑ 5 ☐ 10 mg'],
  ['forms beside each other', '<b>5</b><form>10</form><form>20</form>', '5\n10\n20'],
])('a form shows %s as text, in the page as in plain text', (_, html, text) => {
  expect(htmlToPlainText(html)).toBe(text);
  // Only an element that is laid out gives innerText with its line breaks and without hidden
  // parts, hence the place in the body.
  const shown = document.body.appendChild(document.createElement('div'));
  shown.innerHTML = sanitiseHtml(html);
  expect(shown.innerText.trim()).toBe(text);
  shown.remove();
});

it('buttons beside each other are read apart', () => {
  // Only their edges part the buttons, so without an added blank this would read "5 mg10 mg".
  expect(readHtml('<button>5 mg</button><button>10 mg</button>').body.textContent).toBe('5 mg 10 mg');
});

/** Each hides the property of its name from whoever reads the form, or the page. */
const names =
  'attributes style nodeName childNodes firstChild replaceWith remove textContent innerHTML classList className id'.split(' ');

// Fields hide properties of their form, and named pictures those of the document, so the two kinds
// need different samples.
it.each([
  ...names.map((name) => [name, `<form><p style="color:red">Dose 5 mg</p><input type="hidden" name="${name}"></form>`]),
  ...['body', 'querySelectorAll', 'createElement'].map((name) => [name, `<img name="${name}"><p>Dose 5 mg</p>`]),
])('a field or picture named %s takes nothing away', (_, html) => {
  expect(htmlToPlainText(html)).toBe('Dose 5 mg');
  for (const clean of [prepareContentHtml(html), sanitiseHtml(html)])
    expect(readHtml(clean).body.innerText).toContain('Dose 5 mg');
});
