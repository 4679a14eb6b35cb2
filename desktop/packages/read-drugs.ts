/*
 * Answers from the database of a package's drug reference: how many drugs it holds, which names
 * match a query, and the whole sheet of one drug by its id.
 */
import type { QuenzariDrugDetail, QuenzariSearchHit } from '../../src/app/library/drug-references/quenzari-records.ts';
import { findNames } from './drug-names.ts';
import { UnreadablePackage, withDatabase } from './package-folder.ts';
import { drugsFile } from './schema.ts';

export const countDrugs = (folder: string): number =>
  withDatabase(
    folder,
    drugsFile,
    (database) => (database.prepare('SELECT count(*) count FROM drug').get() as { count: number }).count,
  );

export const searchDrugs = (folder: string, query: string): QuenzariSearchHit[] =>
  withDatabase(folder, drugsFile, (database) => {
    // The order of `rowid` is the order in which names were stored; the table has no column for
    // it, and without ORDER BY SQLite promises none.
    const names = database
      .prepare('SELECT drug_id drugId, type, title, title_fa titleFa, subtitle FROM name ORDER BY rowid')
      .all();
    return findNames(names as QuenzariSearchHit[], query);
  });

export function readDrug(folder: string, drugId: number): QuenzariDrugDetail {
  const row = withDatabase(folder, drugsFile, (database) => database.prepare('SELECT sheet FROM drug WHERE id = ?').get(drugId));
  if (!row) throw new UnreadablePackage('missing-drug', `no drug ${drugId}`);
  return JSON.parse((row as { sheet: string }).sheet);
}
