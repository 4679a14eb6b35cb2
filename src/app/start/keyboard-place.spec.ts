/*
 * One KeyboardPlace listens on the real document through all tests, with a plain object as its
 * router and hand-made pages in an outlet. The helper open plays a whole navigation, after which
 * the tests look at the focused element. Because a search for the place repeats every 200 ms,
 * results that depend on late content are polled.
 */
import { KeyboardPlace } from './keyboard-place';

describe('the keyboard’s place', () => {
  const navigation = { trigger: 'imperative', extras: {} as { info?: unknown } };
  const router = { url: '/list', currentNavigation: () => navigation };
  const outlet = document.body.appendChild(document.createElement('ion-router-outlet'));
  const place = new KeyboardPlace(router as never);
  const focused = () => document.activeElement?.textContent;

  const enter = (page: Element) => {
    outlet.append(page);
    // The event does not bubble, but the listener on the document still gets it, as it listens in
    // the capture phase.
    page.dispatchEvent(new CustomEvent('ionViewWillEnter'));
  };
  const pageWith = (html: string) => {
    const page = document.createElement('div');
    page.className = 'ion-page';
    page.innerHTML = html;
    return page;
  };
  /** As the app goes from page to page. */
  const open = (url: string, page: Element, isBack = false) => {
    navigation.extras = isBack ? { info: 'back' } : {};
    // This comes before the new url is set, since the place is stored under the address that the
    // router still shows. The blur after it leaves the focus free, so that arrive may place it.
    place.leave();
    (document.activeElement as HTMLElement).blur();
    const left = outlet.firstElementChild;
    router.url = url;
    // The same element means that only the address changed: no enter event is sent, and the
    // control used last stays remembered.
    if (left !== page) {
      enter(page);
      left?.remove();
    }
    place.arrive();
  };
  const rows = '<button>A</button><button>Open</button><button>Open</button>';
  let list: HTMLElement;

  beforeEach(() => {
    list = pageWith(`<h1>List</h1><div>${rows}</div>`);
    open('/list', list);
    // This is the second of two buttons that both say "Open", so its place is stored with nth 1
    // and its text alone would not find it.
    list.querySelectorAll('button')[2].focus();
  });
  afterAll(() => outlet.remove());

  it('begins at the heading of a page that opens, also of one whose text comes late', async () => {
    const book = pageWith('<p>…</p>');
    open('/book', book);
    book.innerHTML = '<a href="#">Home</a><h1>Book</h1>';
    await expect.poll(focused).toBe('Book');
  });

  it('is the row that was left, and nothing scrolls', () => {
    list.style.cssText = 'height: 40px; overflow: auto';
    // The padding pushes the rows far below the 40px box, so a focus that scrolled would change
    // scrollTop.
    list.querySelector('div')!.style.paddingTop = '400px';
    list.scrollTop = 0;
    const row = document.activeElement;
    open('/book', pageWith('<h1>Book</h1>'));
    expect(focused()).toBe('Book');
    open('/list', list, true);
    expect(document.activeElement).toBe(row);
    expect(list.scrollTop).toBe(0);
  });

  it('is the same row of a list that comes anew', async () => {
    open('/book', pageWith('<h1>Book</h1>'));
    const anew = pageWith('<h1>List</h1>');
    open('/list', anew, true);
    expect(focused()).toBe('List');
    anew.insertAdjacentHTML('beforeend', rows);
    // The old button is gone, so the search goes by text: the buttons saying "Open" have indexes 1
    // and 2, and nth 1 picks index 2.
    await expect.poll(() => [...anew.querySelectorAll('button')].indexOf(document.activeElement as never)).toBe(2);
  });

  it('is the heading where the row has gone, and goes nowhere once somebody moves on', async () => {
    open('/book', pageWith('<h1>Book</h1>'));
    const anew = pageWith('<h1>List</h1>');
    open('/list', anew, true);
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab' }));
    anew.insertAdjacentHTML('beforeend', rows);
    // Two looks, 200 ms apart, would fit into this wait. The key press has ended the search, so
    // the rows that came late are not focused.
    await new Promise((done) => setTimeout(done, 450));
    expect(focused()).toBe('List');
  });

  it('is left to a page that takes it', () => {
    const search = pageWith('<h1>Search</h1><input>');
    search.addEventListener('ionViewWillEnter', () => search.querySelector('input')!.focus());
    open('/search', search);
    expect(document.activeElement?.localName).toBe('input');
  });

  it('stays where it is when a page only writes its address', () => {
    const row = document.activeElement;
    open('/list?offline=1', list);
    expect(document.activeElement).toBe(row);
  });

  it('stays with a button that is locked while it works', async () => {
    const button = document.activeElement as HTMLButtonElement;
    // A click made by script has detail 0, like one made with a key, and so starts the search that
    // later returns the focus. That search does not fall back to the heading while the button is
    // locked.
    button.click();
    button.disabled = true;
    await expect.poll(() => document.activeElement).toBe(document.body);
    button.disabled = false;
    await expect.poll(() => document.activeElement).toBe(button);
  });

  it.each([
    ['a dialog that was opened without it', () => document.dispatchEvent(new CustomEvent('ionModalDidDismiss'))],
    ['what stood beside the app', () => document.body.appendChild(document.createElement('div')).remove()],
  ])('comes back from %s', async (_, close) => {
    const row = document.activeElement as HTMLElement;
    row.blur();
    close();
    await expect.poll(() => document.activeElement).toBe(row);
  });
});
