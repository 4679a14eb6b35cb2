/*
 * Pins down how the drug reference helpers treat awkward input: book records, route addresses,
 * trails, asset addresses, page HTML, search text and links in articles. Many cases are tables of
 * input and expected output and stand on their own. The last test is different: it works on one
 * live article and its steps build on each other, since a chip can be inserted only once the
 * article is in the document, and later expectations count on that chip being there.
 */
import type { MedicalBook } from '../records/medical-book';
import { applySanfordPackageDefaults, isInteractionsBook, isMicromedexBook, micromedexBookId } from './drug-books';
import { extractDrugLinkRefs, findUnchippedDrugLinks } from './drug-links';
import {
  buildMicromedexBrowseRoute,
  buildMicromedexInteractionDetailRoute,
  buildMicromedexIvResultDetailRoute,
  buildMicromedexIvRoute,
  buildSanfordRoute,
} from './drug-routes';
import { insertLocalBrandChip } from './local-brand-chip';
import type { QuenzariSourceMatch } from './quenzari-records';
import { detectRouteForm, getRouteFormLabel } from './route-form';
import { resolveSanfordAssetUrl, rewriteSanfordAssetUrls, toSanfordImageSrc } from './sanford-assets';
import { applySanfordToolIdentifier } from './sanford-tools';
import { decodeSanfordTrail, encodeSanfordTrail, type SanfordTrailEntry } from './sanford-trail';
import { splitAtFirstMatch } from './split-at-match';

describe('books of the drug suite', () => {
  // Each row gives a book's fields and the kind it counts as; null means that neither predicate
  // accepts it. Both predicates are checked together, so a book that satisfied both would fail.
  // Case and outer spaces of the folder name don't matter, but its digits do: six pass, five
  // don't.
  it.each<[Partial<MedicalBook>, 'micromedex' | 'interactions' | null]>([
    [{ folderName: ' MICROMEDEX_202606 ' }, 'micromedex'],
    [{ folderName: 'micromedex_20260' }, null],
    [{ id: micromedexBookId }, 'micromedex'],
    [{ type: 'Pharma Suite', folderName: 'x', title: 'Micromedex Drugs' }, 'micromedex'],
    [{ type: 'Pharma Suite', title: 'Micromedexes' }, 'interactions'],
    [{ type: 'springer', title: 'Micromedex Drugs' }, null],
    [{ type: 'pharmasuite', folderName: 'Sanford_Guide_Antimicrobial' }, null],
  ])('%j is %s', (fields, kind) => {
    const book = fields as MedicalBook;
    expect([isMicromedexBook(book), isInteractionsBook(book)]).toEqual([kind === 'micromedex', kind === 'interactions']);
  });

  // The empty address and the old.example one give way to the path under /books/sanford/, while
  // the new.example one is kept and only trimmed. The folder name is replaced in each case.
  it.each([
    ['', /\/books\/sanford\/Sanford_Guide_Antimicrobial\/Sanford_Guide_Antimicrobial\.zip$/],
    ['https://old.example/antimicrobial_202606.zip', /\/books\/sanford\//],
    [' https://new.example/guide.zip ', /^https:\/\/new.example\/guide.zip$/],
  ])('loads the antimicrobial guide from a living address: "%s"', (url, expected) => {
    const book = applySanfordPackageDefaults({ id: '1', folderName: 'Other', url });
    expect([book.folderName, book.url]).toEqual(['Sanford_Guide_Antimicrobial', expect.stringMatching(expected)]);
  });
});

// Empty values leave no parameter behind, and a route without values gets no question mark. Titles
// are trimmed and form-encoded, so ' A & B ' becomes A+%26+B.
it('writes addresses that the pages read', () => {
  const book = { bookId: 'b', bookTitle: ' A & B ', folderName: '' };
  const routes = [
    buildSanfordRoute(book),
    buildMicromedexIvRoute({}),
    buildMicromedexBrowseRoute({ module: 'tox' }),
    buildMicromedexInteractionDetailRoute({ bookId: 'b', warningId: 5, label: '', interactionType: 'drug' }),
    buildMicromedexIvResultDetailRoute({ documentIds: [1, 2] }),
  ];
  expect(routes).toEqual([
    '/pharmasuite/sanford?bookId=b&bookTitle=A+%26+B',
    '/pharmasuite/micromedex/iv',
    '/pharmasuite/micromedex/browse?module=tox',
    '/pharmasuite/micromedex/interactions/detail?bookId=b&warningId=5&interactionType=drug',
    '/pharmasuite/micromedex/iv/results/detail?documentIds=1%2C2',
  ]);
});

describe('the antimicrobial guide', () => {
  it('keeps the way to a page in its address', () => {
    const trail: SanfordTrailEntry[] = [{ uuid: 'a/1', title: 'عفونت‌ها & more', openAs: 'browse' }];
    expect(decodeSanfordTrail(encodeSanfordTrail(trail))).toEqual(trail);
    // A loose trail is read entry by entry: texts are trimmed, an unknown openAs is dropped while
    // its entry stays, and the entry without a title and the null disappear. Three entries leave
    // one.
    const loose = JSON.stringify([{ uuid: ' u ', title: ' T ', openAs: 'tab' }, { uuid: 'x' }, null]);
    expect(decodeSanfordTrail(loose)).toEqual([{ uuid: 'u', title: 'T' }]);
    // What is no list gives an empty trail instead of an error, even a cut-off percent sequence,
    // on which decodeURIComponent throws.
    for (const broken of ['%E0%A4%A', '{"uuid":"1","title":"T"}', 'plain', ' ']) expect(decodeSanfordTrail(broken)).toEqual([]);
  });

  // Path and base are joined by one slash, whether or not the base ends in one. The escape %20
  // survives, a lone % becomes %25 and a backslash becomes a slash. Without a path or a base the
  // address comes back as it was.
  it.each([
    ['sanford-asset://app/img%20a\\b.png?w=1&h=2', 'https://x.example/g', 'https://x.example/g/img%20a/b.png?w=1&h=2'],
    ['sanford-asset://app/100%/a.png', 'https://x.example/g/', 'https://x.example/g/100%25/a.png'],
    ['sanford-asset://app/', 'https://x.example', 'sanford-asset://app/'],
    [' https://y.example/a b ', 'https://x.example', 'https://y.example/a b'],
    ['sanford-asset://app/a.png', ' ', 'sanford-asset://app/a.png'],
  ])('finds the file of %s', (url, base, expected) => {
    expect(resolveSanfordAssetUrl(url, base)).toBe(expected);
  });

  it('finds the files of a whole page', () => {
    const html = `<img src="SANFORD-asset://app/a%20b.png"><img src='sanford-asset://app/c.png'> sanford-asset://app/`;
    expect(rewriteSanfordAssetUrls(html, 'https://x.example')).toBe(
      `<img src="https://x.example/a%20b.png"><img src='https://x.example/c.png'> sanford-asset://app/`,
    );
    expect(rewriteSanfordAssetUrls(html, ' ')).toBe(html);
  });

  it.each([
    ['', null],
    ['ivborw0KG', 'data:image/png;base64,ivborw0KG'],
    ['data:image/gif;base64,R0', 'data:image/gif;base64,R0'],
  ])('shows the picture "%s"', (image, expected) => {
    expect(toSanfordImageSrc(image)).toBe(expected);
  });

  // The value of "table" goes into the tag as data-identifier, and only the first tag that has one
  // changes. In the first row %22 decodes to a quote, which must go because it would end the
  // attribute: cr"cl becomes crcl. The value $1 has to arrive literally, although String.replace
  // reads it as a group in a replacement text. An address without a table, or one that can't be
  // parsed, leaves the HTML alone.
  it.each([
    [
      'a?table=cr%22cl',
      '<div data-class="x" class="a sg1c-wrapper" data-nav=true>',
      '<div data-class="x" class="a sg1c-wrapper" data-nav="false" data-identifier="crcl" data-header-display="false">',
    ],
    ['/sg-one-calculators?table=$1', '<div class="other">', '<div class="other">'],
    ['a?table=$1', `<p data-identifier='x'><p data-identifier="y">`, `<p data-identifier="$1"><p data-identifier="y">`],
    ['a?table=t', `<div class='sgdt-wrapper'>`, `<div class='sgdt-wrapper' data-identifier="t">`],
    ['a?other=t', `<div class="sgdt-wrapper">`, `<div class="sgdt-wrapper">`],
    ['https://[', `<div class="sgdt-wrapper">`, `<div class="sgdt-wrapper">`],
  ])('shows the table that %s names', (url, html, expected) => {
    expect(applySanfordToolIdentifier(html, url)).toBe(expected);
  });
});

it('marks the first match in the letters of the text', () => {
  // The term is trimmed and compared without regard to case, but the match keeps the spelling of
  // the text. The second "low" stays in the suffix.
  expect(splitAtFirstMatch('Low-Dose low', ' LOW ')).toEqual({ prefix: '', match: 'Low', suffix: '-Dose low' });
  expect(splitAtFirstMatch('Low', ' ')).toEqual({ prefix: 'Low', match: '', suffix: '' });
});

describe('drugs in articles', () => {
  // Gelatin and Neurotic contain "gel" and "otic" only as parts of a word, so they must yield no
  // form.
  it.each([
    ['Timolol (ophthalmic gel)', 'ophthalmic', 'چشمی'],
    ['Artificial tears', 'ophthalmic', 'چشمی'],
    ['Inhaled budesonide', 'inhalation', 'استنشاقی'],
    ['Gelatin', '', ''],
    ['Neurotic', '', ''],
    ['Amphotericin B (conventional)', 'systemic', 'سیستمیک'],
  ])('knows the form of "%s"', (text, form, label) => {
    expect([detectRouteForm(text), getRouteFormLabel(form)]).toEqual([form, label]);
  });

  it('lists each drug and form once', () => {
    // The line break inside the first link shrinks to one space. The second link repeats article 7
    // with the same form and adds nothing; the third has a blank topic id, so its content id
    // counts. Article 8 is missing because its link names no form.
    const html = `<a class="drug" data-content-id="7">Timolol
        (ophthalmic)</a> <a data-topicid="7">ophthalmic</a> <a class="drug" data-topicid=" " data-contentid="7">otic</a>
      <a data-topicid="x7">otic</a> <a class="drug" data-topicid="8">Timolol</a>`;
    expect(extractDrugLinkRefs(html)).toEqual([
      { utdId: '7', routeForm: 'ophthalmic', anchorText: 'Timolol (ophthalmic)' },
      { utdId: '7', routeForm: 'otic', anchorText: 'otic' },
    ]);
  });

  it('offers the Iranian brands behind a link, once', () => {
    const article = document.createElement('article');
    article.innerHTML = '<a class="drug">Timolol</a><a class="drug_general">Zaranol</a>';
    const [timolol, zaranol] = findUnchippedDrugLinks(article);
    const match = { drugId: 5, displayName: 'Timolol', productCount: 1200, utdId: '7', routeForm: 'otic' } as QuenzariSourceMatch;
    // The article is not in the document yet, and a link that isn't connected gets no chip. After
    // the append the same call succeeds.
    expect(insertLocalBrandChip(timolol, match)).toBeNull();
    document.body.append(article);
    const chip = insertLocalBrandChip(timolol, match)!;
    expect(chip.title).toBe('برندهای ایرانی Timolol (۱٬۲۰۰ محصول)');
    expect({ ...chip.dataset }).toMatchObject({ drugId: '5', utdId: '7', routeForm: 'otic' });
    // The chip is now the link's next sibling. That alone makes the second call return null and
    // takes the link off the list.
    expect([insertLocalBrandChip(timolol, match), findUnchippedDrugLinks(article)]).toEqual([null, [zaranol]]);
    // A drugId of 0 counts as no drug, whereas a productCount of 0 still gives a chip, only
    // without the number in its title.
    expect(insertLocalBrandChip(zaranol, { ...match, drugId: 0 })).toBeNull();
    expect(insertLocalBrandChip(zaranol, { ...match, productCount: 0 })?.title).toBe('برندهای ایرانی Timolol');
    let opened = 0;
    article.addEventListener('click', () => opened++);
    // A span doesn't turn Enter into a click by itself. The chip's own listener does, and that
    // click bubbles up to the article.
    chip.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
    expect(opened).toBe(1);
    article.remove();
  });
});
