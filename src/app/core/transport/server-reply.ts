/** The members that any reply of the API server may carry besides its own. */
export interface ServerReply {
  success?: boolean;
  error?: unknown;
  persionError?: string;
  customError?: string;
  message?: string;
  code?: string | number;
  ready?: boolean;
}

/**
 * Tells a refusal from an answer. Name the list that the answer must bring: a reply without it is a refusal
 * too. Some calls answer with a map in its place. A refusal never empties what the page already shows or what is stored.
 */
export function isRefusal(reply: unknown, list?: string, form: 'list' | 'list or map' = 'list'): boolean {
  if (reply === null || typeof reply !== 'object') return true;
  const { error, success } = reply as ServerReply;
  if (error || success === false) return true;
  if (list === undefined) return false;
  const items = (reply as Record<string, unknown>)[list];
  return !Array.isArray(items) && (form === 'list' || items === null || typeof items !== 'object');
}
