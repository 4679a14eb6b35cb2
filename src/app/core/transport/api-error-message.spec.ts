/*
 * Fixes by tables which words a refused call shows, which replies end the session and which errors
 * count as a lost connection.
 */
import { bookUpdatingMessage } from './book-updating';
import { isSessionConflictReply, resolveApiErrorMessage, sessionConflictMessage, sessionEndedMessage } from './api-error-message';
import { isNetworkErrorMessage } from './network-error';

// The rows set an order: `ready: false` beats the reply's own message, `persionError` beats
// `message`, and a blank `message` gives way to `customError`. An `error` that is no text leaves
// the fallback.
it.each([
  [{ ready: false, persionError: '', message: 'wait' }, bookUpdatingMessage],
  [{ persionError: ' کتاب پیدا نشد ', message: 'Book not found' }, 'کتاب پیدا نشد'],
  [{ message: ' Book not found ', error: 'ENOENT' }, 'Book not found'],
  [{ message: '  ', customError: 'Ask again', error: 'x' }, 'Ask again'],
  [{ error: 'Token user mismatch' }, sessionConflictMessage],
  [{ success: false, error: 'login' }, sessionEndedMessage],
  [{ error: true }, 'fallback'],
  [undefined, 'fallback'],
])('finds the words for a refused call: %o', (reply, shown) => {
  expect(resolveApiErrorMessage(reply, 'fallback')).toBe(shown);
});

// The conflict is found in each of three fields, with blanks around it ignored; an expired token
// is not one.
it.each([
  [{ persionError: ` ${sessionConflictMessage} ` }, true],
  [{ message: 'Token user mismatch' }, true],
  [{ error: ' Token user mismatch ' }, true],
  [{ error: 'Token expired', message: '' }, false],
  [null, false],
])('knows a reply that ends the session: %o', (reply, ends) => {
  expect(isSessionConflictReply(reply)).toBe(ends);
});

// An empty message can still match by the error's `name`, and case does not matter, but a doubled
// blank prevents a match.
it.each([
  [new TypeError('Failed to fetch'), true],
  [Object.assign(new Error(''), { name: 'ECONNRESET' }), true],
  [{ message: 'Software caused connection abort' }, true],
  ['The device went OFFLINE.', true],
  ['connection  reset', false],
  [new Error(''), false],
  [null, false],
  ['No space left on device', false],
])('tells a lost connection from other failures: %o', (error, lost) => {
  expect(isNetworkErrorMessage(error)).toBe(lost);
});
