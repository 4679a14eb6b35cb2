/*
 * Makes a summary by rule: lines longer than 80 characters give their first sentence, translated
 * for Persian, below a notice.
 */
import { translateText } from './translation-memory.ts';

const notice = {
  en: 'Local service: the first sentence of each part, not a written summary.',
  fa: 'سرویس محلی: نخستین جملهٔ هر بخش، نه خلاصه‌ای که کسی نوشته باشد.',
};

/** The first sentence of up to ten paragraphs. */
export function summaryOf(text: string, language: 'fa' | 'en'): string {
  const paragraphs = text.split('\n').filter((line) => line.trim().length > 80);
  // A stop counts only before a space or the end, so "2.5 mg" stays whole.
  const sentences = paragraphs.slice(0, 10).map((line) => /^[^]*?[.!?؟](?=\s|$)/.exec(line.trim())?.[0] ?? line.trim());
  const shown = language === 'en' ? sentences : sentences.map(translateText);
  return [notice[language], ...shown.map((sentence) => `• ${sentence}`)].join('\n\n');
}
