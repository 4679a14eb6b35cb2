import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { KeptForPerson } from '../../core/session/kept-for-person';
import type { CheckedSelection, CheckResult } from './warning-check';

/** The checker as somebody left it. */
export interface LeftCheck {
  selection: CheckedSelection;
  result: CheckResult | null;
  expandedCategories: ReadonlySet<string>;
}

/** Pages that the browser's Forward leaves are taken away. Who comes back finds here what was picked and found. */
@Injectable({ providedIn: 'root' })
export class LeftCheckStore {
  private readonly left = new KeptForPerson<(LeftCheck & { bookId: string }) | null>(inject(AuthService), () => null);

  set(bookId: string, left: LeftCheck): void {
    this.left.set({ ...left, bookId });
  }

  /** Drugs have numbers of their own in each book. */
  peek(bookId: string): LeftCheck | null {
    const left = this.left.get();
    return left?.bookId === bookId ? left : null;
  }
}
