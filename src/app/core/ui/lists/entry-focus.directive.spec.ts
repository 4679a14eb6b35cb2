/*
 * Presses a button of an entry, then moves, removes or locks it and checks where the focus ends
 * up. `Shelf` draws two lists inside one `appEntryFocus`; an entry that changes lists gets new
 * elements there, so only `data-entry` still tells which one it is. `press` builds the page,
 * clicks with `detail` 0 for a key or 1 for a finger, and returns what a case needs to go on.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EntryFocusDirective } from './entry-focus.directive';

@Component({
  imports: [EntryFocusDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <input />
    <div appEntryFocus>
      @for (list of lists(); track $index) {
        @for (name of list; track name) {
          <p [attr.data-entry]="name">
            <button>Open</button><button [id]="name" [disabled]="locked()">{{ name }}</button>
          </p>
        }
      }
    </div>
  `,
})
class Shelf {
  readonly lists = signal<string[][]>([[], ['a', 'b', 'c']]);
  readonly locked = signal(false);
}

describe('EntryFocusDirective', () => {
  // An element without an id is told by its tag name: `body` means that nothing has the focus, and
  // landing on `Open` gives `button`, which no case accepts.
  const focused = () => document.activeElement?.id || document.activeElement?.localName;

  async function press(name: string, detail = 0) {
    const fixture = TestBed.createComponent(Shelf);
    document.body.append(fixture.nativeElement);
    await fixture.whenStable();
    const button = document.getElementById(name)!;
    button.focus();
    button.dispatchEvent(new MouseEvent('click', { detail, bubbles: true }));
    const { lists, locked } = fixture.componentInstance;
    const show = async (...names: string[][]) => {
      lists.set(names);
      await fixture.whenStable();
      // The directive hears of changes through a `MutationObserver`, which answers in a microtask;
      // this leaves it one before the focus is read.
      await Promise.resolve();
      return focused();
    };
    return { show, locked, fixture };
  }

  // The pressed `b` has place 1. It is found by its name in the first case; with `a` and `c` left,
  // place 1 is `c`; with `a` alone that place is empty and the last entry is taken.
  it.each([
    ['the entry that moved to another list', [['b'], ['a', 'c']], 'b'],
    ['the one that took its place', [[], ['a', 'c']], 'c'],
    ['the last one', [[], ['a']], 'a'],
  ])('leads the keyboard to %s', async (_name, lists, expected) => {
    const { show } = await press('b');
    expect(await show(...lists)).toBe(expected);
  });

  it('comes back to a button that was locked for a while', async () => {
    const { locked, fixture } = await press('b');
    locked.set(true);
    await expect.poll(focused).toBe('body');
    // The lock was noted as `wasLocked`. Without that note, a button that is still there would not
    // be given the focus again.
    locked.set(false);
    await fixture.whenStable();
    await expect.poll(focused).toBe('b');
  });

  it('takes it from nobody who has gone elsewhere, and moves no finger’s page', async () => {
    const { show } = await press('b');
    document.querySelector('input')!.focus();
    expect(await show(['b'], ['a', 'c'])).toBe('input');
    // A click with `detail` 1 is not remembered, so the focus stays on the body once the button is
    // gone.
    const touched = await press('b', 1);
    expect(await touched.show(['b'], ['a', 'c'])).toBe('body');
  });
});
