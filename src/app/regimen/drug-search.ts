import { computed, inject, Injectable } from '@angular/core';
import { resolveApiErrorMessage } from '../core/transport/api-error-message';
import { isRefused } from '../core/transport/replies';
import { PickSearch, type Answer } from '../core/ui/pick-search';
import { CheckerBook } from './checker-book';
import { DrugInteractionsService } from './drug-interactions.service';
import { Regimen } from './regimen';
import type { RegimenDrug } from './regimen.store';
import { builderTexts as texts, serviceTexts } from './texts';

const pauseMs = 350;

/** The field in which drugs are looked for, and what it found. */
@Injectable()
export class DrugSearch {
  private readonly service = inject(DrugInteractionsService);
  private readonly book = inject(CheckerBook);
  private readonly regimen = inject(Regimen);
  private readonly field = new PickSearch<RegimenDrug>((query) => this.ask(query), pauseMs);

  readonly searchText = this.field.text;
  readonly searching = this.field.searching;
  readonly searchError = this.field.error;
  readonly suggestions = computed(() => this.field.suggestions().filter((drug) => !this.regimen.has(drug)));
  /** Why nothing is offered. Only an answer to what the field says can tell. */
  readonly hint = computed(() => {
    if (!this.field.isAnswered() || this.suggestions().length) return '';
    return this.field.suggestions().length ? texts.allPicked : texts.noResults(this.searchText().trim());
  });

  /** What was typed and led to no drug of the regimen: the reader may believe that it is checked as well. */
  readonly notPicked = computed(() => this.field.leftOver((drug) => this.regimen.has(drug)));

  onInput(text: string): void {
    this.field.onInput(text);
  }

  clear(): void {
    this.field.clear();
  }

  stop(): void {
    this.field.stop();
  }

  runDrugSearch(): Promise<void> {
    return this.field.run();
  }

  private async ask(query: string): Promise<Answer<RegimenDrug>> {
    if (this.book.sendToSignIn()) return { error: '' };
    if (!this.book.canBeAsked()) return { error: this.book.gateMessage() || texts.locked };
    const context = this.book.interactionContext();
    const reply = await this.service.searchDrugs(query, context).catch(() => null);
    if (!reply) return { error: serviceTexts.searchNotConnected };
    if (isRefused(reply, 'drugs')) return { error: resolveApiErrorMessage(reply, texts.searchFailed) };
    const { bookId } = context;
    return { items: reply.drugs.map((drug) => ({ ...drug, included: true, bookId })) };
  }
}
