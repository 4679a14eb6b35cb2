/*
 * Keeps up to 16 emojis, the last used first, in a signal and on the device; the category list is
 * computed from it, so an emoji moves between the two without further steps.
 */
import { computed, Injectable, signal } from '@angular/core';
import { supportFrequentEmojisKey } from '../../core/settings/storage-keys';
import { readJson, tryWriteText } from '../../core/storage/local-store';
import { emojiCategories } from './emoji-catalogue';

const mostFrequent = 16;
const defaults = '😂 ❤️ 😍 👍 🔥 🥰 😊 🙏 😭 😘 😎 👏 😅 🤗 🎉 🤔'.split(' ');

function stored(): string[] {
  const value = readJson<unknown>(supportFrequentEmojisKey);
  // Stored text may hold anything: [" 🐍 ", 3, " "] keeps just the snake, and a list with nothing
  // usable gives way to the defaults.
  const kept = Array.isArray(value) ? value.filter((one): one is string => typeof one === 'string' && !!one.trim()) : [];
  return kept.length ? kept.map((one) => one.trim()).slice(0, mostFrequent) : defaults;
}

/** Which emojis the panel offers: those last used on this device, then a category without them. */
@Injectable()
export class FrequentEmojis {
  readonly frequentEmojis = signal<readonly string[]>(stored());
  readonly emojiCatIndex = signal(0);
  readonly currentCategoryEmojis = computed(() => {
    const frequent = new Set(this.frequentEmojis());
    return (emojiCategories[this.emojiCatIndex()]?.emojis ?? []).filter((emoji) => !frequent.has(emoji));
  });

  use(emoji: string): void {
    const used = emoji.trim();
    if (!used) return;
    // The old place is removed before the cut, so using a listed emoji again pushes none out.
    this.frequentEmojis.update((before) => [used, ...before.filter((one) => one !== used)].slice(0, mostFrequent));
    tryWriteText(supportFrequentEmojisKey, JSON.stringify(this.frequentEmojis()));
  }
}
