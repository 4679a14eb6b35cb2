import type { SignInStartReply } from '../../core/session/auth-api.service';
import { failureReason, translateLoginMessage } from '../../core/session/login-messages';
import { loginTexts } from '../texts';
import { isConnectionGone } from '../../core/transport/failure-text';
import type { ServerReply } from '../../core/transport/server-reply';

/** What the server wants next after it was given a phone number or a user name. */
export type SignInStartAnswer =
  { next: 'password'; username: string } | { next: 'code'; text?: string } | { next: 'refused'; text: string };

const asksToWait = (reply: ServerReply) => !!reply.message?.includes('Wait for');
/** No further code yet, because the last one is still good: whoever has it must be able to type it. */
const codeIsOnItsWay = ({ error, message }: ServerReply) => /Wait for 2 minutes/.test(`${error} ${message}`);

/** The server's own words for a refusal, Persian where it has them. */
export function resolveAuthFeedback(reply: ServerReply): string {
  return translateLoginMessage(reply.persionError?.trim() || String(reply.error || reply.message || ''));
}

export function readStartReply(reply: SignInStartReply): SignInStartAnswer {
  if (codeIsOnItsWay(reply)) return { next: 'code', text: resolveAuthFeedback(reply) };
  if (reply.error) return { next: 'refused', text: translateLoginMessage(String(reply.error)) };
  if (asksToWait(reply)) return { next: 'refused', text: resolveAuthFeedback(reply) };
  if (reply.success === true && reply.username) return { next: 'password', username: reply.username };
  if (reply.pin || reply.success === true) return { next: 'code' };
  return { next: 'refused', text: resolveAuthFeedback(reply) };
}

/** Whether the server refused to send a new password. */
export function refusesNewPassword(reply: ServerReply): boolean {
  return !!(reply.error || reply.persionError) || reply.success === false || asksToWait(reply);
}

export function extractError(failure: unknown): string {
  if (isConnectionGone(failure)) return loginTexts.noConnection;
  return translateLoginMessage(failureReason(failure));
}
