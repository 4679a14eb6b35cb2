import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { latestRequest } from '../core/state/latest-request';
import { resolveApiErrorMessage } from '../core/transport/api-error-message';
import { isRefused } from '../core/transport/replies';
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
  private readonly requests = latestRequest();
  private timer?: ReturnType<typeof setTimeout>;
  /** The last answer, which stays on show until the next one comes. */
  private readonly answer = signal<{ query: string; drugs: readonly RegimenDrug[] } | null>(null);

  readonly searchText = signal('');
  readonly searching = signal(false);
  readonly searchError = signal('');
  readonly suggestions = computed(() => this.answer()?.drugs.filter((drug) => !this.regimen.has(drug)) ?? []);
  /** Why nothing is offered. Only an answer to what the field says can tell. */
  readonly hint = computed(() => {
    const answer = this.answer();
    if (!answer || answer.query !== this.searchText().trim() || this.searching() || this.suggestions().length) return '';
    return answer.drugs.length ? texts.allPicked : texts.noResults(answer.query);
  });

  /** What was typed and led to no drug of the regimen: the reader may believe that it is checked as well. */
  readonly notPicked = computed(() => {
    const typed = this.searchText().trim();
    const answer = this.answer();
    const isPicked = answer?.query === typed && answer.drugs.some((drug) => this.regimen.has(drug));
    return isPicked ? '' : typed;
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => this.stop());
  }

  onInput(text: string): void {
    if (!text.trim()) return this.clear();
    this.searchText.set(text);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.runDrugSearch(), pauseMs);
  }

  /** Whatever is still being looked for comes too late. */
  clear(): void {
    this.stop();
    this.searchText.set('');
    this.searchError.set('');
    this.answer.set(null);
  }

  stop(): void {
    clearTimeout(this.timer);
    this.requests.cancel();
    this.searching.set(false);
  }

  async runDrugSearch(): Promise<void> {
    clearTimeout(this.timer);
    const query = this.searchText().trim();
    if (!query || this.book.sendToSignIn()) return;
    if (!this.book.canBeAsked()) return this.fail(this.book.gateMessage() || texts.locked);
    const isCurrent = this.requests.begin();
    this.searching.set(true);
    this.searchError.set('');
    const context = this.book.interactionContext();
    const reply = await this.service.searchDrugs(query, context).catch(() => null);
    if (!isCurrent()) return;
    this.searching.set(false);
    if (!reply) return this.fail(serviceTexts.searchNotConnected);
    if (isRefused(reply, 'drugs')) return this.fail(resolveApiErrorMessage(reply, texts.searchFailed));
    const { bookId } = context;
    const offered = reply.drugs.map(({ id, name, entryType }) => ({
      id: Number(id) || 0,
      name,
      entryType,
      included: true,
      bookId,
    }));
    this.answer.set({ query, drugs: offered });
  }

  private fail(error: string): void {
    this.answer.set(null);
    this.searchError.set(error);
  }
}
