/*
 * Checks the pure helpers behind the chat and the inbox: times, day separators and groups, links,
 * writing direction, previews, initials, colours and badges. The clock stands still at `now`, so
 * "today" and "yesterday" have fixed answers. Most cases are tables of input and expected output,
 * and `message` fills in the fields that a case does not care about.
 */
import { detectTextDirection, hasOpenSupportFlag, linkifyText, messagePreviewText } from './chat-text';
import { buildChatTimeline } from './chat-timeline';
import { avatarColor, avatarInitials, formatUnreadBadge } from './inbox-row';
import { formatConversationTime, formatPersianTime, toPersianDigits } from '../../core/text/persian-time';
import type { SupportMessage } from './support-records';

// Half past midnight in Tehran, still the evening before in London.
const now = new Date('2026-07-15T21:00:00Z');
// Only `Date` is replaced; timers and promises keep running as usual.
beforeEach(() => void vi.useFakeTimers({ now, toFake: ['Date'] }));
afterEach(() => void vi.useRealTimers());

const message = (fields: Partial<SupportMessage>): SupportMessage => ({
  id: 1,
  senderRole: 'user',
  text: '',
  createdAt: now.toISOString(),
  ...fields,
});

describe('times of the chat', () => {
  // Tehran is 3:30 ahead of UTC, so 20:15Z is 23:45 of the day before `now` and the inbox says
  // yesterday, while 20:45Z is 00:15 of the same day. The year is written only when it is not the
  // current Persian one. Unreadable and missing dates give empty texts.
  it.each([
    ['2026-07-15T20:45:00Z', '۰۰:۱۵', '۰۰:۱۵'],
    ['2026-07-15T20:15:00Z', 'دیروز', '۲۳:۴۵'],
    ['2026-04-10T08:00:00Z', '۲۱ فروردین', '۱۱:۳۰'],
    ['2025-02-10T08:00:00Z', '۲۲ بهمن ۱۴۰۳', '۱۱:۳۰'],
    ['no date', '', ''],
    [null, '', ''],
  ])('%s', (value, inInbox, onMessage) => {
    expect([formatConversationTime(value), formatPersianTime(value)]).toEqual([inInbox, onMessage]);
  });
});

describe('buildChatTimeline', () => {
  // Flattens the timeline to one string per item: the group position of a message, or the label of
  // a day.
  const timeline = (...messages: [role: string, at: string][]) =>
    buildChatTimeline(messages.map(([senderRole, createdAt]) => message({ senderRole, createdAt }))).map((item) =>
      item.kind === 'message'
        ? item.group
        : 'relativeLabel' in item
          ? item.relativeLabel
          : `${item.day} ${item.month} ${item.year ?? ''}`,
    );

  // Midnight in Tehran is 20:30Z: the message of 20:28 belongs to yesterday and the one of 20:32
  // opens today. The admin's message ends the user's group.
  it('starts a day at midnight in Tehran and groups what one sender wrote on it', () => {
    const messages = timeline(
      ['user', '2025-02-10T08:00:00Z'],
      ['user', '2026-07-15T20:28:00Z'],
      ['user', '2026-07-15T20:32:00Z'],
      ['user', '2026-07-15T20:33:00Z'],
      ['user', '2026-07-15T20:34:00Z'],
      ['admin', '2026-07-15T20:35:00Z'],
    );
    expect(messages).toEqual(['۲۲ بهمن ۱۴۰۳', 'single', 'دیروز', 'single', 'امروز', 'first', 'middle', 'last', 'single']);
  });

  // The two dated messages are a minute apart and would be "first" and "last" if the one between
  // them did not break the group. It brings no day label either.
  it('lets a message without a time stand alone', () => {
    expect(timeline(['user', '2026-07-15T20:33:00Z'], ['user', ''], ['user', '2026-07-15T20:34:00Z'])).toEqual([
      'امروز',
      'single',
      'single',
      'single',
    ]);
  });
});

describe('texts of a message', () => {
  // Closing punctuation stays outside the link but is kept as text, and a bare scheme is no link.
  it.each([
    ['see https://a.example/x?y=1.', ['see ', '<https://a.example/x?y=1>', '.']],
    ['(HTTPS://a.example) و http://b.example!', ['(', '<HTTPS://a.example>', ') و ', '<http://b.example>', '!']],
    ['نشانی: http://', ['نشانی: http://']],
    ['', ['']],
  ])('finds the links in "%s" and loses no character', (text, parts) => {
    const segments = linkifyText(text);
    expect(segments.map(({ type, value }) => (type === 'url' ? `<${value}>` : value))).toEqual(parts);
    expect(segments.map(({ value }) => value).join('')).toBe(text);
  });

  // The first letter or digit decides, and a Persian digit counts as right-to-left. With neither,
  // the answer is "rtl".
  it.each([
    ['  (سلام', 'rtl'],
    ['@sara سلام', 'ltr'],
    ['۵ mg', 'rtl'],
    ['5 میلی‌گرم', 'ltr'],
    ['!!! 🙂', 'rtl'],
    ['', 'rtl'],
  ])('writes "%s" %s', (text, direction) => expect(detectTextDirection(text)).toBe(direction));

  // The first line that is not blank is taken and trimmed; 100 characters are cut to 92 and an
  // ellipsis.
  it.each([
    [{ text: ' \r\n\n دوم \r\nسوم' }, 'دوم'],
    [{ text: 'x'.repeat(100) }, `${'x'.repeat(92)}…`],
    [{ imageUrl: '/a.png' }, 'تصویر'],
    [{ voiceUrl: '/a.webm' }, 'ویس'],
    [{}, 'پیام'],
  ])('previews %j', (fields, preview) => expect(messagePreviewText(message(fields))).toBe(preview));

  it.each([
    ['?a=1&openSupport=1', true],
    ['openSupport=1', true],
    ['?openSupport=true', false],
    ['', false],
  ])('reads "%s"', (query, isOpen) => expect(hasOpenSupportFlag(query)).toBe(isOpen));
});

describe('a row of the inbox', () => {
  it.each([
    ['سارا احمدی', 'سا'],
    ['ali', 'AL'],
    ['', 'کا'],
    ['   ', 'ک'],
  ])('initials of "%s"', (name, initials) => {
    expect(avatarInitials(name)).toBe(initials);
  });

  // The colour follows from the name alone, so a change in how it is computed would repaint known
  // people.
  it.each([
    ['', '#e5ca77'],
    ['Ali', '#ee7aae'],
    ['4e6352b5e4fb64e9880d7e9d', '#3390ec'],
  ])('colour of "%s"', (name, colour) => {
    expect(avatarColor(name)).toBe(colour);
  });

  it.each([
    [0, ''],
    [NaN, ''],
    [5, '۵'],
    [99, '۹۹'],
    [100, '۹۹+'],
  ])('badge of %d', (count, badge) => {
    expect(formatUnreadBadge(count)).toBe(badge);
  });

  it('writes Persian digits', () => expect(toPersianDigits('v2024 ۵')).toBe('v۲۰۲۴ ۵'));
});
