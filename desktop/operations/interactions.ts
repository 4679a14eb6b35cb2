/*
 * Answers searches and checks for drug interactions by reading the package's tables and handing
 * them to the functions of check-interactions. The requests share one wrapper, which finds the
 * folder, reads the tables and turns a thrown error into a failure object.
 */
import { localDataReadErrorMessage } from '../../src/app/core/texts.ts';
import {
  checkInteractions,
  interactionsForDrug,
  readInteractionTables,
  searchInteractionDrugs,
  type InteractionTables,
} from '../packages/check-interactions.ts';
import type { PackageShelf } from '../storage/package-shelf.ts';
import type { Area } from './operations.ts';

type InPackage<Fields = object> = Fields & { folderName: string };

/** The interaction checker from its package. What cannot be read is a failure, never an empty answer. */
export function interactionOperations(shelf: PackageShelf) {
  // Finding the folder, reading the tables and the work on them all lie within the try, so a
  // failure at any of these steps gives the same answer; the cause is only in the log.
  function answer<T>(folderName: string, work: (tables: InteractionTables) => T): T | { success: false; error: string } {
    try {
      return work(readInteractionTables(shelf.placeOf(folderName)));
    } catch (error) {
      console.error('[shell] interaction checker:', (error as Error).message);
      return { success: false, error: localDataReadErrorMessage };
    }
  }

  return {
    searchInteractionDrugs: ({ folderName, query }: InPackage<{ query: string }>) =>
      answer(folderName, (tables) => searchInteractionDrugs(tables, query)),

    // The ids go on as unknown values; this layer neither converts nor checks them.
    checkDrugInteractions: ({
      folderName,
      drugIds,
      includeDuplicateTherapy,
    }: InPackage<{ drugIds: unknown[]; includeDuplicateTherapy?: boolean }>) =>
      answer(folderName, (tables) => checkInteractions(tables, drugIds, includeDuplicateTherapy)),

    getInteractionsForDrug: ({ folderName, drugId }: InPackage<{ drugId: unknown }>) =>
      answer(folderName, (tables) => interactionsForDrug(tables, drugId)),
  };
}

export default (({ shelf }) => interactionOperations(shelf)) satisfies Area;
