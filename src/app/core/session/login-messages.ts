import { commonTexts } from '../texts';
import type { ServerReply } from '../transport/server-reply';
import type { SignInReply, SignInUser } from './auth-api.service';

const notCompleted = 'ورود تکمیل نشد. لطفاً دوباره کد تأیید بگیرید و تلاش کنید.';

/** What the server says when all went well. As the text of a failure it only means: not signed in. */
const successTexts = ['Pin confirmed, login successful', 'Login successful', 'Pin code sent via SMS', 'logout successful'];

const translations = new Map([
  ['User not found', 'کاربر یافت نشد.'],
  ['Invalid password', 'رمز عبور اشتباه است.'],
  ['Invalid pin code', 'کد تأیید اشتباه است.'],
  ['Missing parameters', 'اطلاعات ورودی ناقص است.'],
  ['Input required', 'لطفاً شماره موبایل یا نام کاربری را وارد کنید.'],
  ['Wait for 2 minutes and try again', 'لطفاً ۲ دقیقه صبر کنید و دوباره تلاش کنید.'],
  ['Wait for 24 hours and try again', 'لطفاً ۲۴ ساعت صبر کنید و دوباره تلاش کنید.'],
  ['Login failed', 'ورود ناموفق بود.'],
  ...successTexts.map((text) => [text, notCompleted] as const),
]);

const trimmed = (value: unknown) => String(value ?? '').trim();

/** The text that the login page shows for what the server, or a failed call, said. */
export function translateLoginMessage(text?: string | null): string {
  const plain = trimmed(text)
    .replace(/<br\s*\/?>/gi, ' ')
    .replace(/\s+/g, ' ')
    .trim();
  return translations.get(plain) ?? (plain || commonTexts.somethingFailed);
}

/** The name that a user goes by: not every account has a user name. */
export function loginIdentity(user?: SignInUser | null): string {
  return trimmed(user?.username) || trimmed(user?.phone) || trimmed(user?.id);
}

export function loginToken(reply: SignInReply): string {
  return trimmed(reply.loginToken) || trimmed(reply.user?.token);
}

/** Why a sign-in reply brought no session. */
export function loginReplyErrorText(reply: SignInReply): string {
  const message = trimmed(reply.message);
  const said = trimmed(reply.persionError) || trimmed(reply.error || '') || (successTexts.includes(message) ? '' : message);
  if (said) return said;
  if (!reply.user) return 'پاسخ سرور ناقص است (اطلاعات کاربر دریافت نشد). لطفاً دوباره کد تأیید بگیرید.';
  if (!loginIdentity(reply.user)) return 'پاسخ سرور ناقص است (نام کاربری دریافت نشد). لطفاً با پشتیبانی تماس بگیرید.';
  if (!loginToken(reply)) return 'پاسخ سرور ناقص است (توکن ورود دریافت نشد). لطفاً دوباره کد تأیید بگیرید.';
  return notCompleted;
}

/** What a failed sign-in or profile call says of itself: the server's words, else our own; empty when it has none. */
export function failureReason(failure: unknown): string {
  const body = (failure as { error?: unknown } | null)?.error;
  const said = body && typeof body === 'object' ? (body as ServerReply) : {};
  // A reply that cannot be read comes with the reader's own complaint, which says nothing to the user.
  const text = said.persionError || (said.error instanceof Error ? '' : said.error) || said.message;
  return String(text || (failure instanceof Error ? failure.message : ''));
}
