import type { ParamMap } from '@angular/router';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import type { MedicalBook } from '../../library/records/medical-book';
import { editionMonth, formatVersionLabel } from '../../toolkit/editions/version-label';
import { referenceTexts } from '../texts';

/** An older edition as its address names it. */
export interface ArchiveEdition {
  book: MedicalBook & { title: string };
  /** Every question about the edition carries it. */
  folderName: string;
  versionLabel: string;
  /** Every title names the edition: nobody may take an old topic for today's. */
  bookTitle: string;
}

export function readArchiveEdition(query: ParamMap): ArchiveEdition | null {
  const text = (name: string) => query.get(name)?.trim() ?? '';
  const folderName = text('folderName');
  if (!folderName) return null;
  const number = Number(text('version') || NaN);
  // The way back from a topic knows only the folder.
  const version = Number.isFinite(number) ? number : (editionMonth(folderName) ?? undefined);
  const title = text('title') || referenceTexts.title;
  const versionLabel = formatVersionLabel(version);
  const book = { id: text('bookId') || uptodateBookId, title, folderName, type: 'uptodate2', version };
  return { book, folderName, versionLabel, bookTitle: `${title} (${versionLabel})` };
}
