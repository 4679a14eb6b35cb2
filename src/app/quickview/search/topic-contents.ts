/*
 * Holds the state for browsing the contents of the reference one level at a time. A stack of
 * folder ids is the place, and its last id is the level to load. Opening a folder or going back
 * changes the stack, writes it to the address and loads; a changed address comes in through
 * followRoute and does the same without navigating. Nothing loads until open has supplied the
 * book.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { goingUp } from '../../core/back/back-stack';
import { joinTocPath, parseTocPath, type TocNode } from '../../core/records/toc';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { latestRequest } from '../../core/state/latest-request';
import { resolveApiErrorMessage } from '../../core/transport/api-error-message';
import { BookService } from '../../library/books/book.service';
import type { MedicalBook } from '../../library/records/medical-book';
import { searchTexts, zelvaneTexts } from '../texts';

/** The table of contents of the clinical reference, level by level. The address tells which one. */
@Injectable()
export class TopicContents {
  private readonly books = inject(BookService);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly levels = latestRequest();
  private book: MedicalBook | null = null;
  /** The place that the page last went to or was sent to. */
  private embeddedTocRouteKey: string | null = null;

  /**
   * Runs from the root, id 0, to the level shown. It should not become empty, since loadTocLevel
   * takes its last id; onTocBack therefore stops at one entry.
   */
  readonly tocParentStack = signal<readonly number[]>([0]);
  readonly canGoBackInToc = computed(() => this.tocParentStack().length > 1);
  readonly tocItems = signal<readonly TocNode[]>([]);
  readonly tocParentName = signal<string>(zelvaneTexts.contents);
  readonly loadingToc = signal(false);
  readonly tocError = signal('');

  get tocPath(): string {
    return joinTocPath([...this.tocParentStack()]) ?? '';
  }

  open(book: MedicalBook): void {
    this.book = book;
    void this.loadTocLevel();
  }

  /** The address names another level than the one that the page shows. */
  followRoute(tocPath: string): void {
    // goTo has already noted the path that it navigates to, so hearing of that path again does not
    // load the level twice.
    if (tocPath === this.embeddedTocRouteKey) return;
    this.embeddedTocRouteKey = tocPath;
    this.tocParentStack.set(parseTocPath(tocPath).stack);
    void this.loadTocLevel();
  }

  openFolder({ id }: TocNode): void {
    this.goTo([...this.tocParentStack(), id], false);
  }

  onTocBack(): void {
    if (this.canGoBackInToc()) this.goTo(this.tocParentStack().slice(0, -1), true);
  }

  async loadTocLevel(): Promise<void> {
    const { book } = this;
    // The address may be followed before the book is there. The stack is set by then, and open
    // loads that level later.
    if (!book) return;
    const isCurrent = this.levels.begin();
    this.loadingToc.set(true);
    this.tocError.set('');
    this.tocItems.set([]);
    const parentId = this.tocParentStack().at(-1)!;
    const loading = this.books.loadToc(uptodateBookId, parentId, { book, offlineMode: 'online' });
    // A failed call becomes null, so it takes the same error path below as a reply that carries an
    // error.
    const level = await firstValueFrom(loading).catch(() => null);
    // The reader may have gone to another level meanwhile; the newer load then owns the loading
    // flag, the items and the error.
    if (!isCurrent()) return;
    this.loadingToc.set(false);
    const { customError, error } = level ?? { error: searchTexts.contentsFailed };
    if (!level || customError || error) {
      const reason = resolveApiErrorMessage({ message: error, error }, searchTexts.contentsFailed);
      // A customError is shown as it came and goes before the resolved message.
      this.tocError.set(customError ? String(customError) : reason);
      return;
    }
    this.tocParentName.set(level.parentName || zelvaneTexts.contents);
    this.tocItems.set(level.list ?? []);
  }

  private goTo(stack: readonly number[], replaceUrl: boolean): void {
    this.tocParentStack.set(stack);
    // Must follow the new stack, because tocPath is derived from it, and come before navigating,
    // so that followRoute knows the path.
    this.embeddedTocRouteKey = this.tocPath;
    // Other query parameters are kept, and an empty path removes its own. Going back replaces the
    // history entry, while opening a folder adds one.
    void this.router.navigate([], {
      relativeTo: this.route,
      queryParams: { tocPath: this.tocPath || null },
      queryParamsHandling: 'merge',
      replaceUrl,
      info: replaceUrl ? goingUp : undefined,
    });
    void this.loadTocLevel();
  }
}
