/*
 * Checks three parts of the guide's navigation: which addresses count as the same, which section
 * Back leads to, and what a tap on a link asks for. The section stack is shared by the whole
 * module, so it is installed once, on a router whose events the tests send themselves, and emptied
 * before each test.
 */
import { NavigationEnd, type Router } from '@angular/router';
import { Subject } from 'rxjs';
import { canonicalSanfordUrl, sanfordSectionKey } from './guide-address';
import { followGuideLink, readGuideLink } from './guide-link';
import { clearSanfordSections, installSanfordSectionStack, popSanfordSection, recordSanfordSection } from './section-stack';

const content = (uuid: string) => `/pharmasuite/sanford/content?uuid=${uuid}`;

it('knows addresses that show the same', () => {
  // The hash goes and the fields are sorted by name, so bookId moves before uuid. In the next
  // address the field with the value null is dropped, which leaves the same text.
  const one = canonicalSanfordUrl('/pharmasuite/sanford/content?uuid=a&bookId=1#part');
  expect(one).toBe('/pharmasuite/sanford/content?bookId=1&uuid=a');
  expect(canonicalSanfordUrl('/pharmasuite/sanford/content?bookId=1&uuid=a&pageTitle=null')).toBe(one);
  // The plus is read as a space, and offline has no part in the key.
  expect(sanfordSectionKey('/pharmasuite/sanford/browse?parentUuid=x+y&offline=1')).toBe('browse:x y');
});

describe('the way back through the guide', () => {
  const events = new Subject<unknown>();
  beforeAll(() => installSanfordSectionStack({ url: '/home', events } as unknown as Router));
  beforeEach(clearSanfordSections);

  it('names each section once and forgets all at the guide’s home', () => {
    // Going to b again must take the stack back to a, b. Were c still before it, the pop below
    // would answer c.
    for (const uuid of ['a', 'b', 'c', 'b']) recordSanfordSection(content(uuid));
    // Without a parentUuid this address names no section, so it must not become a step.
    recordSanfordSection('/pharmasuite/sanford/browse?sectionTitle=Bookmarks');
    expect(popSanfordSection()).toBe(content('a'));
    events.next(new NavigationEnd(1, content('a'), content('a')));
    expect(popSanfordSection()).toBeNull();
    recordSanfordSection(content('a'));
    recordSanfordSection(content('b'));
    // Arriving at the home address empties the stack; otherwise Back would lead from b to a.
    events.next(new NavigationEnd(2, '/pharmasuite/sanford?bookId=1', '/pharmasuite/sanford?bookId=1'));
    expect(popSanfordSection()).toBeNull();
  });

  it('is forty sections long', () => {
    // This records 41 sections, one more than are kept. The newest of the 40 is the page being
    // shown, which leaves 39 steps back.
    for (let count = 0; count <= 40; count++) recordSanfordSection(content(`p${count}`));
    let steps = 0;
    while (popSanfordSection()) steps++;
    expect(steps).toBe(39);
  });
});

describe('links of the guide', () => {
  const link = (attributes: string) => {
    const host = document.createElement('div');
    host.innerHTML = `<a ${attributes}><b>Link</b></a><p id="part">Part</p>`;
    return host;
  };

  // The first row shows that the uuid attribute goes before the href. The last four ask for
  // nothing: two lead to hosts that count as the guide's or the app's own, two are not web
  // addresses.
  it.each([
    ['href="/x" data-sanford-uuid="ab-1"', { type: 'sanford-navigate', uuid: 'ab-1' }],
    ['href="../resolveuid/ab12-cd"', { type: 'sanford-navigate', uuid: 'ab12-cd' }],
    ['href="../syndromes/sepsis"', { type: 'sanford-navigate', urlPath: '../syndromes/sepsis' }],
    ['href="#part"', { type: 'anchor', id: 'part' }],
    ['href="https://who.example/a"', { type: 'sanford-external', url: 'https://who.example/a' }],
    ['href="https://www.antimicrobial-guide.example/a"', { type: 'nothing' }],
    ['href="http://localhost:4300/home"', { type: 'nothing' }],
    ['href="javascript:alert(1)"', { type: 'nothing' }],
    ['href="file:///etc/passwd"', { type: 'nothing' }],
  ])('%s', (attributes, expected) => {
    expect(readGuideLink(link(attributes).querySelector('a')!)).toEqual(expected);
  });

  it('never lead the app away', () => {
    const host = link('href="#part" target="_top"');
    document.body.append(host);
    const reveal = vi.fn();
    // Listening in the capture phase lets the host act before any listener on the link itself.
    host.addEventListener('click', (event) => followGuideLink(event, host, reveal), true);
    const click = new MouseEvent('click', { bubbles: true, cancelable: true });
    // The tap lands on the bold text, so the link has to be found among its ancestors.
    host.querySelector('b')!.dispatchEvent(click);
    expect([click.defaultPrevented, reveal.mock.calls[0][0].id]).toEqual([true, 'part']);
    host.remove();
  });
});
