/*
 * Checks where the tooltip lands for different targets, and how tours end, are remembered and give
 * way. The first part calls placeTooltip as a plain function, while the second starts real tours
 * in the document and steers them with key events. Because marks and the tour's element outlast a
 * test, storage is emptied before each service test and a running tour is stopped after it.
 */
import { TestBed } from '@angular/core/testing';
import { placeTooltip } from './place-tooltip';
import { SpotlightTourService } from './spotlight-tour.service';

const screen = { width: 400, height: 800 };
const tooltip = { width: 300, height: 160 };

// For the target near the bottom, padding 8 makes a hole from 692 to 768. The 32 pixels below are
// too few for 160 + 12, so the tooltip goes above, at 692 - 160 - 12 = 520. For the full screen
// the computed top of 820 is held back to 800 - 160 - 12 = 628.
it.each([
  ['nothing to light', null, { top: 320, left: 50 }],
  ['a target near the top', { top: 40, left: 20, width: 360, height: 100 }, { top: 160, left: 50 }],
  ['a target near the bottom', { top: 700, left: 20, width: 360, height: 60 }, { top: 520, left: 50 }],
  ['a target at the side', { top: 40, left: 0, width: 40, height: 40 }, { top: 100, left: 12 }],
  ['a target that fills the screen', { top: 0, left: 0, width: 400, height: 800 }, { top: 628, left: 50 }],
])('places the tooltip for %s', (_, target, expected) => {
  expect(placeTooltip(screen, tooltip, target, 8).tooltip).toEqual(expected);
});

describe('SpotlightTourService', () => {
  let tours: SpotlightTourService;
  const steps = [
    { title: '<b>One</b>', content: 'first' },
    { title: 'Two', content: 'last' },
  ];
  const dialog = () => document.querySelector('dialog');
  // The component listens on the document; the tick then renders the new step.
  const press = (key: string) => {
    document.dispatchEvent(new KeyboardEvent('keydown', { key }));
    TestBed.tick();
  };

  beforeEach(() => {
    localStorage.clear();
    tours = TestBed.inject(SpotlightTourService);
  });
  afterEach(() => tours.stop());

  it('ends as completed past the last step and is not offered again unless forced', async () => {
    const ended = tours.start(steps, { id: 't' });
    TestBed.tick();
    // The tags are expected as visible characters: a title is text, not markup.
    expect(dialog()!.querySelector('h2')!.textContent).toBe('<b>One</b>');
    expect(document.activeElement!.textContent).toBe('بعدی');
    await expect(tours.start(steps)).resolves.toBe(false);
    // Has no effect on the first step, since index -1 is ignored, so the next key leads to step 2.
    press('ArrowRight');
    press('ArrowLeft');
    expect(dialog()!.textContent).toContain('2 / 2');
    // Index 2 equals the number of steps, which ends the tour as completed.
    press('ArrowLeft');
    await expect(ended).resolves.toBe(true);
    expect(dialog()).toBeNull();

    await expect(tours.start(steps, { id: 't' })).resolves.toBe(false);
    const forced = tours.start(steps, { id: 't', force: true });
    tours.stop();
    await expect(forced).resolves.toBe(false);
    tours.reset('t');
    expect(tours.isCompleted('t')).toBe(false);
  });

  // Both endings resolve to false but leave the mark.
  it.each([
    ['Escape', () => press('Escape')],
    ['stop', () => tours.stop()],
  ])('counts as seen when it ends by %s', async (_, end) => {
    const ended = tours.start(steps, { id: 't' });
    TestBed.tick();
    end();
    await expect(ended).resolves.toBe(false);
    expect(tours.isCompleted('t')).toBe(true);
  });

  it('gives way to an update, and is offered again', async () => {
    const update = document.createElement('ion-modal');
    update.className = 'force-update-modal';
    const ended = tours.start(steps, { id: 't' });
    // Added after the start, which would otherwise refuse; the tour notices it in its next
    // animation frame.
    document.body.append(update);
    await expect(ended).resolves.toBe(false);
    // Refused because the update still stands there, not because of a mark.
    await expect(tours.start(steps, { id: 't' })).resolves.toBe(false);
    expect([dialog(), tours.isCompleted('t')]).toEqual([null, false]);
    update.remove();
    void tours.start(steps, { id: 't' });
    expect(tours.isActive).toBe(true);
  });

  it('shows nothing without steps', async () => {
    await expect(tours.start([])).resolves.toBe(false);
    expect(tours.isActive).toBe(false);
  });
});
