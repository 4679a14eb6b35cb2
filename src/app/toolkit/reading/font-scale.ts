import { readText, tryWriteText } from '../../core/storage/local-store';

/** Article text size as a factor of the normal size. */
const smallest = 0.5;
const largest = 8;
const step = 0.15;

/** Every scale passes through here, so that repeated steps do not drift. */
export function clampFontScale(scale: number): number {
  if (!Number.isFinite(scale) || scale <= 0) return 1;
  return Math.round(Math.min(largest, Math.max(smallest, scale)) * 100) / 100;
}

export function readFontScale(key: string): number {
  return clampFontScale(Number(readText(key)));
}

export function saveFontScale(key: string, scale: number): void {
  tryWriteText(key, String(clampFontScale(scale)));
}

export function increaseFontScale(scale: number): number {
  return clampFontScale(clampFontScale(scale) + step);
}

export function decreaseFontScale(scale: number): number {
  return clampFontScale(clampFontScale(scale) - step);
}

export function canIncreaseFontScale(scale: number): boolean {
  return clampFontScale(scale) < largest;
}

export function canDecreaseFontScale(scale: number): boolean {
  return clampFontScale(scale) > smallest;
}
