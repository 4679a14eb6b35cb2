import { computed, DestroyRef, inject, signal } from '@angular/core';
import { latestRequest } from '../state/latest-request';

/** What a field found, or why it found nothing. */
export type Answer<Item> = { items: readonly Item[] } | { error: string };

/** A field in which something is looked for while one types, to be picked from a list. Make it where injection works. */
export class PickSearch<Item> {
  private readonly requests = latestRequest();
  private timer?: ReturnType<typeof setTimeout>;
  /** The last answer, which stays on show until the next one comes. */
  private readonly answer = signal<{ query: string; items: readonly Item[] } | null>(null);

  readonly text = signal('');
  readonly searching = signal(false);
  readonly error = signal('');
  readonly suggestions = computed(() => this.answer()?.items ?? []);
  /** The list answers to what the field says now. */
  readonly isAnswered = computed(() => !this.searching() && this.answer()?.query === this.text().trim());

  /** It asks when the typing has rested for the pause. */
  constructor(
    private readonly ask: (query: string) => Promise<Answer<Item>>,
    private readonly pauseMs = 300,
  ) {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  /** What the field says although nothing was picked for it. */
  leftOver(isPicked: (item: Item) => boolean): string {
    const isFound = this.isAnswered() && this.suggestions().some(isPicked);
    return isFound ? '' : this.text().trim();
  }

  onInput(text: string): void {
    if (!text.trim()) return this.clear();
    this.text.set(text);
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.run(), this.pauseMs);
  }

  clear(): void {
    this.stop();
    this.text.set('');
    this.error.set('');
    this.answer.set(null);
  }

  /** Whatever is still being looked for comes too late. */
  stop(): void {
    clearTimeout(this.timer);
    this.requests.cancel();
    this.searching.set(false);
  }

  async run(): Promise<void> {
    clearTimeout(this.timer);
    const query = this.text().trim();
    if (!query) return;
    const isCurrent = this.requests.begin();
    this.searching.set(true);
    this.error.set('');
    const answer = await this.ask(query);
    if (!isCurrent()) return;
    this.searching.set(false);
    const hasFailed = 'error' in answer;
    this.error.set(hasFailed ? answer.error : '');
    this.answer.set(hasFailed ? null : { query, items: answer.items });
  }
}
