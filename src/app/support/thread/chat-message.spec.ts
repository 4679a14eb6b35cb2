/*
 * Pins down how server records become chat messages, and how lists of them are ordered, merged and
 * compared. Most cases send plain records through mapMessages first, as the other functions expect
 * its output: ids as text, gaps filled. Identity matters as much as content, since a message that
 * did not change has to stay the same object.
 */
import type { SupportUser } from '../client/support-records';
import {
  canDeleteMessage,
  canEditMessage,
  keepUnchanged,
  mapMessages,
  mergeMessages,
  replyPreviewText,
  sortMessages,
  withChange,
} from './chat-message';

const me: SupportUser = { id: '7', name: 'سارا', role: 0, isAdmin: false };
/**
 * The id becomes the last digit of the minute, so ids 1 to 9 give readable times in rising order.
 * The sender is the number 7 while the user's id is the text '7'; they match because mapping makes
 * texts of ids.
 */
const record = (id: number, fields: object = {}) => ({
  id,
  senderRole: 'user',
  senderUserId: 7,
  text: `m${id}`,
  createdAt: `2026-01-01T10:0${id}:00Z`,
  ...fields,
});

describe('messages of a thread', () => {
  it('reads whatever the server left open', () => {
    const [message] = mapMessages([{ ...record(1), senderRole: 'robot', status: 'lost' as 'sent', replyTo: { id: '' } }]);
    expect(message).toMatchObject({ id: '1', senderRole: 'user', senderUserId: '7', status: undefined, replyTo: null });
    expect(mapMessages(null)).toEqual([]);
  });

  it('puts fresh messages in by time, each id once, and keeps the order of equal times', () => {
    // Message 4 shares the time of 3. The edited 3 keeps its old place in the Map and the sort is
    // stable, so it stays ahead of 4.
    const shown = mapMessages([record(1), record(3), record(4, { createdAt: record(3).createdAt })]);
    const merged = mergeMessages(shown, mapMessages([record(2), record(3, { text: 'edited' })]));
    expect(merged.map(({ text }) => text)).toEqual(['m1', 'm2', 'edited', 'm4']);
  });

  it('sorts whatever order the server gave, and keeps a message without a time behind its neighbour', () => {
    // The message without a time borrows that of record 3 before it, and so moves to the end
    // together with it.
    const received = mapMessages([record(3), record(4, { createdAt: '' }), record(1), record(2)]);
    expect(sortMessages(received).map(({ text }) => text)).toEqual(['m1', 'm2', 'm3', 'm4']);
  });

  it.each([
    [{ status: 'read' }, true],
    [{ text: 'x' }, true],
    [{ isDeleted: true }, true],
    [{ editedAt: '2026-01-01' }, true],
    [{}, false],
  ])('sees with %j whether anything changed, and keeps what did not', (fields, isChange) => {
    const shown = mapMessages([record(1), record(2)]);
    const fresh = mapMessages([record(1), record(2, fields)]);
    const kept = keepUnchanged(shown, fresh);
    expect(kept !== shown).toBe(isChange);
    expect([kept[0] === shown[0], kept[1] === shown[1]]).toEqual([true, !isChange]);
  });

  it('takes a deletion over without losing the read mark', () => {
    const [shown] = mapMessages([record(1, { status: 'read' })]);
    // The record says "sent", but withChange puts the shown status back last.
    const changed = withChange(shown, { ...record(1), text: '', isDeleted: true, status: 'sent' });
    expect(changed).toMatchObject({ status: 'read', isDeleted: true, text: '' });
  });

  it.each([
    [{}, true, true],
    [{ senderUserId: 8 }, false, false],
    [{ isDeleted: true }, false, false],
    [{ imageUrl: '/a.png' }, false, true],
    [{ text: '  ' }, false, true],
  ])('lets its writer change %j: %s, delete it: %s', (fields, canEdit, canDelete) => {
    const [message] = mapMessages([record(1, fields)]);
    expect([canEditMessage(me, message), canDeleteMessage(me, message)]).toEqual([canEdit, canDelete]);
  });

  it.each([
    [' [تصویر] ', null, 'تصویر'],
    ['[ویس]', null, 'ویس'],
    ['سلام', null, 'سلام'],
    ['', '/a.png', 'تصویر'],
    ['', null, 'پیام'],
  ])('quotes "%s"', (preview, imageUrl, shown) => {
    expect(replyPreviewText({ id: '1', senderRole: 'user', preview, imageUrl })).toBe(shown);
  });
});
