import { dayKey, persianDay, readMoment, relativeDay, type PersianDay } from '../../core/text/persian-time';
import type { SupportMessage } from './support-records';

/** Place of a bubble among its neighbours of the same sender and day. */
export type MessageGroup = 'single' | 'first' | 'middle' | 'last';

export type ChatDay = { kind: 'day'; key: string } & ({ relativeLabel: string } | PersianDay);

export type ChatTimelineItem<Message = SupportMessage> = ChatDay | { kind: 'message'; message: Message; group: MessageGroup };

interface PlacedMessage<Message = SupportMessage> {
  message: Message;
  /** Null for a message without a readable time: it stands alone and starts no day. */
  day: string | null;
}

const belongTogether = (one?: PlacedMessage, other?: PlacedMessage) =>
  !!one?.day && one.day === other?.day && one.message.senderRole === other.message.senderRole;

function groupOf(previous: PlacedMessage | undefined, current: PlacedMessage, next: PlacedMessage | undefined): MessageGroup {
  const joinsPrevious = belongTogether(previous, current);
  const joinsNext = belongTogether(current, next);
  if (joinsPrevious) return joinsNext ? 'middle' : 'last';
  return joinsNext ? 'first' : 'single';
}

function dayItem(key: string, date: Date): ChatDay {
  const relativeLabel = relativeDay(key);
  return { kind: 'day', key, ...(relativeLabel ? { relativeLabel } : persianDay(date)) };
}

/** The messages, oldest first, with a separator before the first one of each day. */
export function buildChatTimeline<Message extends SupportMessage>(messages: readonly Message[]): ChatTimelineItem<Message>[] {
  const placed = messages.map((message): PlacedMessage<Message> => {
    const date = readMoment(message.createdAt);
    return { message, day: date && dayKey(date) };
  });
  const items: ChatTimelineItem<Message>[] = [];
  let lastDay = '';
  placed.forEach((current, place) => {
    const { message, day } = current;
    if (day && day !== lastDay) {
      items.push(dayItem(day, new Date(message.createdAt)));
      lastDay = day;
    }
    items.push({ kind: 'message', message, group: groupOf(placed[place - 1], current, placed[place + 1]) });
  });
  return items;
}
