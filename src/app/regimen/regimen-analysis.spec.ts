/*
 * Exercises RegimenAnalysis together with the real Regimen and InteractionAnalysisStore, while the
 * service, book, session and router are replaced by small doubles. A check stays pending in
 * `waiting` until a test answers it, so the regimen, the person or the running request can be
 * changed in between. The tests then look at what reached the store, how often the router was
 * called and which signals are still set.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { vi } from 'vitest';
import { AuthService } from '../core/session/auth.service';
import { CheckerBook } from './checker-book';
import { DrugInteractionsService } from './drug-interactions.service';
import { InteractionAnalysisStore } from './interaction-analysis';
import type { InteractionCheckResult } from './interaction-records';
import { Regimen } from './regimen';
import { RegimenAnalysis } from './regimen-analysis';

const drug = (id: number, name: string) => ({ id, name, entryType: 'generic', included: true });
const nothing: InteractionCheckResult = { success: true, interactions: [], duplicateTherapies: [], checkedPairs: 1 };

/** Checks that wait until the test answers them, by what they asked. */
let waiting: Map<string, (result: InteractionCheckResult) => void>;
let navigateByUrl: ReturnType<typeof vi.fn>;
let analysis: RegimenAnalysis;
let regimen: Regimen;
const person = { name: 'sara' };

beforeEach(() => {
  waiting = new Map();
  navigateByUrl = vi.fn(async () => true);
  person.name = 'sara';
  // The key is the text of what was asked: the ids [1, 2] wait under '1,2', a single id 1 under
  // '1'.
  const wait = (ids: unknown) => new Promise<InteractionCheckResult>((answer) => waiting.set(String(ids), answer));
  const whileSameUser = () => {
    // The name is taken when the check starts and compared when its answer arrives, so changing
    // `person.name` between the two acts as a change of user.
    const asked = person.name;
    return () => person.name === asked;
  };
  const book = {
    address: signal({ bookId: 'b', bookTitle: 'Checker', folderName: 'f' }),
    book: () => null,
    mode: () => 'online',
    interactionContext: () => ({ bookId: 'b', folderName: 'f', mode: 'online' }),
    edition: () => null,
    sendToSignIn: () => false,
  };
  TestBed.configureTestingModule({
    providers: [
      Regimen,
      RegimenAnalysis,
      { provide: AuthService, useValue: { session: {}, username: 'sara', whileSameUser } },
      { provide: CheckerBook, useValue: book },
      { provide: DrugInteractionsService, useValue: { checkInteractions: wait, getInteractionsForDrug: wait } },
      { provide: Router, useValue: { navigate: navigateByUrl, navigateByUrl, createUrlTree: vi.fn() } },
    ],
  });
  analysis = TestBed.inject(RegimenAnalysis);
  regimen = TestBed.inject(Regimen);
  for (const one of [drug(1, 'Warfarin'), drug(2, 'Aspirin')]) regimen.add(one);
});

const answer = async (ids: string, result = nothing) => {
  waiting.get(ids)!(result);
  // A timer fires only after the queued promise callbacks, so the code behind the awaited answer
  // has run before anything is expected.
  await new Promise((next) => setTimeout(next));
};
const opened = () =>
  TestBed.inject(InteractionAnalysisStore)
    .peek()
    ?.selectedDrugs.map(({ name }) => name) ?? null;

it('opens the results of what was sent, whatever has changed since', async () => {
  // Not awaited, because this promise cannot settle before the test gives the answer.
  void analysis.analyzeRegimen();
  regimen.add(drug(3, 'Lithium'));
  regimen.setIncludeDuplicateTherapy(false);
  await answer('1,2');
  expect(opened()).toEqual(['Warfarin', 'Aspirin']);
  expect(TestBed.inject(InteractionAnalysisStore).peek()?.includeDuplicateTherapy).toBe(true);
  expect([analysis.analyzing(), navigateByUrl.mock.calls.length]).toEqual([false, 1]);
});

// The first case makes the request outdated, the second fails the user check. Either way the store
// stays empty and the loading flag is down.
it.each<[string, () => void]>([
  ['who has left the page', () => analysis.stop()],
  ['the next person', () => (person.name = 'reza')],
])('opens nothing for %s', async (_name, change) => {
  void analysis.analyzeRegimen();
  change();
  await answer('1,2');
  expect([opened(), navigateByUrl.mock.calls.length, analysis.analyzing()]).toEqual([null, 0, false]);
});

it('lets an analysis overtake the list of one drug, which then comes too late', async () => {
  void analysis.viewDrugInteractions(drug(1, 'Warfarin'));
  void analysis.analyzeRegimen();
  // The overtaken answer must leave `analyzing` alone, since that flag now belongs to the newer
  // request.
  await answer('1');
  expect([opened(), analysis.analyzing()]).toEqual([null, true]);
  await answer('1,2');
  expect(opened()).toEqual(['Warfarin', 'Aspirin']);
});

it('opens nothing when the check failed, and says why', async () => {
  void analysis.analyzeRegimen();
  await answer('1,2', { ...nothing, success: false, error: 'Closed' });
  expect([opened(), analysis.analyzeError()]).toEqual([null, 'Closed']);
});
