/*
 * Checks how a payload becomes the article that the page shows, and how a reply without a usable
 * article is told apart. The cases go through prepareArticle with small pieces of markup and read
 * the resulting HTML, mostly parsed again as a document. The last table is about loadFailureOf,
 * whose three kinds of answer decide what OpenArticle does next.
 */
import { sessionConflictMessage } from '../../core/transport/api-error-message';
import type { ContentPayload } from '../../library/records/content-records';
import { loadFailureOf } from '../../article/load-failure';
import { sampleChapters } from '../../../testing/sample-chapters';
import { prepareContentHtml } from '../../toolkit/html/prepare';
import { prepareArticle } from './prepare-article';

/**
 * Content id "7" is fixed. The default type has no special markup of its own in these cases, so
 * that what a test finds comes from the payload.
 */
const prepare = (payload: ContentPayload, type = 'clinicalkey', title = 'Kidneys') => prepareArticle(payload, '7', type, title);
const picture = '<img id="p1" src="data:image/png;base64,AA==" width="9">';

it.each([
  ['uptodate2', 'data:image/png;base64,AA=='],
  ['clinicalkey', null],
  ['journal', null],
])('pictures of %s come with the source %s', (type, source) => {
  // Only the type differs between the rows. A null source means that the attribute is gone, not
  // that it is empty.
  const { html } = prepare({ contentHtml: picture }, type);
  expect(new DOMParser().parseFromString(html, 'text/html').querySelector('#p1')!.getAttribute('src')).toBe(source);
});

/** The AI is sent what the page shows, and stored translations are found by that text. */
it.each(Object.entries(sampleChapters))('a chapter of %s is the same when it is prepared once more', (kind, contentHtml) => {
  // The sample named "reference" stands for type uptodate2; the other names become types in lower
  // case.
  const { html } = prepare({ contentHtml }, kind === 'reference' ? 'uptodate2' : kind.toLowerCase());
  expect(prepareContentHtml(html)).toBe(html);
});

it('knows Springer’s markup in a book of another kind, and puts its sections and figures beside it', () => {
  const contentHtml = `<div class="c-article-section__content"><figure><b id="Fig1">Fig. 1</b>${picture}</figure></div>`;
  const outlineHtml = `<div data-outline-tab="figures"><div class="c-reading-companion__figure-item">
    <b class="c-reading-companion__figure-title">Fig. 1</b><p class="c-reading-companion__figure-links"><a href="#Fig1">View</a></p></div></div>`;
  // The type passed in is the default clinicalkey, so springer can only come from the classes in
  // the markup.
  const { bookType, companionHtml } = prepare({ contentHtml, outlineHtml });
  expect(bookType).toBe('springer');
  // The outline's link leads to #Fig1, which lies in the figure with picture p1; that is how the
  // entry gets its image id.
  expect(companionHtml).toContain('data-image-id="p1"');
  // Either half alone gives no companion: first the markup without an outline, then the outline
  // without the markup.
  expect(prepare({ contentHtml }).companionHtml).toBe('');
  expect(prepare({ contentHtml: '<p>x</p>', outlineHtml }).companionHtml).toBe('');
});

describe('an Oxford chapter', () => {
  const section = (inner: string) => `<p>Before</p><article class="oxford-section">${inner}</article>`;
  it.each([
    ['gets its title where it has none', section('<p>x</p>'), ' Acute \n kidneys ', ['Acute kidneys']],
    ['gets it before a blank one', section('<h1> </h1><p>x</p>'), 'Kidneys', ['Kidneys', '']],
    ['keeps its own', section('<h1>Its own</h1>'), 'Kidneys', ['Its own']],
    ['stays without a title when none is known', section('<p>x</p>'), '  ', []],
    ['gets it at its beginning when it is not divided', '<p>x</p>', 'Kidneys', ['Kidneys']],
  ])('%s', (_, contentHtml, title, headings) => {
    const { body } = new DOMParser().parseFromString(prepare({ contentHtml }, 'oxford', title).html, 'text/html');
    // Trimmed, so the blank heading of the second row is kept as an empty string after the added
    // title.
    expect([...body.querySelectorAll('h1')].map((heading) => heading.textContent.trim())).toEqual(headings);
    const added = body.querySelector('.oxford-chapter-title');
    // An added title must come first among its siblings. Where none was added, the missing element
    // gives null as well and the check passes.
    expect(added?.previousElementSibling ?? null).toBeNull();
  });

  it('has the places to which its outline leads', () => {
    const outlineHtml = '<a href="#med-1-div-2">Causes</a>';
    expect(prepare({ contentHtml: section('<h2>Causes</h2>'), outlineHtml }, 'oxford').html).toContain('id="med-1-div-2"');
  });
});

// Undefined lets the article be prepared, a text is shown as the error, and null leads to sign-in.
// The mismatch rows show that this message wins over a plain "login" and even over content that
// came along.
it.each<[string, ContentPayload, string | null | undefined]>([
  ['an article', { contentHtml: '<p>x</p>' }, undefined],
  ['an answer without one', { success: true }, 'No content available.'],
  ['a refusal', { error: 'Not in your subscription' }, 'Not in your subscription'],
  ['a session that ended', { error: 'login' }, null],
  ['a session of somebody else', { error: 'login', message: 'Token user mismatch' }, sessionConflictMessage],
  ['the same in other words', { error: 'Token user mismatch', contentHtml: '<p>x</p>' }, sessionConflictMessage],
])('%s is told apart', (_, payload, failure) => expect(loadFailureOf(payload)).toBe(failure));
