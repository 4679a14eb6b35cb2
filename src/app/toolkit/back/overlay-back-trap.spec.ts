/*
 * Plays a page with three overlays against the browser's real history and a simulated phone
 * button. Opening and closing go through the trap as a page would do it, and the tests compare
 * what is open, the current history entry and how often the page was left. Steps back are
 * asynchronous, so each has to settle before the next check.
 */
import { Capacitor } from '@capacitor/core';
import { Subject } from 'rxjs';
import { OverlayBackTrap, type OverlayBackLayer } from './overlay-back-trap';

describe('Back on a page with overlays', () => {
  let open: string[];
  let left: number;
  let trap: OverlayBackTrap;
  const backButton = new Subject<void>();

  // Reports a closing only when it did not come from Back; the trap counts the others itself, and
  // a second report would count them twice.
  const layer = (name: string): OverlayBackLayer => ({
    isOpen: () => open.includes(name),
    close: (fromBack) => {
      open = open.filter((other) => other !== name);
      if (!fromBack) trap.notifyOverlayClosed();
    },
  });
  // The order here decides which overlay is topmost, not the order of opening: `image` closes
  // before `notes` even when `notes` was opened later.
  const layers = ['notes', 'table', 'image'].map(layer);
  const openOverlay = (name: string) => {
    open.push(name);
    trap.notifyOverlayOpened();
  };
  const closeByButton = (index: number) => layers[index].close(false);
  /** The browser takes its time to step back, and more of it on a busy machine. */
  const settled = () => vi.waitUntil(() => !trap.isSteppingBack);
  // The listener is added before the step, so the event cannot be missed.
  const browserBack = async () => {
    const stepped = new Promise((resolve) => window.addEventListener('popstate', resolve, { once: true }));
    history.back();
    await stepped;
    await settled();
  };

  beforeEach(() => {
    open = [];
    left = 0;
    history.pushState('page before', '');
    history.pushState('reader', '');
    const platform = { backButton: { subscribeWithPriority: (_: number, act: () => void) => backButton.subscribe(act) } };
    trap = new OverlayBackTrap({ platform: platform as never, getLayers: () => layers, onScreenBack: () => left++ });
    trap.bind();
  });

  afterEach(() => {
    trap.unbind();
    vi.restoreAllMocks();
  });

  it('closes the topmost first and leaves the page last', async () => {
    openOverlay('image');
    openOverlay('notes');
    expect(history.state).toEqual({ talvoraReaderOverlay: true });
    await browserBack();
    expect(open).toEqual(['notes']);
    await browserBack();
    expect([open, history.state]).toEqual([[], 'reader']);
    await browserBack();
    expect([history.state, left]).toEqual(['page before', 0]);
  });

  // When one replaces another, the new overlay is counted while the old entry is still being taken
  // back; its own entry is pushed after that step. When both close at once, the second step back
  // starts as the first arrives.
  it.each<[string, () => void, string[]]>([
    ['one was closed by its button', () => closeByButton(1), ['notes']],
    ['both were closed in one go', () => [1, 0].forEach(closeByButton), []],
    ['one took the place of the other', () => (closeByButton(1), openOverlay('image')), ['notes', 'image']],
    ['the page’s own back button closed one', () => expect(trap.handleScreenBack()).toBe(true), ['notes']],
    ['the phone’s back button closed one', () => backButton.next(), ['notes']],
  ])('has no press without effect after %s', async (_, act, stillOpen) => {
    openOverlay('notes');
    openOverlay('table');
    act();
    await settled();
    expect([open, left]).toEqual([stillOpen, 0]);
    for (let left = stillOpen.length; left > 0; left--) await browserBack();
    expect([open, history.state]).toEqual([[], 'reader']);
    expect(trap.handleScreenBack()).toBe(false);
  });

  it('needs no history on a phone, where it also leaves the page', () => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    openOverlay('table');
    expect(history.state).toBe('reader');
    backButton.next();
    expect([open, left]).toEqual([[], 0]);
    backButton.next();
    expect(left).toBe(1);
    trap.unbind();
    backButton.next();
    expect(left).toBe(1);
  });
});
