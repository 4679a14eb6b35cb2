/*
 * Builds one method for each entry of micromedexActions, which reads the tables of the named
 * package and passes them with the request's fields to the answer for that action.
 */
import type { MicromedexAction } from '../../src/app/core/platform/talvora-books.ts';
import { localDataReadErrorMessage } from '../../src/app/core/texts.ts';
import { micromedexActions } from '../../src/app/micromedex/micromedex-actions.ts';
import { answers, type Fields } from '../packages/micromedex/answers.ts';
import { readMicromedexTables } from '../packages/micromedex/tables.ts';
import type { PackageShelf } from '../storage/package-shelf.ts';
import type { Area } from './operations.ts';

type InPackage = Fields & { folderName: string };

/** Micromedex from its package. What cannot be read is a failure, never an empty answer. */
export function micromedexOperations(shelf: PackageShelf) {
  const answer = (action: MicromedexAction) => (fields: InPackage) => {
    try {
      return answers[action](readMicromedexTables(shelf.placeOf(fields.folderName)), fields);
    } catch (error) {
      console.error('[shell] Micromedex:', (error as Error).message);
      return { success: false, error: localDataReadErrorMessage };
    }
  };
  // The method's name comes from the second string of each pair: an entry find: ['x', 'findDrug']
  // gives a method findDrug that calls answers.find. An action added to that record gets its
  // method here without a change.
  const actions = Object.entries(micromedexActions) as [MicromedexAction, readonly [string, string]][];
  return Object.fromEntries(actions.map(([action, [, method]]) => [method, answer(action)]));
}

export default (({ shelf }) => micromedexOperations(shelf)) satisfies Area;
