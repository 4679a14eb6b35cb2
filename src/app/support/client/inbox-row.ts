import { supportTexts } from '../texts';
import { toPersianDigits } from '../../core/text/persian-time';

const avatarColors = ['#3390ec', '#e17076', '#7bc862', '#e5ca77', '#65aadd', '#a695e7', '#ee7aae', '#6ec1cb'];

/** Up to two letters that stand for a person without a picture. */
export function avatarInitials(name?: string | null): string {
  const words = (name || supportTexts.someUser).trim().split(/\s+/).filter(Boolean);
  if (!words.length) return supportTexts.someUser.charAt(0);
  const [first, second] = words;
  return (second ? first.charAt(0) + second.charAt(0) : first.slice(0, 2)).toUpperCase();
}

/** The same person has the same colour on every device. */
export function avatarColor(name?: string | null): string {
  let hash = 0;
  // The shift wraps at 32 bits, the sum does not: what the other apps compute.
  for (const unit of (name || 'user').split('')) hash = unit.charCodeAt(0) + (hash << 5) - hash;
  return avatarColors[Math.abs(hash) % avatarColors.length];
}

/** Nothing for nothing, and no number above 99. */
export function formatUnreadBadge(count: number): string {
  if (!Number.isFinite(count) || count <= 0) return '';
  return toPersianDigits(count > 99 ? '99+' : count);
}
