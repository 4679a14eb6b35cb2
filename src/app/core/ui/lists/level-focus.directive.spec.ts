/*
 * Walks from one level of contents to another and checks which element has the focus once the new
 * rows are drawn. `Contents` sets its rows to `null` when one is pressed, which takes that row
 * away until the next level is set. `walkInto` goes through this once and tells the focused
 * element by its text, or by its tag name where it has none.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { LevelFocusDirective } from './level-focus.directive';

@Component({
  imports: [LevelFocusDirective],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <input />
    <div [appLevelFocus]="rows()">
      @if (rows() !== first) {
        <button>up</button>
      }
      @for (row of rows(); track row) {
        <button class="row" (click)="rows.set(null)">{{ row }}</button>
      }
    </div>
  `,
})
class Contents {
  /**
   * The template compares by identity: `up` is missing only while this very array is shown, and a
   * new array with equal rows brings it in.
   */
  readonly first = ['a', 'b'];
  readonly rows = signal<string[] | null>(this.first);
}

describe('LevelFocusDirective', () => {
  let fixture: ComponentFixture<Contents>;

  // `meanwhile` runs after the pressed row has gone and before the new rows come, when a reader
  // may have moved elsewhere.
  async function walkInto(rows: string[], meanwhile = () => {}) {
    fixture = TestBed.createComponent(Contents);
    document.body.append(fixture.nativeElement);
    await fixture.whenStable();
    // The first level that is drawn must leave the focus alone.
    expect(document.activeElement).toBe(document.body);
    // The last row, `b`, so that coming back to the first row cannot pass for coming back to the
    // pressed one.
    const row = [...fixture.nativeElement.querySelectorAll('.row')].at(-1) as HTMLElement;
    row.focus();
    row.click();
    await fixture.whenStable();
    meanwhile();
    fixture.componentInstance.rows.set(rows);
    await fixture.whenStable();
    const focused = document.activeElement as HTMLElement;
    return focused.textContent || focused.localName;
  }

  it.each([
    ['the first row', ['c', 'd'], 'c'],
    ['the way back where no row is', [], 'up'],
  ])('leads the keyboard to %s', async (_name, rows, focused) => expect(await walkInto(rows)).toBe(focused));

  it('leads back to the row that was pressed', async () => {
    expect(await walkInto(['c'])).toBe('c');
    // The way in led through `b`. Pressing `c` and setting `a` and `b` again stands for the way
    // back, which has to end at `b` although `a` comes first.
    fixture.nativeElement.querySelector('.row').click();
    (document.activeElement as HTMLElement).blur();
    fixture.componentInstance.rows.set(['a', 'b']);
    await fixture.whenStable();
    expect(document.activeElement?.textContent).toBe('b');
  });

  it('takes it from nobody who has gone elsewhere', async () => {
    expect(await walkInto(['c'], () => document.querySelector('input')!.focus())).toBe('input');
  });
});
