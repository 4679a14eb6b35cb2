/*
 * Registers the POST routes through which a signed-in person reads and changes their own marks.
 * Each goes through `on`, which finds the sender from the request body, takes that person's marks
 * from the shared store and sends whatever the route's callback returns. Records to be saved pass
 * through `texts` first, which makes bounded strings of them. The pin routes add one more layer,
 * so that they all reply with the pin list.
 */
import { Marks, type PersonMarks } from '../people/marks.ts';
import type { Area } from '../service.ts';
import { Refusal } from '../transport/refusal.ts';

type Fields = Record<string, unknown>;

const longestNote = 100_000;

/** The named fields of a record that a device sent, each as text. The first two must be there. */
function texts<Name extends string>(value: unknown, ...names: Name[]): Record<Name, string> {
  // Null and undefined read as an empty record, so they end in the refusal below and not in a
  // property access that throws.
  const record = (value ?? {}) as Fields;
  // A missing field becomes an empty string, and text beyond 100,000 characters is cut off without
  // an error.
  const read = Object.fromEntries(names.map((name) => [name, String(record[name] ?? '').slice(0, longestNote)])) as Record<
    Name,
    string
  >;
  // The order of the names at the call matters: the required ones must lead. A call with a single
  // name requires just that one.
  if (names.slice(0, 2).some((name) => !read[name])) throw new Refusal({ error: 'Missing parameters' });
  return read;
}

/**
 * The two ids come first because `texts` insists on the first two names; the titles may be empty.
 */
const bookmarkFields = ['bookId', 'contentId', 'contentTitle', 'bookTitle'] as const;
const plainReply = { config: { plainReply: true } };

/** Highlights, notes, bookmarks, reading history and pinned books of the person who is signed in. */
export default ((app, state) => {
  const allMarks = state.shared(Marks);

  /** Answers a call with what it changes or reads in its sender's marks. */
  const on = (path: string, answer: (marks: PersonMarks, body: Fields) => unknown, options = {}) =>
    app.post<{ Body: Fields }>(path, options, ({ body }, reply) =>
      reply.send(answer(allMarks.of(state.sessions.personOf(body)), body)),
    );

  on('/pwa/book/loadContentInfo', ({ highlights }, body) => {
    const { bookId, contentId } = texts(body, 'bookId', 'contentId');
    return { contentInfo: highlights.filter((mark) => mark.bookId === bookId && mark.contentId === contentId) };
  });
  on('/pwa/book/loadHighlightsGroup', ({ highlights }, body) => {
    const { bookId } = texts(body, 'bookId');
    return { contentInfo: highlights.filter((mark) => mark.bookId === bookId) };
  });
  on('/pwa/book/saveContentInfo', (marks, { contentInfo }) => {
    const mark = texts(contentInfo, 'bookId', 'contentId', 'contentTitle', 'highlightedText', 'colour', 'notes');
    // So far only bookId and contentId are known to be there. The highlighted text and the colour
    // need their own check, while contentTitle and notes may stay empty.
    if (!mark.highlightedText || !mark.colour) throw new Refusal({ error: 'Missing parameters' });
    marks.highlight(mark);
    return { success: true };
  });

  on('/pwa/book/saveFavorite', (marks, { favorite }) => {
    marks.addBookmark(texts(favorite, ...bookmarkFields));
    return { success: true };
  });
  on('/pwa/book/removeFavorite', (marks, body) => {
    const { bookId, contentId } = texts(body, 'bookId', 'contentId');
    marks.removeBookmark(bookId, contentId);
    return { success: true };
  });
  on('/app/book/loadBookmark', ({ bookmarks }, body) => ({ bookmarks: ofBook(bookmarks, body) }), plainReply);

  on('/pwa/book/saveGraphicFavorite', (marks, { graphicFavorite }) => {
    marks.addGraphicBookmark(
      texts(graphicFavorite, 'bookId', 'graphicId', 'graphicTitle', 'graphicKind', 'contentId', 'contentTitle', 'bookTitle'),
    );
    return { success: true };
  });
  on('/pwa/book/removeGraphicFavorite', (marks, body) => {
    const { bookId, graphicId } = texts(body, 'bookId', 'graphicId');
    marks.removeGraphicBookmark(bookId, graphicId);
    return { success: true };
  });
  on(
    '/app/book/loadGraphicBookmark',
    ({ graphicBookmarks }, body) => ({ graphicBookmarks: ofBook(graphicBookmarks, body) }),
    plainReply,
  );

  on('/pwa/book/saveHistory', (marks, { history }) => {
    marks.addVisits([visitOf(history)]);
    return { success: true };
  });
  on('/app/syncHistory', (marks, { newHistoryInsertedList: visits }) => {
    if (!Array.isArray(visits)) throw new Refusal({ error: 'Missing parameters' });
    // The whole list is converted before addVisits is called, so one bad entry refuses the batch
    // and none of it is stored.
    marks.addVisits(visits.map(visitOf));
    return { success: true };
  });
  on('/app/book/loadHistory', ({ visits }, body) => ({ histories: ofBook(visits, body) }), plainReply);
  // Echoes the sender's version and reports no modifications; the marks are not consulted.
  on('/app/sync', (_marks, { version }) => ({ success: true, version, lastModifiedInfo: {} }));

  const pins = (path: string, change: (marks: PersonMarks, body: Fields) => void) =>
    on(path, (marks, body) => {
      change(marks, body);
      // Read after the change has run, so the reply shows the pins as they stand afterwards.
      return { success: true, pinnedBookIds: marks.pinned };
    });
  // Changes nothing, which makes this the plain read of the pin list.
  pins('/pwa/library/pinned', () => undefined);
  pins('/pwa/library/pin', (marks, body) => marks.pin(texts(body, 'bookId').bookId));
  pins('/pwa/library/unpin', (marks, body) => marks.unpin(texts(body, 'bookId').bookId));
  pins('/pwa/library/pinned/reorder', (marks, { pinnedBookIds: wanted }) => {
    if (!Array.isArray(wanted)) throw new Refusal({ error: 'Missing parameters' });
    marks.reorderPins(wanted.map(String));
  });
}) satisfies Area;

const ofBook = <T extends { bookId: string }>(marks: readonly T[], { bookId }: Fields) =>
  marks.filter((mark) => mark.bookId === String(bookId));

/**
 * Turns one history entry from a device into a visit. The book and the time are required because
 * they lead the list of names; the rest may be empty.
 */
function visitOf(value: unknown) {
  const { searchedText, ...visit } = texts(
    value,
    'bookId',
    'dateAndTime',
    'bookName',
    'clickedTitle',
    'clickedItemId',
    'searchedText',
  );
  // `texts` has only shown that the time is not empty; this also refuses text that cannot be
  // parsed as a date.
  if (Number.isNaN(Date.parse(visit.dateAndTime))) throw new Refusal({ error: 'Missing parameters' });
  // Spreading an empty string adds nothing, so a visit without a search has no searchedText key at
  // all.
  return { ...visit, ...(searchedText && { searchedText }) };
}
