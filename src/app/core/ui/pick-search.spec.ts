/*
 * Drives the picker with fake timers and with answers that the test releases by hand, so that
 * pauses, late answers and failures come in a chosen order.
 */
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import { PickSearch, type Answer } from './pick-search';

describe('a field to pick from', () => {
  // Holds the open questions by their query, each with the function that answers it. Its size also
  // tells how many different queries were asked.
  let answers: Map<string, (answer: Answer<string>) => void>;
  let field: PickSearch<string>;
  beforeEach(() => {
    vi.useFakeTimers();
    answers = new Map();
    const ask = (query: string) => new Promise<Answer<string>>((resolve) => answers.set(query, resolve));
    // The constructor injects `DestroyRef`, which fails outside an injection context.
    field = TestBed.runInInjectionContext(() => new PickSearch<string>(ask));
  });
  afterEach(() => vi.useRealTimers());

  // Moves the clock by 300 ms, the default pause, so the question has been asked when this
  // returns.
  const type = async (text: string) => {
    field.onInput(text);
    await vi.advanceTimersByTimeAsync(300);
  };
  const answer = async (query: string, found: Answer<string>) => {
    answers.get(query)!(found);
    // Moves no time, but lets the waiting promise steps run.
    await vi.advanceTimersByTimeAsync(0);
  };

  it('shows the newest answer only, whichever comes last', async () => {
    await type('war');
    await type('warf');
    await answer('warf', { items: ['Warfarin'] });
    await answer('war', { items: ['Wart gel'] });
    expect([field.suggestions(), field.isAnswered()]).toEqual([['Warfarin'], true]);
  });

  it('says that there is nothing only after an answer, and neither while one types nor after a failure', async () => {
    field.onInput('x');
    expect(field.isAnswered()).toBe(false);
    await type('x');
    // The pause is over and the question is open, so `searching` is what holds the answer back
    // now.
    expect(field.isAnswered()).toBe(false);
    await answer('x', { error: 'Closed' });
    expect([field.isAnswered(), field.error()]).toEqual([false, 'Closed']);
    await type('y');
    await answer('y', { items: [] });
    expect([field.isAnswered(), field.error()]).toEqual([true, '']);
  });

  it('asks nothing when it was emptied, and hears no late answer', async () => {
    await type('war');
    field.onInput(' ');
    await answer('war', { items: ['Warfarin'] });
    // One query was asked in all: blank text clears the field at once and starts no timer.
    expect([field.suggestions(), field.searching(), answers.size]).toEqual([[], false, 1]);
  });
});
