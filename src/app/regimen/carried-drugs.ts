import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { latestRequest } from '../core/state/latest-request';
import { sameText } from '../core/text/fold-text';
import { isRefused } from '../core/transport/replies';
import { CheckerBook } from './checker-book';
import { DrugInteractionsService } from './drug-interactions.service';
import { Regimen } from './regimen';
import { regimenKey, type RegimenDrug } from './regimen.store';

/**
 * A regimen that was begun with another book. Its numbers may mean other drugs in the book that is open now, so each
 * drug is looked up anew by its name; one that is not found cannot be checked.
 */
@Injectable()
export class CarriedDrugs {
  private readonly service = inject(DrugInteractionsService);
  private readonly book = inject(CheckerBook);
  private readonly regimen = inject(Regimen);
  private readonly requests = latestRequest();

  readonly lookingUp = signal(false);
  readonly names = computed(() =>
    this.regimen
      .selectedDrugs()
      .filter(({ isCarried }) => isCarried)
      .map(({ name }) => name),
  );

  constructor() {
    effect(() => {
      const bookId = this.book.databaseId();
      if (this.book.canBeAsked() && this.regimen.isOfOtherBook(bookId)) untracked(() => void this.carryInto(bookId));
    });
  }

  private async carryInto(bookId: string): Promise<void> {
    this.regimen.leaveNumbersOfOtherBooks(bookId);
    const isCurrent = this.requests.begin();
    this.lookingUp.set(true);
    const unknown = this.regimen.selectedDrugs().filter(({ id, isCarried }) => isCarried && !(id > 0));
    const found = await Promise.all(unknown.map((drug) => this.find(drug)));
    if (!isCurrent()) return;
    unknown.forEach((drug, place) => found[place] && this.regimen.renumber(regimenKey(drug), found[place]));
    this.lookingUp.set(false);
  }

  /** Nothing where the name is unknown or stands for several drugs. */
  private async find({ name }: RegimenDrug): Promise<number | undefined> {
    const reply = await this.service.searchDrugs(name, this.book.interactionContext()).catch(() => null);
    if (!reply || isRefused(reply, 'drugs')) return undefined;
    const ids = new Set(reply.drugs.filter((hit) => sameText(hit.name, name)).map(({ id }) => Number(id)));
    return ids.size === 1 ? [...ids][0] : undefined;
  }
}
