import { catchError, map, of, switchMap, throwError, type Observable } from 'rxjs';
import { foldName } from '../../core/text/fold-name';
import { answered } from '../../core/transport/refused-call';
import type { QuenzariDrugDetail, QuenzariSearchHit, QuenzariSearchResult } from '../../library/drug-references/quenzari-records';
import type { QuenzariService } from '../../library/drug-references/quenzari.service';

/** By which a drug is known in every edition. Drugs for the skin and for the eye may be sold under one name. */
export const lastingNameOf = ({ drug }: QuenzariDrugDetail): string => drug.pureGeneric || drug.displayName;

const isSame = (one: string, other: string) => foldName(one) === foldName(other);

function onlyDrugCalled(name: string, hits: readonly QuenzariSearchHit[]): number | null {
  const ids = new Set(hits.filter(({ type, title }) => type !== 'brand' && isSame(title, name)).map(({ drugId }) => drugId));
  return ids.size === 1 ? [...ids][0] : null;
}

/**
 * The drug of a number, which another edition may have given to another drug: where it is not the one of that name, the
 * one that is. Null when no drug, or more than one, is called so.
 */
export function findDrug(
  quenzari: Pick<QuenzariService, 'drug' | 'search'>,
  drugId: number,
  name: string,
): Observable<QuenzariDrugDetail | null> {
  if (!name) return quenzari.drug(drugId);
  const byName = (otherwise: Observable<null>) =>
    quenzari.search(name).pipe(
      answered<QuenzariSearchResult>('results'),
      map(({ results }) => onlyDrugCalled(name, results)),
      switchMap((id) => (id === null ? otherwise : quenzari.drug(id))),
    );
  return quenzari.drug(drugId).pipe(
    map((found) => (isSame(lastingNameOf(found), name) ? of(found) : byName(of(null)))),
    // A number that no drug has any more fails, and so does a reference that cannot be read.
    catchError((failure: unknown) => of(byName(throwError(() => failure)))),
    switchMap((drug) => drug),
  );
}
