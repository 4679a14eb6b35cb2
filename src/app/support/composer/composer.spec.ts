/*
 * Follows a draft from typing to arrival: outgoing freezes what is sent, clearSent takes just that
 * away again, and hasArrived finds it in a thread when no answer came. The second group puts these
 * steps through Drafts and localStorage, where a new instance plays the reopened app and a second
 * Draft with the same key another window. The rest checks upload names and types, the recording
 * time and the offered emojis.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AuthService } from '../../core/session/auth.service';
import { supportFrequentEmojisKey } from '../../core/settings/storage-keys';
import { clearPersonalEntries } from '../../core/storage/local-store';
import { mapMessages } from '../thread/chat-message';
import { formatRecSeconds } from './composer.component';
import { Draft, hasArrived } from './draft';
import { Drafts } from './drafts';
import { emojiCategories } from './emoji-catalogue';
import { FrequentEmojis } from './frequent-emojis';
import { withoutSent } from './without-sent';
import { isImageFile, toUploadFile, type AttachmentKind } from './upload-file';

/**
 * mapMessages turns the number into a string id, so 1 becomes '1'. Without further fields two
 * messages differ in nothing but that id.
 */
const message = (id: number, fields: object = {}) =>
  mapMessages([{ id, senderRole: 'user', senderUserId: 'me', text: 'سلام', createdAt: '2026-01-01T10:00:00Z', ...fields }])[0];

describe('a draft', () => {
  it.each([
    ['سلام', ''],
    ['سلام\nخوبید؟', 'خوبید؟'],
    ['چیز دیگر', 'چیز دیگر'],
  ])('loses only what was sent when the field meanwhile says "%s"', (meanwhile, left) => {
    const draft = new Draft(null);
    draft.write(' سلام ');
    draft.replyTarget.set(message(1));
    const sent = draft.outgoing([]);
    draft.write(meanwhile);
    const laterAnswer = message(2);
    // clearSent compares reply targets by identity: the one that was sent would be dropped, this
    // later object has to stay.
    draft.replyTarget.set(laterAnswer);
    draft.clearSent(sent);
    expect([draft.text(), draft.replyTarget()]).toEqual([left, laterAnswer]);
  });

  // What follows the sent words decides. Cutting "5" from "50 mg" would leave "0 mg", so where the
  // rest could continue a number, a dose or a word, the whole text stays. "warfarin 5 mg" before a
  // new line is complete and goes. withoutSent takes the written text first, the table the sent
  // one.
  it.each([
    ['5', '50 mg', '50 mg'],
    ['5', '5 mg', '5 mg'],
    ['دوز ۵', 'دوز ۵ میلی‌گرم', 'دوز ۵ میلی‌گرم'],
    ['5', '5\nmg', '5\nmg'],
    ['10', '10 000 IU', '10 000 IU'],
    ['paracetamol', 'paracetamol 500 mg', 'paracetamol 500 mg'],
    ['eGFR', 'eGFR < 30', 'eGFR < 30'],
    ['K < 3.5', 'K < 3.5 mmol/L', 'K < 3.5 mmol/L'],
    ['INR 2', 'INR 2 – 3', 'INR 2 – 3'],
    ['یک', 'یک میلی‌گرم', 'یک میلی‌گرم'],
    ['روزی یک', 'روزی یک و نیم قرص', 'روزی یک و نیم قرص'],
    ['heparin', 'heparin (two vials)', 'heparin (two vials)'],
    ['سلام', 'سلامت باشید', 'سلامت باشید'],
    ['سلام', 'سلام\nروز بخیر', 'روز بخیر'],
    ['سلام', 'سلام خوبید؟', 'خوبید؟'],
    ['وقت بخیر', 'وقت بخیر یک سؤال دارم', 'یک سؤال دارم'],
    ['سلام', 'سلام نه، هنوز نیامد', 'نه، هنوز نیامد'],
    ['سلام', 'سلام روز بخیر', 'روز بخیر'],
    ['hello', 'hello a question', 'a question'],
    ['فصل 12', 'فصل 12 باز نمی‌شود', 'باز نمی‌شود'],
    ['سلام', 'سلام – 2 کتاب ندارم', '– 2 کتاب ندارم'],
    ['دو', 'دو تا سه قرص', 'دو تا سه قرص'],
    ['warfarin 5 mg', 'warfarin 5 mg\n2 قرص دیگر', '2 قرص دیگر'],
    ['5 mg', ' 5 mg ', ''],
    ['', ' سلام', ' سلام'],
  ])('"%s" was sent, "%s" stands there: "%s" stays', (sent, written, left) => expect(withoutSent(written, sent)).toBe(left));

  it('goes on with what was typed while a correction was saved', () => {
    const draft = new Draft(null);
    draft.edit.set({ message: message(1), text: '5 mg' });
    draft.write('5 mg روزانه');
    draft.endEdit('2', '5 mg');
    // The typed text is longer than the saved one, so the edit stays open, now with "5 mg" as its
    // message's text.
    draft.endEdit('1', '5 mg');
    expect(draft.edit()).toMatchObject({ message: { id: '1', text: '5 mg' }, text: '5 mg روزانه' });
    draft.endEdit('1', '5 mg روزانه');
    expect(draft.edit()).toBeNull();
  });

  it('waits behind a correction and comes back', () => {
    const draft = new Draft(null);
    draft.write('نیمه‌کاره');
    draft.edit.set({ message: message(1), text: 'سلام' });
    draft.write('سلام!');
    expect(draft.shownText()).toBe('سلام!');
    draft.edit.set(null);
    expect(draft.shownText()).toBe('نیمه‌کاره');
  });

  it.each([
    ['the message itself', message(2), true],
    ['the same words further up', message(1), false],
    ['the same words of another person', message(2, { senderUserId: 'other' }), false],
    ['a picture with the same words', message(2, { imageUrl: '/a.png' }), false],
    ['an answer with the same words', message(2, { replyTo: { id: 9 } }), false],
  ])('finds in its thread: %s', (_name, found, isIt) => {
    const draft = new Draft(null);
    draft.write('سلام ');
    // Message 1 is known at sending, so its id lands in alike and it cannot count as the arrival.
    // Message 2 counts only if sender, kind and answer match too.
    expect(hasArrived(draft.outgoing([message(1)]), 'me', [message(1), found])).toBe(isIt);
  });
});

describe('words that were not sent', () => {
  const drafts = (auth: object) => {
    // A module that has handed out a service cannot be configured again. The reset also makes
    // inject build a new Drafts, so only localStorage carries words over.
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({ providers: [{ provide: AuthService, useValue: auth }] });
    return TestBed.inject(Drafts);
  };
  // session$ never emits, so no Drafts here forgets its threads; another user is played by another
  // username in the key.
  const signedIn = (username: string) => ({ username, session$: new Subject(), whileSameUser: () => () => true });
  const open = (username: string, threadId: string | null) => {
    const opened = drafts(signedIn(username));
    opened.open(threadId);
    return opened.current();
  };

  beforeEach(() => localStorage.clear());

  it('wait for their writer in their own conversation, until somebody signs out', () => {
    open('a', '1').write('برای نفر اول');
    expect([open('a', '1'), open('a', '2'), open('b', '1')].map((draft) => draft.text())).toEqual(['برای نفر اول', '', '']);
    clearPersonalEntries('sign-out');
    expect(open('a', '1').text()).toBe('');
  });

  it('are known again in the thread when the app was closed before the server answered', () => {
    const draft = open('a', null);
    draft.write('سلام');
    draft.unanswered = draft.outgoing([message(1)]);
    const later = open('a', null);
    expect(later.text()).toBe('سلام');
    expect(hasArrived(later.unanswered!, 'me', [message(1)])).toBe(false);
    expect(hasArrived(later.unanswered!, 'me', [message(1), message(2)])).toBe(true);
    later.clearSent(later.unanswered!);
    expect([open('a', null).text(), open('a', null).unanswered]).toEqual(['', null]);
  });

  it('go in every window when they were sent from one', () => {
    const draft = open('a', null);
    draft.write('سلام');
    // A browser fires storage events only in the other windows, not in the one that wrote, so the
    // test dispatches one itself.
    const tell = () => window.dispatchEvent(new StorageEvent('storage', { key: draft.key }));
    const other = new Draft(null, draft.key);
    other.unanswered = other.outgoing([]);
    tell();
    const { unanswered } = draft;
    expect(unanswered?.text).toBe('سلام');
    other.write('سلام\nخوبید؟');
    tell();
    // Both sides carry sentAt 0, so readAgain takes the mark as known and keeps the object. Outbox
    // compares unanswered by identity, and a copy would pass for another message.
    expect(draft.unanswered).toBe(unanswered);
    other.write('سلام');
    other.clearSent(other.unanswered);
    tell();
    expect([draft.text(), draft.unanswered]).toEqual(['', null]);
  });
});

describe('files', () => {
  // Without a type the name's ending decides, and a HEIC picture is declared as image/jpeg.
  // Without a name the kind supplies one, photo.jpg even for a webp.
  it.each<[string, string, AttachmentKind, string, string]>([
    ['scan.HEIC', '', 'image', 'scan.HEIC', 'image/jpeg'],
    ['a.PNG', '', 'image', 'a.PNG', 'image/png'],
    ['', 'image/webp', 'image', 'photo.jpg', 'image/webp'],
    ['', '', 'voice', 'voice.webm', 'audio/webm'],
    ['a.mp3', '', 'voice', 'a.mp3', 'audio/mpeg'],
  ])('"%s" of type "%s" goes out as %s "%s", %s', (name, type, kind, sentName, sentType) => {
    const file = toUploadFile(new File(['x'], name, { type }), kind);
    expect([file?.name, file?.type]).toEqual([sentName, sentType]);
  });

  it('takes no empty file, and no other than pictures', () => {
    expect(toUploadFile(new File([], 'a.png'), 'image')).toBeNull();
    expect([new File(['x'], 'a.pdf', { type: 'application/pdf' }), new File(['x'], 'a.heic')].map(isImageFile)).toEqual([
      false,
      true,
    ]);
  });

  it('counts minutes and seconds', () => expect([5, 65].map(formatRecSeconds)).toEqual(['0:05', '1:05']));
});

describe('emojis', () => {
  // Spreading goes by code point, not by UTF-16 unit, so a heart with its variation selector gives
  // "2764 fe0f".
  const points = (emoji = '') => [...emoji].map((sign) => sign.codePointAt(0)!.toString(16)).join(' ');

  it('come in nine categories, each sign once and whole', () => {
    expect(emojiCategories.map(({ id, emojis }) => [id, emojis.length, points(emojis[0]), points(emojis.at(-1))])).toEqual([
      ['smileys', 99, '1f600', '1f916'],
      ['gestures', 51, '1f44b', '1fa78'],
      ['animals', 91, '1f436', '1f30a'],
      ['food', 111, '1f34f', '1f37c'],
      ['travel', 87, '1f697', '1f301'],
      ['activity', 71, '26bd', '1f9e9'],
      ['objects', 139, '231a', '1faae'],
      ['symbols', 210, '2764 fe0f', '1f51c'],
      ['flags', 67, '1f3f3 fe0f', '1f1f5 1f1ed'],
    ]);
    const all = emojiCategories.flatMap(({ emojis }) => emojis);
    // The nine lengths above add up to 926, so an equal set size proves that no sign occurs twice,
    // within a category or across two.
    expect(new Set(all).size).toBe(926);
    // A property that matches whole sequences needs the v flag, and the anchors refuse a string of
    // two emojis.
    const whole = new RegExp('^\\p{RGI_Emoji}$', 'v');
    expect(all.filter((emoji) => !whole.test(emoji))).toEqual([]);
  });

  const frequent = (stored?: string) => {
    localStorage.clear();
    // The service reads the list once, when it is built, so storage has to be filled before
    // inject.
    if (stored) localStorage.setItem(supportFrequentEmojisKey, stored);
    TestBed.configureTestingModule({ providers: [FrequentEmojis] });
    return TestBed.inject(FrequentEmojis);
  };

  it.each([
    [undefined, 16, '😂'],
    ['{"a":1}', 16, '😂'],
    ['nonsense', 16, '😂'],
    ['[]', 16, '😂'],
    ['[" 🐍 ", 3, " "]', 1, '🐍'],
    [JSON.stringify(emojiCategories[3].emojis.slice(0, 20)), 16, '🍏'],
  ])('last used, stored as %s', (stored, count, first) => {
    const list = frequent(stored).frequentEmojis();
    expect([list.length, list[0]]).toEqual([count, first]);
  });

  it('stand first when used, and only there', () => {
    const choice = frequent();
    // Nine of the 16 defaults are among the 99 signs of the first category, which leaves 90.
    expect(choice.currentCategoryEmojis()).toHaveLength(90);
    // The robot takes the first place and pushes out the last default; the second call only moves
    // a sign already in the list to the front.
    choice.use('🤖');
    choice.use('😂');
    expect(choice.frequentEmojis().slice(0, 3)).toEqual(['😂', '🤖', '❤️']);
    expect(choice.frequentEmojis()).toHaveLength(16);
    // The one that fell out is back in its category.
    expect(choice.currentCategoryEmojis()).toContain('🤔');
    expect(choice.currentCategoryEmojis()).not.toContain('🤖');
    expect(JSON.parse(localStorage.getItem(supportFrequentEmojisKey)!)[0]).toBe('😂');
  });
});
