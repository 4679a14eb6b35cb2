import { HttpContext, HttpContextToken } from '@angular/common/http';

/** The time in milliseconds that a call may pass without progress; 0 leaves it to the kind of call. */
export const callTimeLimit = new HttpContextToken<number>(() => 0);

/** Whether the limit holds in a browser too, where calls may else take as long as they like. */
export const isLimitedEverywhere = new HttpContextToken<boolean>(() => false);

/**
 * Options for a call that the server may take longer over than phones and the desktop shell would wait:
 * `api.postPlain(path, body, withTimeLimit(60_000))`. A limit below the ordinary one changes nothing.
 */
export function withTimeLimit(ms: number): { context: HttpContext } {
  return { context: new HttpContext().set(callTimeLimit, ms) };
}

/** The same for a call that the app can do without: it fails after this time in a browser too. */
export function withTimeLimitEverywhere(ms: number): { context: HttpContext } {
  return { context: withTimeLimit(ms).context.set(isLimitedEverywhere, true) };
}
