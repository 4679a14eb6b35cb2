import type { ParamMap } from '@angular/router';
import { distinctUntilChanged, map, type Observable } from 'rxjs';

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/**
 * What a page reads in its address, told when that has changed. A page that is still there hears of its address on each
 * return, and is to be found as it was left.
 */
export function addressChanges<Said>(params: Observable<ParamMap>, read: (params: ParamMap) => Said): Observable<Said> {
  return params.pipe(map(read), distinctUntilChanged<Said>(isSame));
}
