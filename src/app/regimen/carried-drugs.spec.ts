/*
 * Moves a regimen of three drugs from one book to another and checks which numbers survive. The
 * real `Regimen` and `CarriedDrugs` work together, while the book and the search are replaced, so
 * changing `databaseId` is all that sets the new lookup off.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { vi } from 'vitest';
import { CarriedDrugs } from './carried-drugs';
import { checkedIds } from './checked-drugs';
import { CheckerBook } from './checker-book';
import { DrugInteractionsService } from './drug-interactions.service';
import { Regimen } from './regimen';

it('checks no drug by the number that another book gave it', async () => {
  const databaseId = signal('first');
  /** The numbers of the second book; 1 is another drug there, and "Cold" two of them. */
  const numbers: Record<string, number[]> = { Warfarin: [7], Aspirin: [], Cold: [8, 9] };
  // Each search also brings number 1 under a longer name, which must not count as a hit. The
  // proper hits are in capitals, so the comparison has to ignore case.
  const searchDrugs = async (name: string) => ({
    success: true,
    drugs: [{ id: 1, name: `${name} & more` }, ...numbers[name].map((id) => ({ id, name: name.toUpperCase() }))],
  });
  TestBed.configureTestingModule({
    providers: [
      CarriedDrugs,
      Regimen,
      { provide: CheckerBook, useValue: { databaseId, canBeAsked: () => true, interactionContext: () => ({}) } },
      { provide: DrugInteractionsService, useValue: { searchDrugs } },
    ],
  });
  const regimen = TestBed.inject(Regimen);
  const carried = TestBed.inject(CarriedDrugs);
  Object.keys(numbers).forEach((name, place) => regimen.add({ id: 1 + place, name, entryType: 'generic', bookId: 'first' }));
  // Runs the effect that compares the regimen with the open book; here both are 'first' and
  // nothing is carried.
  TestBed.tick();
  expect([checkedIds(regimen.selectedDrugs()), carried.names()]).toEqual([[1, 2, 3], []]);

  databaseId.set('second');
  TestBed.tick();
  // The old numbers are dropped before any search has answered, so at no moment can they be
  // checked against the second book.
  expect([checkedIds(regimen.selectedDrugs()), carried.lookingUp()]).toEqual([[], true]);
  await vi.waitFor(() => expect(carried.lookingUp()).toBe(false));
  // Warfarin has one hit, 7. Aspirin has none and Cold has two, so neither gets a number.
  expect(checkedIds(regimen.selectedDrugs())).toEqual([7]);
  // Warfarin stays listed as carried even though it was found again.
  expect(carried.names()).toEqual(['Warfarin', 'Aspirin', 'Cold']);
});
