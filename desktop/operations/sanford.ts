/*
 * Answers the requests of the antimicrobial guide from its package and supplies the pages of its
 * tools to the guide's frames. Methods are made from sanfordCalls, and both they and the frames
 * read through the same tables function. Creating the operations also registers the page lookup
 * with frames.
 */
import { sanfordCalls, type SanfordRequest } from '../../src/app/drugs/sanford/sanford-calls.ts';
import { localDataReadErrorMessage } from '../../src/app/core/texts.ts';
import { resolveSanfordAssetUrl } from '../../src/app/library/drug-references/sanford-assets.ts';
import { sanfordFolderNames } from '../../src/app/library/records/book-kinds.ts';
import { answers, toolFileOf, type Fields } from '../packages/sanford/answers.ts';
import { readSanfordTables } from '../packages/sanford/tables.ts';
import type { PackageShelf } from '../storage/package-shelf.ts';
import type { GuideFrames } from '../window/guide-frames.ts';
import type { Area } from './operations.ts';

/** The antimicrobial guide from its package. What cannot be read is a failure, never an empty answer. */
export function sanfordOperations(shelf: PackageShelf, frames: GuideFrames) {
  const tables = () => {
    // The first known folder name on the shelf wins. If there is none, the first name is still
    // tried, so an absent guide ends as a failed read.
    const folder = sanfordFolderNames.find((name) => shelf.has(name)) ?? sanfordFolderNames[0];
    return readSanfordTables(shelf.placeOf(folder));
  };
  const answer = (request: SanfordRequest) => (fields: Fields) => {
    try {
      return answers[request](tables(), fields);
    } catch (error) {
      console.error('[shell] antimicrobial guide:', (error as Error).message);
      return { success: false, available: false, error: localDataReadErrorMessage };
    }
  };
  // An unknown path and an unreadable package both give null, so nothing is thrown into frames.
  frames.serve((path) => {
    try {
      return tables().entries.find((entry) => entry.documentType === 'tool' && toolFileOf(entry) === path)?.html ?? null;
    } catch {
      return null;
    }
  });
  const requests = Object.entries(sanfordCalls) as [SanfordRequest, readonly [string, string]][];
  // Methods are named by the second string of each pair. The two written out below come after the
  // spread and would win over a generated one of the same name.
  return {
    ...Object.fromEntries(requests.map(([request, [, method]]) => [method, answer(request)])),
    // The origin is read at each call, not when the operations are made.
    resolveSanfordToolUrl: ({ url }: { url: string }) => resolveSanfordAssetUrl(url, frames.origin),
    registerSanfordDocumentFrame: ({ html, key }: { html: string; key: string }) => ({
      url: frames.register(String(html), String(key)),
    }),
  };
}

export default (({ shelf, frames }) => sanfordOperations(shelf, frames)) satisfies Area;
