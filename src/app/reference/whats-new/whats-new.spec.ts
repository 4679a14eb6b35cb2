/*
 * Pins down how updates are read, laid out, requested and paged. The first tests call pure
 * functions with small inputs: dates, markup, text direction, specialty counts, source lines and
 * the sections of the detail view. The service tests then replace `ApiClient` by a single mocked
 * `get` and look at both the request and the answer. The feed tests go one level up and replace
 * the service itself, with replies that stay open until the test sends them, so that late and
 * failed pages can be played through in a chosen order.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of, Subject, throwError } from 'rxjs';
import { referencePublisherUrl } from '../../../environments/environment';
import { ApiClient } from '../../core/transport/api-client';
import { buildSections, originalArticleOf } from './detail-view';
import { buildSourceEntries, parseSourceLine, sourceSearchText, type SourceEntry } from './source-lines';
import { SpecialtyFeed } from './specialty-feed';
import { monthSortKey, sortByMonthDesc } from './update-dates';
import { segmentUpdateText, textDirection } from './update-text';
import { resolveUpdateId, type WhatsNewFeedResult, type WhatsNewUpdateDetail } from './whats-new-records';
import { buildSpecialtyList, countsBySpecialtyId, WhatsNewCategory } from './whats-new-tables';
import { WhatsNewService } from './whats-new.service';

// The key is the year times 100 plus the month, so November 2025 is 202511, and 0 stands for a
// date without a readable month. The row with the offset is 21:30 on 31 October in UTC, hence
// 202510 although November is written.
it.each([
  ['November 2025', 202511],
  ['nov  2025', 202511],
  ['Sept 2025', 202509],
  ['2025-11-03', 202511],
  ['2025-11-01T01:00:00+03:30', 202510],
  ['Spring 2025', 0],
  ['', 0],
])('reads the month of "%s"', (date, key) => {
  expect(monthSortKey(date)).toBe(key);
});

it('puts the newest month first and keeps the order within it', () => {
  // The keys are 0, 202505 and three times 202506. The June entries stay in the order 2, 3, 4,
  // then comes May, and the unreadable date goes last.
  const dates = ['soon', 'May 2025', 'June 2025', '2025-06-01', 'Jun 2025'].map((date, place) => ({ date, place }));
  expect(sortByMonthDesc(dates).map(({ place }) => place)).toEqual([2, 3, 4, 1, 0]);
});

it('reads the markup of updates', () => {
  // A blank line ends a list, so "three" starts a second one. Asterisks with nothing between them
  // and a dash without a space after it are no markup and stay as paragraphs.
  expect(segmentUpdateText('*Do*\r\n- one\n- two\n\n- three\nplain\n**\n-no item')).toEqual([
    { type: 'subhead', text: 'Do' },
    { type: 'bullets', items: ['one', 'two'] },
    { type: 'bullets', items: ['three'] },
    { type: 'paragraph', text: 'plain' },
    { type: 'paragraph', text: '**' },
    { type: 'paragraph', text: '-no item' },
  ]);
});

// Right-to-left letters need not be the majority: 10 of 30 letters still give 'rtl', while 5 of 25
// give 'auto'. Text without letters is laid out as 'ltr'.
it.each([
  ['یک متن', 'rtl'],
  ['123', 'ltr'],
  [`${'ب'.repeat(10)} ${'a'.repeat(20)}`, 'rtl'],
  [`${'ب'.repeat(5)} ${'a'.repeat(20)}`, 'auto'],
])('lays out "%s"', (text, direction) => {
  expect(textDirection(text)).toBe(direction);
});

it('counts by specialty, however the server writes their names', () => {
  // Only the first two rows count, 3 + 2 = 5, because case and outer spaces do not matter and '2'
  // is read as a number. A count of zero, an unreadable count, an unknown specialty and a missing
  // name leave no entry.
  const rows = [
    { specialty: 'Cardiology', count: 3 },
    { specialty: ' cardiology', count: '2' },
    { specialty: 'Urology', count: 0 },
    { specialty: 'Radiology', count: 'many' },
    { specialty: 'Astrology', count: 9 },
    { count: 1 },
  ];
  const counts = countsBySpecialtyId(rows);
  expect([...counts]).toEqual([['cardiology', 5]]);
  // Cardiology has updates and therefore moves ahead of names that come before it in the alphabet.
  expect(
    buildSpecialtyList(counts)
      .slice(0, 3)
      .map(({ id }) => id),
  ).toEqual(['cardiology', 'allergy-immunology', 'anesthesiology']);
  // An id of 0 names nothing, so `updateId` is used, trimmed; without either the result is an
  // empty string.
  expect([{ updateId: 42 }, { id: 0, updateId: ' 7 ' }, {}].map(resolveUpdateId)).toEqual(['42', '7', '']);
});

const url = 'https://x.example/a';
/**
 * The words to search for come from the segment after `contents`, with its hyphen as a space; the
 * rest of the path and the query must not get into them.
 */
const publisher = `${referencePublisherUrl}/contents/acute-gout/print?x=1`;

describe('a source line', () => {
  // Only the fields named in a row are compared, so a row tells nothing about the others.
  it.each<[string, Partial<SourceEntry>]>([
    ['uptodate:12 | UpToDate: Gout', { label: 'Gout', contentId: '12' }],
    ['uptodate-search: acute gout | UpToDate : Gout | more', { label: 'Gout | more', searchText: 'acute gout' }],
    ['UPTODATE:12', { label: 'UpToDate', contentId: '12' }],
    ['uptodate-search: gout', { label: 'gout', searchText: 'gout' }],
    ['UpToDate: Gout | uptodate:12, and more', { label: 'UpToDate: Gout', contentId: '12' }],
    ['Gout | uptodate-search: acute gout', { label: 'Gout', searchText: 'acute gout' }],
    [`[Gout](${url})`, { label: 'Gout', kind: 'external', url }],
    [`Gout | ${url}`, { label: 'Gout', url }],
    [`Journal: ${url}`, { label: 'Journal', url }],
    [url, { label: url, url }],
    [`See ${url}, then uptodate:12`, { label: 'See , then uptodate:12', url }],
    ['• Gout (uptodate:12)', { label: 'Gout', contentId: '12' }],
    ['• uptodate:12', { label: 'UpToDate', contentId: '12' }],
    ['Gout | uptodate:12a', { kind: 'uptodate', contentId: '12' }],
    ['Some book, 2024', { label: 'Some book, 2024', kind: 'text' }],
    [`[Gout](${publisher})`, { label: 'Gout', kind: 'uptodate', searchText: 'acute gout' }],
    [`UpToDate: Gout | ${referencePublisherUrl.replace('www.', '')}`, { kind: 'uptodate', searchText: 'Gout' }],
  ])('%s', (line, expected) => {
    // The added spaces make each row also prove that the ends of a line are trimmed.
    expect(parseSourceLine(` ${line} `)).toMatchObject(expected);
  });

  it('is one of a paragraph or a list, never a subhead', () => {
    // The subhead "Read" yields no entry, while the list item and the paragraph yield one each, in
    // the order of the text.
    expect(buildSourceEntries('*Read*\n- uptodate:1\n\nuptodate:2').map(({ contentId }) => contentId)).toEqual(['1', '2']);
    // Without a `searchText` of its own, the entry is searched by the words in its address, not by
    // its label.
    expect(sourceSearchText({ label: 'x', kind: 'uptodate', url: publisher })).toBe('acute gout');
  });
});

it('keeps the doses of Persian texts in the order in which they were written', () => {
  // The asterisks make the second line a subhead, so both kinds of block are covered. The caveat
  // has no Persian in it and needs no isolation.
  const update = { what_to_do_now: 'روزانه 5–10 mg بدهید\n*CrCl < 30 mL/min یا کمتر*', key_caveat: '5–10 mg' };
  const texts = buildSections(update as WhatsNewUpdateDetail).flatMap(({ segments }) =>
    segments.map((block) => (block.type === 'bullets' ? '' : block.text)),
  );
  // U+2066 and U+2069 open and close a left-to-right isolate. Without them, the surrounding
  // right-to-left text could show the numbers of a range in reverse order.
  expect(texts).toEqual(['روزانه \u20665–10 mg\u2069 بدهید', '\u2066CrCl < 30 mL/min\u2069 یا کمتر', '5–10 mg']);
});

it('shows the full entry as HTML, else in paragraphs, else not at all', () => {
  // Hides the `of` of rxjs inside this test only.
  const of = (fields: Partial<WhatsNewUpdateDetail>) => originalArticleOf(fields as WhatsNewUpdateDetail);
  // Blank lines part the paragraphs, however many there are; a single line break stays inside its
  // paragraph.
  const source_article_text = 'one\nline\n\n\n two ';
  expect(of({ source_article_text })?.paragraphs).toEqual(['one\nline', 'two']);
  // With both forms present the HTML is taken and `paragraphs` stays empty, so the text is not
  // shown twice. The `onclick` attribute is gone from the result.
  expect(of({ source_article_html: '<p onclick="x()">H</p>', source_article_text })).toEqual({
    html: '<p>H</p>',
    paragraphs: [],
  });
  expect(of({ source_article_text: ' \n\n ' })).toBeNull();
});

describe('WhatsNewService', () => {
  const get = vi.fn();
  beforeEach(() => {
    // The mock is shared by the tests of this block; without the reset, earlier calls would spoil
    // the call count and `calls[0]` below.
    get.mockReset();
    TestBed.configureTestingModule({ providers: [{ provide: ApiClient, useValue: { get } }] });
  });

  // No item together with `ok: true` means that the update does not exist; with `ok: false` it is
  // unknown whether it does. A 404 belongs to the first case, a 503 and a refusal inside a normal
  // reply to the second.
  it.each<[string, () => unknown, { found: boolean; ok: boolean }]>([
    ['an update', () => of({ item: { id: 7, title: 'T' } }), { found: true, ok: true }],
    ['no such update', () => of({}), { found: false, ok: true }],
    ['a missing address', () => throwError(() => new HttpErrorResponse({ status: 404 })), { found: false, ok: true }],
    ['an outage', () => throwError(() => new HttpErrorResponse({ status: 503 })), { found: false, ok: false }],
    ['a refusal', () => of({ error: 'busy' }), { found: false, ok: false }],
  ])('tells %s', async (_, reply, { found, ok }) => {
    get.mockImplementation(reply);
    const result = await firstValueFrom(TestBed.inject(WhatsNewService).getUpdateById(' a/b '));
    expect([!!result.item, result.ok]).toEqual([found, ok]);
    expect(get).toHaveBeenCalledWith('/api/whats-new/detail/a%2Fb');
  });

  it('asks for a specialty by its name on the server, and for none that is unknown', async () => {
    get.mockReturnValue(of({ items: [{ id: 1, date: 'May 2025' }], total: '85', hasMore: 1 }));
    const service = TestBed.inject(WhatsNewService);
    expect(await firstValueFrom(service.getUpdatesBySpecialty(' CARDIOLOGY '))).toMatchObject({ total: 85, hasMore: true });
    // The server gets the label from the table, not the id as the caller typed it, and no category
    // since none was given.
    expect(get.mock.calls[0][1]).toEqual({ specialty: 'Cardiology', page: 1, limit: 20 });
    expect(await firstValueFrom(service.getUpdatesBySpecialty('astrology'))).toMatchObject({ items: [], ok: true });
    // Still one call: the unknown specialty was answered without asking the server.
    expect(get).toHaveBeenCalledTimes(1);
  });
});

describe('the feed of a specialty', () => {
  // Requests in the order in which they were made. Each has a subject as its reply, so a test
  // decides when it is answered.
  const asked: { page: number; category?: string; reply: Subject<WhatsNewFeedResult> }[] = [];
  let feed: SpecialtyFeed;
  // `place` is the index of the request in `asked`, not the page number: after a retry, requests 1
  // and 2 both ask for page 2.
  const answer = async (place: number, ids: string[], more: Partial<WhatsNewFeedResult> = {}) => {
    const items = ids.map((id) => ({ id, date: 'May 2025' })) as WhatsNewFeedResult['items'];
    asked[place].reply.next({ items, total: 0, hasMore: true, ok: true, ...more });
    // A timer runs after the promise callbacks already waiting, so the feed has taken in the reply
    // before a test looks at it.
    await new Promise((resolve) => setTimeout(resolve));
  };
  const ids = () => feed.items().map(({ id }) => id);

  beforeEach(() => {
    // Empties the array in place, as the constant is shared by all tests of this block.
    asked.length = 0;
    const getUpdatesBySpecialty = (_: string, page: number, __: number, category?: string) => {
      asked.push({ page, category, reply: new Subject() });
      return asked.at(-1)!.reply;
    };
    TestBed.configureTestingModule({
      providers: [SpecialtyFeed, { provide: WhatsNewService, useValue: { getUpdatesBySpecialty } }],
    });
    feed = TestBed.inject(SpecialtyFeed);
    // Opening the feed makes request 0, for page 1, which the tests answer first.
    feed.open('cardiology');
  });

  it('keeps its list when a page fails, and asks for the same page again', async () => {
    await answer(0, ['1']);
    void feed.loadMore();
    // A second call while the page is still under way must ask for nothing; otherwise the list of
    // pages at the end would have an entry more.
    void feed.loadMore();
    await answer(1, [], { ok: false, error: 'busy' });
    expect([ids(), feed.loadError()]).toEqual([['1'], 'busy']);
    void feed.tryAgain();
    await answer(2, ['2'], { hasMore: false });
    expect([ids(), feed.loadError(), asked.map(({ page }) => page)]).toEqual([['1', '2'], '', [1, 2, 2]]);
  });

  it('drops a page that was asked for before another category was chosen', async () => {
    await answer(0, ['1']);
    void feed.loadMore();
    // Makes request 2 while request 1, for the old category, is still open.
    feed.selectCategory(WhatsNewCategory.DrugUpdates);
    await answer(1, ['2']);
    // The late answer with '2' is ignored: the list stays empty and loading goes on, since request
    // 2 has no reply yet.
    expect([ids(), feed.loading()]).toEqual([[], true]);
    await answer(2, ['3']);
    expect([ids(), asked[2].category]).toEqual([['3'], 'drug_updates']);
  });
});
