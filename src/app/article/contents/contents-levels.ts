import { computed, signal } from '@angular/core';
import { firstValueFrom, type Observable } from 'rxjs';
import type { TocLevel, TocNode } from '../../core/records/toc';
import { latestRequest } from '../../core/state/latest-request';
import { resolveApiErrorMessage } from '../../core/transport/api-error-message';
import { contentsTexts } from '../texts';

/** Why a level cannot be shown, empty for one that can. */
export function levelFailure(level: TocLevel | null, fallback: string = contentsTexts.notLoaded): string {
  if (!level) return fallback;
  if (level.customError) return String(level.customError);
  if (!level.error) return '';
  const text = String(level.error);
  return resolveApiErrorMessage({ message: text, error: text }, fallback);
}

/** What a page says in words of its own. */
interface ContentsWords {
  /** The name of a level that came without one. */
  title?: () => string;
  /** Why a level cannot be shown, empty for one that can. None came when the call failed. */
  failure?: (level: TocLevel | null) => string;
}

/** A table of contents of which one level shows. Only the level asked for last is ever shown. Make it where injection works. */
export class ContentsLevels {
  private readonly requests = latestRequest();
  /** For which contents, and from where, the levels were begun last. */
  private begun = '';
  readonly tocParentStack = signal([0]);
  readonly tocItems = signal<TocNode[]>([]);
  readonly tocParentName = signal<string>(contentsTexts.root);
  /** The number of entries as the server counts them, and whether it left some out. */
  readonly tocSize = signal({ totalCount: 0, truncated: false });
  readonly loadingToc = signal(false);
  readonly tocError = signal('');
  readonly canGoBackInToc = computed(() => this.tocParentStack().length > 1);

  constructor(
    private readonly ask: (parentId: number) => Observable<TocLevel>,
    private readonly words: ContentsWords = {},
  ) {}

  /**
   * Something happened after which `contents`, named by all that tells them from others, are to be seen from `stack` on.
   * Somebody may be reading in them while a download ends or the link comes back: they stay where they are, and only what
   * failed or is missing is asked for again. A package may have other contents than before, and begins anew.
   */
  follow(contents: string, stack: number[], { isPackage }: { isPackage: boolean }): void {
    const begun = [contents, stack.join()].join(':');
    const isSame = begun === this.begun;
    const isAtBeginning = isSame && this.tocParentStack().join() === stack.join();
    // A page that opens is told several things at once, and asks once.
    if (isAtBeginning && this.loadingToc()) return;
    if (isSame && !isPackage) {
      if (!this.loadingToc() && (this.tocError() || !this.tocItems().length)) void this.loadAgain();
      return;
    }
    this.begun = begun;
    void (isAtBeginning ? this.loadAgain() : this.show(stack));
  }

  /** Shows the last level of a path that begins with 0. */
  async show(stack = this.tocParentStack()): Promise<void> {
    this.clear();
    this.tocParentStack.set(stack);
    await this.loadAgain();
  }

  /** What the level showed stays until its new entries are there. */
  async loadAgain(): Promise<void> {
    const isCurrent = this.requests.begin();
    this.loadingToc.set(true);
    this.tocError.set('');
    const { title = () => contentsTexts.root, failure: failureOf = levelFailure } = this.words;
    const level = await firstValueFrom(this.ask(this.tocParentStack().at(-1) ?? 0)).catch(() => null);
    if (!isCurrent()) return;
    this.loadingToc.set(false);
    const failure = failureOf(level);
    if (failure) return this.tocError.set(failure);
    this.tocParentName.set(level?.parentName || title());
    const list = level?.list ?? [];
    this.tocSize.set({ totalCount: level?.totalCount ?? list.length, truncated: !!level?.truncated });
    this.tocItems.set(list);
  }

  showUpper(): void {
    if (this.canGoBackInToc()) void this.show(this.tocParentStack().slice(0, -1));
  }

  /** Nothing can be shown, for the reason given if there is one. */
  clear(error = ''): void {
    this.requests.cancel();
    this.loadingToc.set(false);
    this.tocItems.set([]);
    this.tocError.set(error);
  }
}
