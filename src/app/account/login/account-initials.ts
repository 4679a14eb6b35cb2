import type { SignInAccount } from '../../core/session/auth-api.service';

/** Two letters that stand for an account in its round picture. */
export function accountInitials({ displayName, username }: Pick<SignInAccount, 'displayName' | 'username'>): string {
  const name = (displayName || username || '?').trim();
  const words = name.split(/\s+/).filter(Boolean);
  const letters = words.length > 1 ? words.slice(0, 2).map((word) => [...word][0]) : [...name].slice(0, 2);
  return letters.join('').toUpperCase();
}
