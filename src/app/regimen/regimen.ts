/*
 * Holds the regimen as signals for the page and writes each change through to RegimenStore, which
 * outlives the page. Edits of the list build a new array and pass through `change`, so the signal
 * and the store stay in step. `restore` goes the other way and overwrites the signals with what
 * the store has. Drugs are told apart by `regimenKey`, that is by id and name together.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { isIncluded, regimenKey, RegimenStore, type RegimenDrug } from './regimen.store';

/**
 * A drug without a `bookId` counts as belonging to no other book.
 */
const isOutside = (bookId: string) => (drug: RegimenDrug) => !!drug.bookId && drug.bookId !== bookId;

/** The regimen on the builder's page. Every change is kept for when the page is shown again. */
@Injectable()
export class Regimen {
  private readonly store = inject(RegimenStore);
  private readonly selected = signal<readonly RegimenDrug[]>([]);
  private readonly screening = signal(true);

  readonly selectedDrugs = this.selected.asReadonly();
  readonly includeDuplicateTherapy = this.screening.asReadonly();
  readonly includedDrugs = computed(() => this.selected().filter(isIncluded));

  constructor() {
    this.restore();
  }

  restore(): void {
    this.selected.set(this.store.getSelectedDrugs());
    this.screening.set(this.store.getIncludeDuplicateTherapy());
  }

  has(drug: RegimenDrug): boolean {
    return this.selected().some((one) => regimenKey(one) === regimenKey(drug));
  }

  add(drug: RegimenDrug): void {
    if (!this.has(drug)) this.change([...this.selected(), drug]);
  }

  remove(drug: RegimenDrug): void {
    this.change(this.selected().filter((one) => regimenKey(one) !== regimenKey(drug)));
  }

  toggle(drug: RegimenDrug): void {
    // A missing `included` means included, so the first toggle of such a drug sets it to false.
    const turned = (one: RegimenDrug) => (regimenKey(one) === regimenKey(drug) ? { ...one, included: !isIncluded(one) } : one);
    this.change(this.selected().map(turned));
  }

  isOfOtherBook(bookId: string): boolean {
    return this.selected().some(isOutside(bookId));
  }

  /** What another book calls by a number may be another drug in this one. Numbers below 0 name nothing. */
  leaveNumbersOfOtherBooks(bookId: string): void {
    const isOther = isOutside(bookId);
    // `-Math.abs` keeps an id negative however often this runs: 7 becomes -7, and -7 stays -7. The
    // drug also takes the new `bookId`, so a second call for the same book passes it by.
    this.change(
      this.selected().map((drug) => (isOther(drug) ? { ...drug, id: -Math.abs(drug.id), bookId, isCarried: true } : drug)),
    );
  }

  /**
   * `key` is made from the old id and the name. After -7::Aspirin gets the id 12 its key is
   * 12::Aspirin, so the old key finds it no more.
   */
  renumber(key: string, id: number): void {
    this.change(this.selected().map((drug) => (regimenKey(drug) === key ? { ...drug, id } : drug)));
  }

  clear(): void {
    // Does not go through `change`, because the store has to forget its book along with the drugs.
    this.selected.set([]);
    this.store.clear();
  }

  setIncludeDuplicateTherapy(include: boolean): void {
    this.screening.set(include);
    this.store.setIncludeDuplicateTherapy(include);
  }

  private change(drugs: readonly RegimenDrug[]): void {
    this.selected.set(drugs);
    this.store.setSelectedDrugs(drugs);
  }
}
