/*
 * Spoils a finished AI answer on purpose, according to the fault that is set, so that callers meet
 * bad output. One value throws a refusal, the others rewrite the answer's text through a table,
 * and everything else passes untouched.
 */
import type { Fault } from '../transport/faults.ts';
import { Refusal } from '../transport/refusal.ts';

type Answer = { translation?: string; summary?: string };

/** How the translator can fail that no other service can: see `ai` among the faults. */
const ways: Record<string, (text: string) => string> = {
  silent: () => '',
  // Without the g flag the second replace removes just the first block marker.
  markers: (text) => text.replace(/<<\/TX\|\d+>>/g, '<<').replace(/<<\/?BLK\|\d+>>/, ''),
  // Ten times as much.
  doses: (text) => text.replace(/[۰-۹0-9]+(?![۰-۹0-9./٫])/g, (number) => `${number}۰`),
  // As translators do that were taught to be helpful.
  chatty: (text) => {
    const persianNumber = (number: string) => number.replace(/\d/g, (digit) => String.fromCharCode(0x06f0 + Number(digit)));
    // `|12>>` becomes `|۱۲>>`, which a search for ASCII digits misses.
    const retold = text.replace(/\|(\d+)>>/g, (_all, number: string) => `|${persianNumber(number)}>>`);
    return `Here is the translation:\n\n${retold}\n\nNote: abbreviations were kept.`;
  },
  markup: (text) =>
    text.replace(/<<\/TX\|/g, '<img src="x" onerror="document.title=\'run\'"><script>document.title="run"</script>$&'),
};

export function misanswer<T extends Answer>(fault: Fault | null, answer: T): T {
  if (fault?.kind !== 'ai') return answer;
  if (fault.value === 'refuse') {
    throw new Refusal(
      { error: 'Translation disabled', persionError: 'ترجمه برای حساب شما فعال نیست.', reason: 'content_ai_translate_disabled' },
      403,
    );
  }
  const change = ways[fault.value];
  if (!change) return answer;
  // An empty summary still counts as one; only undefined selects the translation.
  const field = answer.summary === undefined ? 'translation' : 'summary';
  return { ...answer, [field]: change(answer[field] ?? '') };
}
