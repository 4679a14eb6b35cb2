/*
 * Checks what a tap on an outline link leads to, for a reference and for a book. Each row's HTML
 * first goes through the same preparation as on the page, and `readOutlineTap` then reads the link
 * from the document. The first table covers signed-in readers and the kinds of link, and the
 * second a guest, who is sent to sign in first.
 */
import type { MedicalBook } from '../../library/records/medical-book';
import { prepareOutlineHtml } from '../../toolkit/html/prepare';
import { readOutlineTap, type OutlineTap, type ShownOutline } from './outline-tap';

const reference: MedicalBook = { id: 'ref', title: 'UpToDate', type: 'uptodate2', version: 202606 };
const springer: MedicalBook = { id: 'b1', title: 'Heart', type: 'springer' };

/**
 * Changes to the nested query go in the third argument, which is merged into it. A `query` given
 * in `more` would replace it whole and lose the ids.
 */
function outlineOf(book: MedicalBook, more: Partial<ShownOutline> = {}, query: object = {}): ShownOutline {
  return {
    query: { bookId: book.id, contentId: '7', fromToc: true, tocPath: '1,2', archiveFolderName: '', returnTo: null, ...query },
    title: 'Sepsis',
    language: 'en',
    book,
    bookType: book.type,
    offlineMode: 'online',
    isSignedIn: true,
    address: '/content-outline?contentId=7',
    ...more,
  } as ShownOutline;
}

function tap(html: string, outline: ShownOutline): OutlineTap | null {
  // Preparation may change the links, so a row that skipped it would test markup that the page
  // does not show.
  document.body.innerHTML = prepareOutlineHtml(html, outline.query.contentId);
  // Only the first link is read, so each row's HTML holds exactly one.
  return readOutlineTap(document.querySelector('a')!, outline);
}

const section = '<a href="#H3">Treatment</a>';
/**
 * The id stands as a number inside the inline handler, and the tap is expected to give it as the
 * text `'55'`.
 */
const figure = '<a class="graphic" onclick="viewGraphic({contentIds: [55]})">Course</a>';
/**
 * For a topic the tapped section becomes the title, and the article's own name moves to
 * `outlineTitle`. In the rows for a book, `title` stays the article's name and the section's name
 * goes to `outlineLabel`.
 */
const inTopic = { bookId: 'ref', contentId: '7', title: 'Treatment', section: 'H3', fromOutline: true, outlineTitle: 'Sepsis' };

// An expected object lists only the fields that matter to its row, and null means that the tap
// leads nowhere. The two Persian rows differ in edition alone: the current one opens its
// translation, the older one the ordinary page.
it.each<[string, string, ShownOutline, object | null]>([
  ['a section', section, outlineOf(reference), { kind: 'page', page: { path: '/content-viewer', query: inTopic } }],
  ['a figure', figure, outlineOf(reference), { kind: 'graphics', title: 'Course', ids: ['55'] }],
  [
    'another topic',
    '<a data-id="8" href="#">Shock</a>',
    outlineOf(reference),
    { page: { path: '/content-viewer', query: { contentId: '8', title: 'Shock', outlineContentId: '7' } } },
  ],
  ['an address', '<a href="https://example.org/a">Site</a>', outlineOf(reference), { kind: 'outside' }],
  ['a script address', '<a href="javascript:alert(1)">Site</a>', outlineOf(reference), null],
  [
    'a section, read in Persian',
    section,
    outlineOf(reference, { language: 'fa' }),
    { kind: 'translation', article: { contentId: '7', title: 'Sepsis', section: 'H3', fromOutline: true } },
  ],
  [
    'a section of an older edition, read in Persian',
    section,
    outlineOf(reference, { language: 'fa' }, { archiveFolderName: 'old' }),
    { kind: 'page', page: { path: '/content-viewer', query: { archiveFolderName: 'old', offline: false } } },
  ],
  [
    'a section, from the calculators',
    section,
    outlineOf(reference, {}, { returnTo: 'calculators' }),
    { page: { query: { returnTo: 'calculators' }, state: { returnTo: 'calculators' } } },
  ],
  [
    'a section of a book',
    section,
    outlineOf(springer, { offlineMode: 'offline' }),
    {
      page: {
        path: '/book-content',
        query: { contentId: '7', title: 'Sepsis', section: 'H3', fragment: 'H3', outlineLabel: 'Treatment', offline: true },
      },
    },
  ],
  [
    'a place of a book by its name',
    '<a data-id="Sec4" href="#">Follow-up</a>',
    outlineOf(springer),
    { page: { path: '/book-content', query: { contentId: '7', section: 'Sec4', fragment: 'Sec4' } } },
  ],
])('a tap on %s', (_, html, outline, expected) => {
  const found = tap(html, outline);
  // `toMatchObject` takes no null, so a tap that must lead nowhere is checked separately.
  if (expected) expect(found).toMatchObject(expected);
  else expect(found).toBeNull();
});

// A section returns the guest to the page it leads to. A figure opens in a window and has no page
// of its own, so the way back is the outline's own address.
it.each<[string, string, ShownOutline, string]>([
  ['a figure', figure, outlineOf(reference), '/content-outline?contentId=7'],
  ['a section of a topic', section, outlineOf(reference), '/content-viewer?bookId=ref&contentId=7&title=Treatment&section=H3'],
  ['a section of a book', section, outlineOf(springer), '/book-content?bookId=b1&contentId=7&title=Sepsis'],
])('a guest signs in for %s and comes to it', (_, html, outline, returnUrl) => {
  const asked = tap(html, { ...outline, isSignedIn: false });
  // Only the beginning of the return address is given, since further parameters may follow it.
  expect(asked).toMatchObject({ page: { path: '/login', query: { returnUrl: expect.stringContaining(returnUrl) } } });
});
