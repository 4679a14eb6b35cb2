import { inject, Injectable } from '@angular/core';
import { AuthService } from '../core/session/auth.service';
import type { MedicalBook } from '../library/records/medical-book';
import type { InteractionDrug } from './interaction-records';
import { KeptForPerson } from '../core/session/kept-for-person';

export interface RegimenDrug extends InteractionDrug {
  /** False keeps the drug in the list but out of the analysis. */
  included?: boolean;
  /** The book that knows the drug by this id. */
  bookId?: string;
  /** It was picked in another book, and looked up in this one by its name. */
  isCarried?: boolean;
}

/** A generic and a trade name may share an id, so the name belongs to the key. */
export const regimenKey = ({ id, name }: InteractionDrug) => `${id}::${name}`;

export const isIncluded = ({ included }: RegimenDrug) => included !== false;

const copies = (drugs: readonly RegimenDrug[] | null | undefined) => (drugs ?? []).map((drug) => ({ ...drug }));

/** The patient's drugs while the app runs. They are written nowhere. */
@Injectable({ providedIn: 'root' })
export class RegimenStore {
  private readonly drugs = new KeptForPerson<RegimenDrug[] | null>(inject(AuthService), () => null);
  private includeDuplicateTherapy = true;
  private book: MedicalBook | null = null;

  /** After a reload nobody can tell what was picked; an empty regimen is something else. */
  isKnown(): boolean {
    return this.drugs.get() !== null;
  }

  getSelectedDrugs(): RegimenDrug[] {
    return copies(this.drugs.get());
  }

  setSelectedDrugs(drugs?: readonly RegimenDrug[] | null): void {
    this.drugs.set(copies(drugs));
  }

  getIncludeDuplicateTherapy(): boolean {
    return this.includeDuplicateTherapy;
  }

  setIncludeDuplicateTherapy(include: unknown): void {
    this.includeDuplicateTherapy = !!include;
  }

  getBook(): MedicalBook | null {
    return this.book;
  }

  setBook(book: MedicalBook | null): void {
    this.book = book;
  }

  /** The switch keeps its value. */
  clear(): void {
    this.drugs.set([]);
    this.book = null;
  }
}
