/*
 * Exercises the session holder against the browser's real localStorage: what it stores, reads back
 * at construction, clears between persons, and picks up from other windows. Tests act through
 * setSession, logout and beginSignOut, then check both the session in memory and the stored keys,
 * since the two can differ while a sign-out runs. Other windows and restored pages are imitated by
 * dispatching events by hand. A closing table pins down how chats are keyed to their owner.
 */
import { TestBed } from '@angular/core/testing';
import { sessionKey } from '../settings/storage-keys';
import { notStoredMessage } from '../texts';
import { CacheService } from '../storage/cache.service';
import { AuthService, isUserProfileComplete, type SessionUser } from './auth.service';
import { medicalAiStorageOwner, medicalAiThreadsKey } from './medical-ai-storage';

const sara: SessionUser = { id: '7', username: 'sara', token: 't1', phone: '0912', isCompleteInfo: false };

describe('AuthService', () => {
  // The service reads the store in its constructor, so the first call in a test fixes the starting
  // session; anything seeded must be in localStorage before it.
  const auth = () => TestBed.inject(AuthService);

  beforeEach(() => localStorage.clear());
  afterEach(() => vi.restoreAllMocks());

  it("builds the body that the server reads: a fixed order, the call's own fields laid over it", () => {
    auth().setSession({ user: sara });
    const payload = auth().buildApiPayload({ version: 'v', bookId: 'b1' });
    // Laying a field over an existing one keeps its place: the caller's version stays eleventh,
    // while the new bookId goes last.
    expect(Object.keys(payload).join()).toBe(
      'username,token,phone,userId,deviceId,sessionId,platform,manufacturer,osVersion,appVersion,version,deviceInfo,bookId',
    );
    expect(payload).toMatchObject({ username: 'sara', userId: '7', sessionId: null, appVersion: '7.1.238', version: 'v' });
    auth().logout();
    expect(Object.keys(auth().buildApiPayload({ bookId: 'b1' }))).toEqual(['username', 'deviceId', 'platform', 'bookId']);
    // Without a session this builder yields blanks, whereas buildApiPayload switches to the short
    // guest body.
    expect(auth().buildAuthenticatedPayload()).toMatchObject({ username: '', token: '', phone: '', userId: '', sessionId: null });
  });

  // The last column says whether the key survives. A parsed session lacking a user name is
  // removed, but text that cannot be parsed returns earlier and is left in place.
  it.each([
    ['a session', JSON.stringify({ user: sara, osVersion: 'old' }), 'sara', true],
    ['one without a user name', JSON.stringify({ user: { token: 't' } }), '', false],
    ['unreadable text', '{"user":', '', true],
  ])('starts from %s in the store', (_, stored, username, kept) => {
    localStorage.setItem(sessionKey, stored);
    expect(auth().username).toBe(username);
    // Device fields are stamped afresh on reading, so the stored 'old' never reaches the session.
    expect(auth().session?.osVersion).not.toBe('old');
    expect(localStorage.getItem(sessionKey) !== null).toBe(kept);
  });

  it('recomputes whether the profile is complete', () => {
    auth().updateSessionUser({ firstName: 'Nobody' });
    expect(auth().session).toBeNull();
    auth().setSession({ user: sara });
    // The false passed in is overruled: both names and the expertise come from here, the phone
    // 0912 from the session, so the profile counts as complete.
    auth().updateSessionUser({ firstName: 'سارا', lastName: 'راد', expertiseId: '3', isCompleteInfo: false });
    expect(auth().session?.user.isCompleteInfo).toBe(true);
    expect(isUserProfileComplete({ ...auth().session?.user, firstName: '  ' })).toBe(false);
  });

  it('leaves nothing of one person to the next', () => {
    const cache = TestBed.inject(CacheService);
    const fill = () => ['dashboard:history', 'library:books:'].forEach((key) => cache.set(key, ['x']));
    const left = () => ['dashboard:history', 'library:books:'].map((key) => cache.get(key) !== null);

    auth().setSession({ user: sara });
    const isSara = auth().whileSameUser();
    fill();
    // A new token under the same id 7 is still the same person, so the cache stays. With id 8 the
    // history goes, but the library entry is nobody's own and remains.
    auth().setSession({ user: { ...sara, token: 't2' } });
    expect([isSara(), left()]).toEqual([true, [true, true]]);
    auth().setSession({ user: { ...sara, id: '8' } });
    expect([isSara(), left()]).toEqual([false, [false, true]]);

    fill();
    // These chats belong to id:1, not to the id 8 signed in: a sign-out clears chats of other
    // owners too.
    localStorage.setItem(medicalAiThreadsKey('id:1'), '[]');
    auth().logout();
    expect(left()).toEqual([false, true]);
    expect(localStorage.getItem(medicalAiThreadsKey('id:1'))).toBeNull();
  });

  it('follows whoever signs out or in in another window', () => {
    auth().setSession({ user: sara });
    const seen: (string | undefined)[] = [];
    auth().session$.subscribe((session) => seen.push(session?.user.username));
    const elsewhere = (user?: SessionUser) => {
      if (user) localStorage.setItem(sessionKey, JSON.stringify({ user }));
      else localStorage.removeItem(sessionKey);
      // Browsers send this event to the other windows, not to the one that wrote, so it has to be
      // dispatched here.
      window.dispatchEvent(new StorageEvent('storage', { key: sessionKey }));
    };
    elsewhere(sara);
    elsewhere();
    elsewhere(sara);
    elsewhere();
    elsewhere({ ...sara, id: '8', username: 'reza' });
    // The first 'sara' comes from subscribing; the first call finds an equal user and announces
    // nothing.
    expect(seen).toEqual(['sara', undefined, 'sara', undefined, 'reza']);
  });

  it('stores nothing of a session that is being ended, and a start in between clears what is left', () => {
    const chats = medicalAiThreadsKey('id:7');
    // Resetting the test module drops the instance, so the next one reads the store as after a
    // reload.
    const startAgain = () => TestBed.resetTestingModule().inject(AuthService);
    auth().setSession({ user: sara });
    localStorage.setItem(chats, '[]');
    auth().beginSignOut();
    auth().updateSessionUser({ firstName: 'late' });
    // The name is still there for the last calls, yet holds refuses t1, so a late answer cannot
    // renew the session.
    expect([auth().username, auth().holds('t1')]).toEqual(['sara', false]);
    expect([localStorage.getItem(sessionKey), localStorage.getItem(chats)]).toEqual([null, '[]']);
    expect(startAgain().session).toBeNull();
    expect(localStorage.getItem(chats)).toBeNull();
    // Whoever signs in meanwhile stays.
    auth().setSession({ user: sara });
    auth().beginSignOut();
    // Storing the new session also removes the sign-out marker; if it stayed, the next start would
    // clear personal entries again.
    auth().setSession({ user: { ...sara, id: '8' } });
    expect(startAgain().session?.user.id).toBe('8');
  });

  it('shows nobody who has left when the browser brings a page back as it was', () => {
    auth().setSession({ user: sara });
    // Removal in the same window raises no storage event, so the page event alone has to bring the
    // change in.
    localStorage.removeItem(sessionKey);
    window.dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }));
    expect(auth().session).toBeNull();
  });

  it('keeps the old session when the new one cannot be stored', () => {
    auth().setSession({ user: sara });
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
      throw new DOMException('', 'QuotaExceededError');
    });
    // Storing comes before announcing, so the failure leaves t1 in memory.
    expect(() => auth().setSession({ user: { ...sara, token: 't2' } })).toThrow(notStoredMessage);
    expect(auth().session?.user.token).toBe('t1');
  });
});

// The id wins over the phone and the phone over the user name; a blank id counts as none, and
// 'guest' gets no prefix.
it.each([
  [{ id: ' 5 ', phone: '09' }, 'id:5'],
  [{ id: ' ', phone: '09' }, 'phone:09'],
  [{ username: 'sara' }, 'user:sara'],
  [{ username: 'guest' }, 'guest'],
])('files the chats of %o under %s', (user, owner) => {
  expect(medicalAiStorageOwner({ user } as never)).toBe(owner);
});
