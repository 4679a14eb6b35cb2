/*
 * Answers status, search and detail requests for a drug reference by turning a folder name into a
 * path on the shelf and reading the package there. The reads go through tryTo, so a thrown error
 * is logged and becomes that request's own failure value.
 */
import { join } from 'node:path';
import { localDataReadErrorMessage } from '../../src/app/core/texts.ts';
import type { QuenzariDrugDetail, QuenzariSearchResult } from '../../src/app/library/drug-references/quenzari-records.ts';
import { countDrugs, readDrug, searchDrugs } from '../packages/read-drugs.ts';
import { drugsFile } from '../packages/schema.ts';
import type { PackageShelf } from '../storage/package-shelf.ts';
import type { Area } from './operations.ts';

type InPackage<Fields = object> = Fields & { folderName: string };

const usualLimit = 25;

/** The drug reference from its package. What cannot be read is never told as "no such drug". */
export function drugOperations(shelf: PackageShelf) {
  // The failed value is built before the read runs, so it can use nothing but the request's own
  // fields, such as the query that a failed search still returns.
  function tryTo<T>(read: () => T, failed: T): T {
    try {
      return read();
    } catch (error) {
      console.error('[shell] drug reference:', (error as Error).message);
      return failed;
    }
  }

  return {
    getQuenzariStatus: ({ folderName }: InPackage) =>
      tryTo<{ ok: boolean; dbExists: boolean; dbPath: string; selfContained: boolean; counts: object | null }>(
        () => {
          // A count that throws leads to the second value below, so dbExists is true only after
          // countDrugs has succeeded.
          const folder = shelf.placeOf(folderName);
          return {
            ok: true,
            dbExists: true,
            dbPath: join(folder, drugsFile),
            selfContained: true,
            counts: { drugs: countDrugs(folder) },
          };
        },
        { ok: false, dbExists: false, dbPath: '', selfContained: false, counts: null },
      ),

    // The limit cuts the list after the search: 40 hits without a limit give the first 25.
    searchQuenzari: ({ folderName, query, limit = usualLimit }: InPackage<{ query: string; limit?: number }>) =>
      tryTo<QuenzariSearchResult>(() => ({ query, results: searchDrugs(shelf.placeOf(folderName), query).slice(0, limit) }), {
        query,
        results: [],
        error: localDataReadErrorMessage,
      }),

    // An id may come as text: '12' is read as 12.
    getQuenzariDrug: ({ folderName, drugId }: InPackage<{ drugId: number | string }>) =>
      tryTo<QuenzariDrugDetail | { error: string }>(() => readDrug(shelf.placeOf(folderName), Number(drugId)), {
        error: localDataReadErrorMessage,
      }),
  };
}

export default (({ shelf }) => drugOperations(shelf)) satisfies Area;
