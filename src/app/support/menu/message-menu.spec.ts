/*
 * Checks where the menu opens and how saved media are named.
 */
import { mapMessages } from '../thread/chat-message';
import { mediaDownloadName, menuPlace } from './message-menu';

describe('the menu of a message', () => {
  // In a window of 360 by 800, x 300 would end at 500, past 352, so it becomes 360 - 200 - 8 =
  // 152.
  it.each([
    [300, 100, 152, 100],
    [2, 3, 8, 8],
    [100, 700, 100, 572],
  ])('asked for at %d, %d it opens at %d, %d', (x, y, left, top) => {
    expect(menuPlace(x, y, 360, 800)).toEqual({ x: left, y: top });
  });

  // A path ending in a slash has an empty last part, so the id names the file.
  it.each([
    [{ voiceUrl: '/files/clip.ogg' }, 'clip.ogg'],
    [{ voiceUrl: '/files/' }, 'support-voice-5.webm'],
    [{ imageUrl: '/files/' }, 'support-image-5.webp'],
  ])('saves %j as %s', (fields, name) => {
    const [message] = mapMessages([{ id: 5, senderRole: 'user', text: '', createdAt: '', ...fields }]);
    expect(mediaDownloadName(message)).toBe(name);
  });
});
