/*
 * Uses both functions as click handlers on small pages and reads which element has the focus
 * afterwards. A `detail` of 0 stands for a key, 1 for a finger.
 */
import { leaveEntry, leaveOffers } from './leave-entry';

it('leads the keyboard from each removed entry to the next, and at last to the field', () => {
  // The field outside the section must not be chosen: the search goes up from the entry and stops
  // at the section, which holds the nearer one.
  document.body.innerHTML = `
    <input type="search" id="other">
    <section>
      <div><input type="search" id="field"></div>
      <ul><li>A <button id="a"></button></li><li>B <i><button>View</button></i><button id="b"></button></li></ul>
    </section>`;
  const button = (id: string) => document.getElementById(id)!;
  const press = (id: string, detail = 0) => {
    button(id).onclick = (event) => {
      // Has to come before the removal, since an entry taken out of the list has no neighbours and
      // no field around it.
      leaveEntry(event);
      button(id).closest('li')!.remove();
    };
    button(id).dispatchEvent(new MouseEvent('click', { detail }));
    return document.activeElement?.id;
  };
  button('a').focus();
  // From A the focus goes to the last button of B, so to `b` and not to `View`. By then B is
  // alone, and the field is next.
  expect([press('a'), press('b')]).toEqual(['b', 'field']);

  document.body.innerHTML = '<input type="search"><ul><li><button id="c"></button></li></ul>';
  expect(press('c', 1)).toBe('');
});

it('leads the keyboard from a picked offer back to the field, and calls no keyboard for a finger', () => {
  const pick = (detail: number) => {
    document.body.innerHTML = '<section><input type="search" id="field"><p><button>Warfarin</button></p></section>';
    const offer = document.querySelector('button')!;
    offer.onclick = leaveOffers;
    offer.dispatchEvent(new MouseEvent('click', { detail }));
    return document.activeElement?.id;
  };
  expect([pick(0), pick(1)]).toEqual(['field', '']);
});
