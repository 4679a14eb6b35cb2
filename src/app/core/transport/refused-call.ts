import { map, type OperatorFunction } from 'rxjs';
import { readable } from './api-error-message';
import { isRefused } from './replies';

/** The server refused a call that it answered. Its reply stands in `error`, where failed requests have theirs. */
export class RefusedCall extends Error {
  override readonly name = 'RefusedCall';

  constructor(readonly error: unknown) {
    super('The server refused the call');
  }
}

/**
 * Lets answers pass and fails the stream on a refusal; name the list that the answer must bring. Empty places in it are
 * left out, and a list of nothing else is no empty one.
 */
export function answered<Reply>(list?: keyof Reply & string): OperatorFunction<Reply, Reply> {
  return map((reply) => {
    if (isRefused(reply, list)) throw new RefusedCall(reply);
    const entries = list ? (reply[list] as unknown[]) : [];
    if (!entries.includes(null)) return reply;
    const told = entries.filter((entry) => entry !== null);
    if (!told.length) throw new RefusedCall(reply);
    return { ...reply, [list!]: told };
  });
}

/** The reason that the server gave in the `error` member of its reply, or the fallback when it gave none. */
export function refusalReason(failure: unknown, fallback: string): string {
  return readable((failure as { error?: { error?: unknown } | null } | null)?.error?.error) || fallback;
}
