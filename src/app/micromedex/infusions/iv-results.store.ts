import { inject, Injectable } from '@angular/core';
import { AuthService } from '../../core/session/auth.service';
import { KeptForPerson } from '../../core/session/kept-for-person';
import type { IvSelectedAgent } from '../micromedex-records';
import type { ModuleBookFields } from '../module-book';

/** What was picked when somebody asked what may share a line. */
export interface IvResultsSelection extends ModuleBookFields {
  drugs: readonly IvSelectedAgent[];
  /** Both empty without a solution. */
  solutionAgent: string;
  solutionLabel: string;
  /** Typed beside them and not picked, so that nobody checked it. */
  notPicked?: string;
}

/** Hands the picked infusions on to the results, which read them again whenever they are entered. */
@Injectable({ providedIn: 'root' })
export class IvResultsStore {
  private readonly selection = new KeptForPerson<IvResultsSelection | null>(inject(AuthService), () => null);

  set(selection: IvResultsSelection): void {
    this.selection.set({ ...selection, drugs: [...selection.drugs] });
  }

  peek(): IvResultsSelection | null {
    return this.selection.get();
  }

  clear(): void {
    this.selection.set(null);
  }
}
