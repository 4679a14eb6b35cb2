import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { latestRequest } from '../../../core/state/latest-request';
import { isRefusal } from '../../../core/transport/server-reply';
import type { SanfordSearchHit } from '../sanford-records';
import { SanfordService } from '../sanford.service';
import { homeTexts as texts } from '../texts';
import { GuideBook } from './guide-book';

export const minSearchChars = 2;
const typingPauseMs = 300;

/** The search on the guide's home: only the answer to what stands in the field is shown. */
@Injectable()
export class GuideSearch {
  private readonly guide = inject(GuideBook);
  private readonly sanford = inject(SanfordService);
  private readonly requests = latestRequest();
  private timer?: ReturnType<typeof setTimeout>;

  readonly searchText = signal('');
  readonly searchFilter = signal('all');
  readonly searching = signal(false);
  readonly searchError = signal('');
  readonly searchHits = signal<readonly SanfordSearchHit[]>([]);
  /** Whether the hits, also when there are none, answer the text. */
  private readonly isAnswered = signal(false);
  private readonly length = computed(() => this.searchText().trim().length);
  readonly isTooShort = computed(() => this.length() === 1);
  readonly showSearchFilters = computed(() => this.length() >= minSearchChars || this.searchHits().length > 0);
  readonly showSearchEmptyState = computed(
    () => this.isAnswered() && !this.searching() && this.length() >= minSearchChars && !this.searchHits().length,
  );

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  onSearchInput(text: string): void {
    this.searchText.set(text);
    clearTimeout(this.timer);
    // What was found, or not found, for the text before says nothing about this one.
    this.clear();
    if (this.length() >= minSearchChars) this.timer = setTimeout(() => void this.runSearch(), typingPauseMs);
  }

  setFilter(id: string): void {
    const filter = id.toLowerCase() || 'all';
    if (filter === this.searchFilter()) return;
    this.searchFilter.set(filter);
    this.restart();
  }

  /** The guide is read from elsewhere, or another part of it: what was found there says nothing about it here. */
  restart(): void {
    this.clear();
    if (this.length() >= minSearchChars) void this.runSearch();
  }

  async runSearch(): Promise<void> {
    clearTimeout(this.timer);
    const source = this.guide.source();
    // Offline the guide is locked until its package is here; the server is not asked in its place.
    const isLocked = source?.mode === 'offline' && !source.isReady;
    if (this.length() < minSearchChars || !source || isLocked) return this.clear();
    const isCurrent = this.requests.begin();
    this.searching.set(true);
    this.searchError.set('');
    this.isAnswered.set(false);
    const reply = await this.sanford.search(this.searchText().trim(), { ...source, filter: this.searchFilter() });
    if (!isCurrent()) return;
    const isRefused = isRefusal(reply, 'result');
    this.searching.set(false);
    this.isAnswered.set(!isRefused);
    this.searchHits.set(isRefused ? [] : (reply.result ?? []));
    this.searchError.set(isRefused ? reply.error || texts.searchFailed : '');
  }

  private clear(): void {
    this.requests.cancel();
    this.searching.set(false);
    this.searchHits.set([]);
    this.searchError.set('');
    this.isAnswered.set(false);
  }
}
