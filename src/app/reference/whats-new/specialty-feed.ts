/*
 * Loads the updates of one specialty in pages and holds them as signals for an endless list.
 * Opening a specialty or changing the category empties the list and asks for page 1; loadMore asks
 * for the page after the last good one. Both go through load, which drops the answer if a newer
 * request has begun. Failures arrive as a value with ok and error, and tryAgain repeats the step
 * that failed.
 */
import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { latestRequest } from '../../core/state/latest-request';
import type { GrowingList } from '../../core/ui/lists/end-of-list.component';
import { sortByMonthDesc } from './update-dates';
import type { WhatsNewFeedResult, WhatsNewUpdate } from './whats-new-records';
import type { WhatsNewCategory } from './whats-new-tables';
import { WhatsNewService } from './whats-new.service';

const pageSize = 40;

/** The updates of one specialty, page by page. What was asked for before another choice never joins the list. */
@Injectable()
export class SpecialtyFeed implements GrowingList {
  private readonly whatsNewService = inject(WhatsNewService);
  private readonly requests = latestRequest();
  private specialtyId = '';
  /**
   * The last page that loaded well, 0 before the first. A failed page does not move it, so after
   * page 3 fails the next try asks for page 3 again.
   */
  private page = 0;

  readonly selectedCategory = signal<WhatsNewCategory | null>(null);
  readonly items = signal<WhatsNewUpdate[]>([]);
  readonly hasMore = signal(false);
  readonly loading = signal(true);
  readonly loadingMore = signal(false);
  /** Why the page asked for last could not be loaded. */
  readonly loadError = signal('');
  readonly isLoading = this.loadingMore.asReadonly();

  /**
   * The chosen category is kept, so a newly opened specialty is filtered by it from the start.
   */
  open(specialtyId: string): void {
    this.specialtyId = specialtyId;
    void this.loadFirst();
  }

  /** None shows all categories. */
  selectCategory(category: WhatsNewCategory | null): void {
    if (category === this.selectedCategory()) return;
    this.selectedCategory.set(category);
    void this.loadFirst();
  }

  async loadMore(): Promise<void> {
    // Without this check, a list that reports its end repeatedly would start the same page twice.
    if (this.loading() || this.loadingMore() || !this.hasMore()) return;
    this.loadingMore.set(true);
    await this.load(this.page + 1);
  }

  /** What failed last. */
  async tryAgain(): Promise<void> {
    if (this.items().length) await this.loadMore();
    else await this.loadFirst();
  }

  private async loadFirst(): Promise<void> {
    this.page = 0;
    this.items.set([]);
    this.hasMore.set(false);
    // A loadMore that is overtaken returns without clearing its own flag, so it is cleared here.
    this.loadingMore.set(false);
    this.loading.set(true);
    await this.load(1);
  }

  private async load(page: number): Promise<void> {
    const isCurrent = this.requests.begin();
    const category = this.selectedCategory() ?? undefined;
    const answer = this.whatsNewService.getUpdatesBySpecialty(this.specialtyId, page, pageSize, category);
    const result: WhatsNewFeedResult = await firstValueFrom(answer);
    // Leaves the flags alone as well, because they now belong to the newer request.
    if (!isCurrent()) return;
    this.loading.set(false);
    this.loadingMore.set(false);
    this.loadError.set(result.error ?? '');
    // After a failure the list, page and hasMore stay as they were, which lets tryAgain go on from
    // there.
    if (!result.ok) return;
    this.page = page;
    // The whole list is sorted again, since a later page may hold a newer month; within a month
    // the order of arrival stays.
    this.items.update((items) => sortByMonthDesc([...items, ...result.items]));
    this.hasMore.set(result.hasMore);
  }
}
