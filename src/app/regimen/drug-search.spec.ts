/*
 * Types into the drug search under fake timers and checks what it offers, hints and reports as
 * replies come in. The faked `searchDrugs` parks every question in `waiting` under its query until
 * `answer` resolves it, so a test sets the order of replies itself. The regimen is the real class,
 * which lets the tests see offers change as drugs are added and removed.
 */
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import { CheckerBook } from './checker-book';
import { DrugInteractionsService } from './drug-interactions.service';
import { DrugSearch } from './drug-search';
import type { InteractionSearchResult } from './interaction-records';
import { Regimen } from './regimen';

/**
 * The same name gives an equal drug each time, so one made for the regimen matches one made for a
 * reply.
 */
const drug = (name: string) => ({ id: name.length, name, entryType: 'generic' });

/** Questions that wait until the test answers them. */
let waiting: Map<string, (reply: InteractionSearchResult) => void>;
let search: DrugSearch;
let regimen: Regimen;

beforeEach(() => {
  vi.useFakeTimers();
  waiting = new Map();
  const searchDrugs = (query: string) => new Promise((answer) => waiting.set(query, answer));
  const book = { canBeAsked: () => true, sendToSignIn: () => false, gateMessage: () => '', interactionContext: () => ({}) };
  TestBed.configureTestingModule({
    providers: [
      DrugSearch,
      Regimen,
      { provide: CheckerBook, useValue: book },
      { provide: DrugInteractionsService, useValue: { searchDrugs } },
    ],
  });
  search = TestBed.inject(DrugSearch);
  regimen = TestBed.inject(Regimen);
});
afterEach(() => vi.useRealTimers());

/**
 * The default of 350 ms is the full pause after which the field asks; a test passes 100 to stop
 * short of it.
 */
const type = async (text: string, pause = 350) => {
  search.onInput(text);
  await vi.advanceTimersByTimeAsync(pause);
};
const answer = async (query: string, ...names: string[]) => {
  waiting.get(query)!({ success: true, drugs: names.map(drug) });
  // Moves the clock by nothing, but lets the promise callbacks of the reply run.
  await vi.advanceTimersByTimeAsync(0);
};
const offered = () => search.suggestions().map(({ name }) => name);

it('asks when the typing rests, and the newest question counts', async () => {
  await type('wa', 100);
  await type('war');
  await type('warf');
  expect([...waiting.keys()]).toEqual(['war', 'warf']);
  await answer('warf', 'Warfarin');
  // The older question is answered last and must not replace the newer result.
  await answer('war', 'Other');
  expect(offered()).toEqual(['Warfarin']);
});

it('offers nothing for a field that was emptied meanwhile', async () => {
  await type('war');
  search.onInput(' ');
  await answer('war', 'Warfarin');
  expect([offered(), search.searching(), search.hint()]).toEqual([[], false, '']);
});

it('says that there is nothing only when it was told so', async () => {
  await type('war', 100);
  expect(search.hint()).toBe('');
  await type('war');
  expect(search.hint()).toBe('');
  await answer('war');
  expect(search.hint()).toBe('No results for "war".');
  await type('warf', 100);
  expect(search.hint()).toBe('');

  regimen.add(drug('Warfarin'));
  await type('warfarin');
  expect(search.notPicked()).toBe('warfarin');
  await answer('warfarin', 'Warfarin');
  expect([offered(), search.hint(), search.notPicked()]).toEqual([[], 'Already in the regimen.', '']);
  // No new search is made: the offers are filtered by the regimen as it stands, so the drug
  // returns to the list.
  regimen.remove(drug('Warfarin'));
  expect([offered(), search.hint(), search.notPicked()]).toEqual([['Warfarin'], '', 'warfarin']);
});

it('passes on why a search failed, and takes an answer without drugs for a failure', async () => {
  for (const [reply, error] of [
    [{ success: false, error: 'Closed' }, 'Closed'],
    [{ success: false, persionError: 'بسته است' }, 'بسته است'],
    [{ success: true }, 'جستجوی دارو انجام نشد.'],
  ] as const) {
    // The same word is asked anew in each round, which puts a fresh resolver into `waiting`.
    await type('war');
    waiting.get('war')!(reply as unknown as InteractionSearchResult);
    await vi.advanceTimersByTimeAsync(0);
    expect([search.searchError(), search.hint()]).toEqual([error, '']);
  }
});
