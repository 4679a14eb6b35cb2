/*
 * Checks which failures are told as a missing connection and which keep their own words. Status 0,
 * a timeout and a failed fetch count as no connection, whereas a server's answer never does, even
 * if its text mentions "offline" or "No internet". An unreadable error page or no error at all
 * gives the fallback.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TimeoutError } from 'rxjs';
import { noInternetMessage } from '../texts';
import { failureText } from './failure-text';
import { RefusedCall } from './refused-call';

it.each<[string, unknown, string]>([
  ['a server out of reach', new HttpErrorResponse({ status: 0, error: new ProgressEvent('error') }), noInternetMessage],
  ['a silent server', new TimeoutError(), noInternetMessage],
  ['a lost line', new TypeError('Failed to fetch'), noInternetMessage],
  ['what was kept for such times and is not there', new Error(noInternetMessage), noInternetMessage],
  ['a server that fails', new HttpErrorResponse({ status: 503, error: '<html>' }), 'failed'],
  [
    'a server that says why',
    new HttpErrorResponse({ status: 500, error: { message: 'The index is offline' } }),
    'The index is offline',
  ],
  ['a refusal', new RefusedCall({ success: false, error: 'No internet plan' }), 'No internet plan'],
  ['nothing at all', undefined, 'failed'],
])('tells of %s', (_, failure, told) => expect(failureText(failure, 'failed')).toBe(told));
