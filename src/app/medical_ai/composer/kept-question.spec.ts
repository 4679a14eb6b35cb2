/*
 * Checks how an unsent question passes between windows, all of them played within one page. The
 * helpers load and close swap the window name in sessionStorage and put back entries in
 * localStorage, while opened remembers the names by place: load(0) is the first window again,
 * load() a new one.
 */
import { TestBed } from '@angular/core/testing';
import { medicalAiDraftPrefix, windowNameKey } from '../../core/settings/storage-keys';
import { MedicalAiChatService } from '../medical-ai-chat.service';
import { KeptQuestion } from './kept-question';

describe('KeptQuestion', () => {
  const opened: string[] = [];
  let owner: string;

  beforeEach(() => {
    localStorage.clear();
    sessionStorage.clear();
    owner = 'id:1';
    const chat = { getOwnerKey: () => owner };
    TestBed.configureTestingModule({ providers: [{ provide: MedicalAiChatService, useValue: chat }] });
    opened.length = 0;
  });

  /** The page as it is loaded in a new window, or again in one of the earlier ones. */
  const load = (place = opened.length) => {
    sessionStorage.clear();
    if (opened[place]) sessionStorage.setItem(windowNameKey, opened[place]);
    const kept = TestBed.runInInjectionContext(() => new KeptQuestion());
    opened[place] = sessionStorage.getItem(windowNameKey)!;
    return kept;
  };
  const close = (kept: KeptQuestion) => {
    // Of all windows here only this one hears it.
    const others = Object.entries(localStorage).filter(
      ([key]) => !key.endsWith((kept as never as { windowName: string }).windowName),
    );
    // Every instance made so far listens on this same page and marks its question as left, so the
    // entries of the other windows are put back afterwards.
    dispatchEvent(new PageTransitionEvent('pagehide'));
    others.forEach(([key, text]) => localStorage.setItem(key, text));
  };

  it('keeps the questions of two windows apart, and each with its conversation', () => {
    const one = load();
    one.write('patient a', '500 mg');
    const two = load();
    expect(two.read()).toBeNull();
    two.write('patient b', '5 mg');
    close(one);
    expect(load(0).read()).toMatchObject({ threadId: 'patient a', text: '500 mg' });
    expect(load(1).read()).toMatchObject({ threadId: 'patient b', text: '5 mg' });
  });

  it('gives what a closed window left to the next new one, once, and to nobody else', () => {
    const one = load();
    one.write('patient a', '500 mg');
    close(one);
    // Begins with the first owner's key on purpose: comparing beginnings without the separator
    // would hand over a stranger's question.
    owner = 'id:12';
    expect(load().read()).toBeNull();
    owner = 'id:1';
    const next = load();
    expect(next.read()).toMatchObject({ threadId: 'patient a', text: '500 mg' });
    expect(load().read()).toBeNull();
    next.write('patient a', ' ');
    // Blank text removes the entry, and an empty store shows that the closed window's entry went
    // away when it was taken over.
    expect([next.read(), localStorage.length]).toEqual([null, 0]);
  });

  it('takes over what earlier versions kept', () => {
    // The old key has no window name. A bare 5 is also valid JSON, but a number without a text
    // field, so it must be read as plain text.
    localStorage.setItem(`${medicalAiDraftPrefix}id:1`, '5');
    expect(load().read()).toMatchObject({ threadId: '', text: '5' });
    expect(load().read()).toBeNull();
  });
});
