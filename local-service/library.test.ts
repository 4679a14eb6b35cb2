/*
 * Walks through the library as a reader would, from catalogue to contents to article, and then
 * checks the marks, favourites and pins that readers keep. All requests go to one service that
 * lives as long as the tests, so what a reader saves stays for later tests; most tests sign in
 * under a name of their own for that reason. Two tests ask no service and inspect the content
 * directly, to find links and pictures that lead nowhere. Contents are open to the guest, while
 * articles need the account from signIn.
 */
import assert from 'node:assert/strict';
import { after, before, describe, it } from 'node:test';
import { deflateSync } from 'node:zlib';
import type { FastifyInstance } from 'fastify';
import { Library } from './content/library.ts';
import { pictureOf } from './content/pictures.ts';
import { buildService } from './service.ts';

let service: FastifyInstance;
before(async () => (service = await buildService({ print: () => undefined })));
after(() => service.close());

const get = async (url: string) => (await service.inject({ url })).json();
const ask = async (url: string, payload: object) => (await service.inject({ method: 'POST', url, payload })).json();
/**
 * Packs a request as the service accepts it: JSON, deflated, then base64, in a single field.
 */
const pack = (payload: object) => ({ data: deflateSync(JSON.stringify(payload)).toString('base64') });
const signIn = async (who: string) => {
  const { user } = await get(`/local/session/${who}`);
  return { username: user.username, token: user.token, deviceId: 'd' };
};
/**
 * Has no token, which is enough for the contents but not for an article.
 */
const guest = { username: 'guest', deviceId: 'd', platform: 'web' };

describe('the library', () => {
  it('leads from the catalogue through every level of the contents to articles that can be read', async () => {
    const reader = await signIn('reader-walks');
    const { result, total } = await get('/app/book/library?query=&page=0');
    assert.ok(result.length > 0 && total >= result.length);
    // A later book of the same type replaces an earlier one in the map, so the last of each type
    // on this page is walked.
    const oneOfEachKind = new Map<string, { id: string }>(result.map((book: { type: string; id: string }) => [book.type, book]));
    assert.ok(oneOfEachKind.size >= 7);
    for (const { id } of oneOfEachKind.values()) {
      // Serves as a queue: the loop below also visits ids that are pushed while it runs. Starting
      // from 0, the root, it goes through the contents level by level and ends when no entry has
      // children left.
      const levels = [0];
      let opened = 0;
      for (const parentTocId of levels) {
        const { list, hasMore } = await ask('/pwa/book/loadToc', { ...guest, bookId: id, parentTocId });
        // No limit was sent, so a level must come whole.
        assert.equal(hasMore, false);
        for (const node of list) {
          assert.equal(node.parentId, parentTocId);
          if (node.hasChild) levels.push(node.id);
          else if (opened++ < 2) {
            // Only the first two articles of each book are opened, which keeps the walk short, yet
            // the counter goes on over all entries without children.
            const article = await ask('/pwa/book/loadContent/x', { ...reader, bookId: id, contentId: node.contentId });
            assert.ok(article.success && article.contentHtml.length > 300, `${id} ${node.contentId}`);
            // A content id is a positive whole number without leading zeros, written as a string.
            assert.match(node.contentId, /^[1-9]\d*$/);
          }
        }
      }
      assert.ok(opened > 0, `${id} has no articles`);
    }
  });

  it('answers for an older edition with what that one holds, figures and people included', async () => {
    const reader = await signIn('reader-archive');
    const [{ id: bookId, folderName: archiveFolderName }] = new Library().archive;
    for (const path of ['loadContentGraphics/x', 'loadContentContributors/x']) {
      const of = (more: object) => ask(`/pwa/book/${path}`, { ...reader, contentId: '2001', ...more });
      // The folder name of the archive outweighs the book id, so the first request may name
      // another book and must still get what the older edition gives under its own id.
      assert.deepEqual(await of({ bookId: 'the-current-one', archiveFolderName }), await of({ bookId }));
    }
  });

  it('links only to articles that its books hold', () => {
    const library = new Library();
    const lost = library.books.flatMap(({ title, contents }) =>
      contents.allArticles.flatMap(({ contentId, print }) => {
        const { html, outline } = print();
        // Links come in two forms, as a call with the id as second argument and as a data
        // attribute; either way only the digits are kept.
        const links = Array.from(html.matchAll(/(?:doOperation\('\w+', |data-(?:content|topic)-?id=")(\d+)/g), ([, id]) => id);
        // Links to panels are checked only in books that hold this article. They can also stand in
        // the outline, so both texts are searched, and of each link only the first id is taken.
        const panels = contents.article('5571')
          ? Array.from((html + outline).matchAll(/viewGraphic\(\{contentIds: \[(\d+)/g), ([, id]) => id)
          : [];
        // Each entry names book, article and target, so a failing comparison shows where to look.
        return [...links, ...panels].filter((id) => !contents.article(id)).map((id) => `${title}: ${contentId} to ${id}`);
      }),
    );
    assert.deepEqual(lost, []);
  });

  it('names only pictures that it has', async () => {
    // Pictures embedded as data are left out. Otherwise the id counts first, then the last part of
    // the source, so "/a/b/12.png" gives "12.png". A tag with neither is kept whole and turns up
    // among the missing.
    const named = new Set(
      new Library().books.flatMap(({ contents }) =>
        contents.allArticles.flatMap(({ print }) =>
          Array.from(
            print().html.matchAll(/<img (?![^>]*src="data:)[^>]+/g),
            ([image]) => (/ id="([^"]+)/.exec(image) ?? / src="(?:[^"]*\/)?([^"]+)/.exec(image))?.[1] ?? image,
          ),
        ),
      ),
    );
    const missing = await Promise.all([...named].map(async (id) => ((await pictureOf(id)) ? [] : [id])));
    // Guards against patterns that no longer find anything, which would leave nothing missing
    // either.
    assert.ok(named.size > 10);
    assert.deepEqual(missing.flat(), []);
  });

  it('can be as long as a test needs it, with books that open', async () => {
    const reader = await signIn('reader-scrolls');
    const shelf = async (books: number, page: number) =>
      (await service.inject({ url: `/app/book/library?page=${page}`, headers: { 'x-talvora-books': String(books) } })).json();
    // Pages count from 0 and hold 20 books, so page 2 of 50 books has the last 10.
    assert.equal((await shelf(50, 2)).result.length, 10);
    // 5000 books fill 250 pages, so page 249 is the last one and still full.
    const last = await shelf(5000, 249);
    assert.deepEqual([last.total, last.result.length, last.hasMore], [5000, 20, false]);
    const { id: bookId } = last.result.at(-1);
    // These requests do not send the header, so the id alone must be enough to open a book from
    // the lengthened shelf.
    assert.equal((await get(`/app/book/meta?bookId=${bookId}`)).book.id, bookId);
    assert.ok((await ask('/pwa/book/loadContent/x', { ...reader, bookId, contentId: '1' })).success);
  });

  it('gives long levels in pages', async () => {
    const [{ id: bookId }] = (await get('/app/book/library')).result;
    const whole = await ask('/pwa/book/loadToc', { ...guest, bookId, parentTocId: 0 });
    const first = await ask('/pwa/book/loadToc', { ...guest, bookId, parentTocId: 0, tocLimit: 2 });
    // Without a limit, the answer runs from the offset to the end of the level.
    const rest = await ask('/pwa/book/loadToc', { ...guest, bookId, parentTocId: 0, tocOffset: first.nextOffset });
    // Both parts joined must equal the whole, with no entry skipped or repeated at the seam. The
    // first book therefore needs more than two entries at its top level.
    assert.deepEqual([first.hasMore, [...first.list, ...rest.list]], [true, whole.list]);
  });

  it('keeps articles for those who are signed in', async () => {
    const [{ id: bookId }] = (await get('/app/book/library')).result;
    assert.equal((await ask('/pwa/book/loadContent/guest', { ...guest, bookId, contentId: '1' })).error, 'login');
  });
});

describe('marks of a reader', () => {
  const mark = { bookId: 'b', contentId: '7', contentTitle: 'T', highlightedText: 'words', colour: 'yellow' };

  it('belong to one person, and go with the colour white', async () => {
    const [reader, other] = [await signIn('reader-one'), await signIn('reader-two')];
    const load = async (who: object) =>
      (await ask('/pwa/book/loadContentInfo', { ...who, bookId: 'b', contentId: '7' })).contentInfo;
    await ask('/pwa/book/saveContentInfo', { ...reader, contentInfo: mark });
    // The same words in another colour replace the first mark; the list below holds one entry, not
    // two.
    await ask('/pwa/book/saveContentInfo', { ...reader, contentInfo: { ...mark, colour: 'green-underline' } });
    assert.deepEqual(
      [(await load(reader)).map(({ colour }: typeof mark) => colour), await load(other)],
      [['green-underline'], []],
    );
    await ask('/pwa/book/saveContentInfo', { ...reader, contentInfo: { ...mark, colour: 'white' } });
    assert.deepEqual(await load(reader), []);
  });

  it('refuse a record without its ids', async () => {
    const reader = await signIn('reader-one');
    assert.equal(
      (await ask('/pwa/book/saveContentInfo', { ...reader, contentInfo: { ...mark, bookId: '' } })).error,
      'Missing parameters',
    );
  });

  it('travel packed, and lists come back in the open', async () => {
    const reader = await signIn('reader-packs');
    const favorite = { bookId: 'b', bookTitle: 'B', contentId: '7', contentTitle: 'T' };
    // A packed request to save is answered in packed form, too, whereas the list below comes back
    // as plain JSON.
    assert.ok((await ask('/pwa/book/saveFavorite', pack({ ...reader, favorite }))).data);
    const { bookmarks } = await ask('/app/book/loadBookmark', pack({ ...reader, bookId: 'b' }));
    assert.deepEqual(bookmarks, [favorite]);
  });

  it('keep pins in the order of their owner', async () => {
    const reader = await signIn('reader-pins');
    // Each pin waits for the one before, so the starting order is surely a, b, c.
    for (const bookId of ['a', 'b', 'c']) await ask('/pwa/library/pin', { ...reader, bookId });
    const { pinnedBookIds } = await ask('/pwa/library/pinned/reorder', { ...reader, pinnedBookIds: ['a', 'x', 'c'] });
    // The new order drops x, which was never pinned, and puts b, which it does not mention, at the
    // end.
    assert.deepEqual(pinnedBookIds, ['a', 'c', 'b']);
  });
});
