/*
 * Checks how inbox threads are read, merged, paged, sorted and turned into rows. The fixtures go
 * through threadsOf like a server's reply, so the other functions meet threads whose texts and
 * counts are already normalised. Ids are short, so an expected order can be written as one string.
 */
import type { SupportInboxReply, SupportInboxThread } from '../client/support-records';
import { hasMoreThreads, mergeInboxHead, searchRows, threadsOf, toDisplayInboxRow } from './inbox-rows';

const read = (...threads: unknown[]) => threadsOf({ ok: true, threads } as SupportInboxReply);
/**
 * The id stands in for userId and userName too. The space after 'sara ' is deliberate: the meta
 * line expected below has lost it.
 */
const thread = (threadId: string, fields: Partial<SupportInboxThread> = {}): SupportInboxThread =>
  read({
    threadId,
    userId: threadId,
    userName: threadId,
    username: 'sara ',
    phone: '09121234567',
    lastMessageAt: '2026-01-01T10:00:00Z',
    lastPreview: 'سلام',
    adminUnreadCount: 0,
    ...fields,
  })[0];
const ids = (threads: readonly SupportInboxThread[]) => threads.map(({ threadId }) => threadId).join('');
const threads = (count: number) => Array.from({ length: count }, (_, place) => thread(`t${place}`));

describe('the inbox', () => {
  it('moves who wrote again to the top and keeps what was paged in', () => {
    // The fresh page gives "ba"; of the old list only "c" is not in it and follows, so nobody is
    // listed twice.
    expect(ids(mergeInboxHead([thread('a'), thread('b'), thread('c')], [thread('b'), thread('a')]))).toBe('bac');
    expect(ids(mergeInboxHead([thread('a')], []))).toBe('a');
  });

  // A stated hasMore wins over the count, and without one 50 threads make a full page. An empty
  // page ends the list even when the server promises more.
  it.each([
    [{ threads: threads(50) }, true],
    [{ threads: threads(49) }, false],
    [{ threads: threads(50), hasMore: false }, false],
    [{ threads: threads(2), hasMore: true }, true],
    [{ threads: [], hasMore: true }, false],
  ])('knows whether there is more (%#)', (reply, hasMore) => expect(hasMoreThreads({ ok: true, ...reply })).toBe(hasMore));

  it('shows who it is, and a way to call only where there is a number', () => {
    expect(toDisplayInboxRow(thread('a'))).toMatchObject({ metaLine: 'sara · 09121234567', telHref: 'tel:+989121234567' });
    expect(toDisplayInboxRow(thread('a', { phone: '', lastPreview: '' }))).toMatchObject({ metaLine: 'sara', preview: '—' });
    expect(toDisplayInboxRow(thread('a', { phone: '' })).telHref).toBeUndefined();
  });

  it('reads ids, names and phones that come as numbers', () => {
    const numbers = { threadId: 4, userId: 12, userName: 2024, username: 77, phone: 9121234567, countryCode: 98 };
    // The null record is dropped, so others stays empty. The arrow keeps map's index out of the
    // preview parameter.
    const [row, ...others] = read(null, { ...numbers, adminUnreadCount: '3' }).map((one) => toDisplayInboxRow(one));
    expect(row).toMatchObject({ threadId: '4', metaLine: '77 · 9121234567', telHref: 'tel:+989121234567', adminUnreadCount: 3 });
    expect([row.initials, row.avatarColor, others]).toEqual(['20', toDisplayInboxRow(thread('12')).avatarColor, []]);
  });

  it('lists names first, then by number of matches, then the newest', () => {
    const found = [
      thread('a', { matchCount: 1 }),
      thread('b', { matchCount: 1, lastMessageAt: '2026-02-01T10:00:00Z' }),
      thread('c', { matchCount: 3, messageSnippet: 'یافته' }),
      thread('d', { nameMatch: true }),
    ];
    // "d" leads by name, "c" by 3 matches, and "b" beats "a" by date. "c" shows its snippet, "a"
    // the preview from the inbox.
    const rows = searchRows(found, [thread('a', { lastPreview: 'از فهرست' })]);
    expect(ids(rows)).toBe('dcba');
    expect(rows.map(({ preview }) => preview)).toEqual(['سلام', 'یافته', 'سلام', 'از فهرست']);
  });
});
