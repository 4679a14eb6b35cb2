/*
 * Holds the state of the drug search field: the text, the answer, loading and error. Typing starts
 * a timer, and when it runs out runSearch drops the old state, asks the edition whether searching
 * is open, and sends the query. Answers that have been overtaken are ignored. Two effects tie the
 * search to the edition: a change of mode empties it, and a change of context repeats it.
 */
import { computed, DestroyRef, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import { failureText } from '../../core/transport/failure-text';
import { answered } from '../../core/transport/refused-call';
import type { QuenzariSearchHit, QuenzariSearchResult } from '../../library/drug-references/quenzari-records';
import { QuenzariService } from '../../library/drug-references/quenzari.service';
import { ReadEdition } from './read-edition';
import { searchTexts as texts } from './texts';

const typingPauseMs = 280;
const shortestQuery = 2;

/** Drugs by their names and brands. Only an answer to what stands in the field may say that there are none. */
@Injectable()
export class DrugSearch {
  private readonly edition = inject(ReadEdition);
  private readonly quenzari = inject(QuenzariService);
  private readonly requests = latestRequest();
  private timer?: ReturnType<typeof setTimeout>;
  /**
   * The query is kept with its hits, so that an answer can be told from one to an earlier text.
   */
  private readonly answer = signal<{ query: string; hits: readonly QuenzariSearchHit[] } | null>(null);

  readonly query = signal('');
  readonly loading = signal(false);
  readonly error = signal('');
  readonly results = computed(() => this.answer()?.hits ?? []);
  /**
   * While "abc" is typed after an empty answer to "ab", the queries differ, so nothing is claimed
   * about "abc" yet.
   */
  readonly hasFoundNothing = computed(() => {
    const answer = this.answer();
    return !!answer && answer.query === this.query().trim() && !answer.hits.length && !this.loading();
  });

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
    effect(() => {
      this.edition.mode();
      // Untracked, so that signals touched by clearing do not become triggers of this effect.
      untracked(() => this.clear());
    });
    // Joined to one string because strings compare by value: a new context object with the same
    // values does not repeat the search.
    const readFrom = computed(() => Object.values(this.edition.context()).join('\n'));
    effect(() => {
      readFrom();
      // An update may have come: the number of what was found can mean another drug in it.
      untracked(() => (this.answer() || this.loading()) && void this.runSearch());
    });
  }

  onInput(text: string): void {
    this.query.set(text);
    clearTimeout(this.timer);
    // One letter drops the answer at once. From two letters on, the old hits stay until the pause
    // is over and runSearch clears them.
    if (text.trim().length < shortestQuery) this.forget();
    else this.timer = setTimeout(() => void this.runSearch(), typingPauseMs);
  }

  clear(): void {
    this.query.set('');
    clearTimeout(this.timer);
    this.forget();
  }

  async runSearch(): Promise<void> {
    // A direct call may come while the typing timer still runs; without this the same search would
    // go out twice.
    clearTimeout(this.timer);
    const query = this.query().trim();
    this.forget();
    if (query.length < shortestQuery) return;
    const gate = this.edition.gate();
    if (gate) return this.error.set(gate.text || texts.locked);
    const isCurrent = this.requests.begin();
    this.loading.set(true);
    try {
      this.quenzari.setContext(this.edition.context());
      const found = await firstValueFrom(this.quenzari.search(query).pipe(answered<QuenzariSearchResult>('results')));
      // Asked after the wait, because the field may have been cleared or a newer search begun
      // meanwhile. The same holds for the error and the loading mark.
      if (isCurrent()) this.answer.set({ query, hits: found.results });
    } catch (failure) {
      if (isCurrent()) this.error.set(failureText(failure, texts.searchFailed));
    }
    if (isCurrent()) this.loading.set(false);
  }

  /** Whatever is still being looked for comes too late. */
  private forget(): void {
    this.requests.cancel();
    this.loading.set(false);
    this.error.set('');
    this.answer.set(null);
  }
}
