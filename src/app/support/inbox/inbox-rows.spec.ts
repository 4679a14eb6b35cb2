import type { SupportInboxThread } from '../client/support-records';
import { hasMoreThreads, mergeInboxHead, searchRows, toDisplayInboxRow } from './inbox-rows';

const thread = (threadId: string, fields: Partial<SupportInboxThread> = {}): SupportInboxThread => ({
  threadId,
  userId: threadId,
  userName: threadId,
  username: 'sara ',
  phone: '09121234567',
  lastMessageAt: '2026-01-01T10:00:00Z',
  lastPreview: 'سلام',
  adminUnreadCount: 0,
  ...fields,
});
const ids = (threads: readonly SupportInboxThread[]) => threads.map(({ threadId }) => threadId).join('');
const threads = (count: number) => Array.from({ length: count }, (_, place) => thread(`t${place}`));

describe('the inbox', () => {
  it('moves who wrote again to the top and keeps what was paged in', () => {
    expect(ids(mergeInboxHead([thread('a'), thread('b'), thread('c')], [thread('b'), thread('a')]))).toBe('bac');
    expect(ids(mergeInboxHead([thread('a')], []))).toBe('a');
  });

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

  it('lists names first, then by number of matches, then the newest', () => {
    const found = [
      thread('a', { matchCount: 1 }),
      thread('b', { matchCount: 1, lastMessageAt: '2026-02-01T10:00:00Z' }),
      thread('c', { matchCount: 3, messageSnippet: 'یافته' }),
      thread('d', { nameMatch: true }),
    ];
    const rows = searchRows(found, [thread('a', { lastPreview: 'از فهرست' })]);
    expect(ids(rows)).toBe('dcba');
    expect(rows.map(({ preview }) => preview)).toEqual(['سلام', 'یافته', 'سلام', 'از فهرست']);
  });
});
