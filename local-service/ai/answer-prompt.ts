import { translateText } from './translation-memory.ts';

/** Answers a prompt as it asks: texts between markers, numbered labels, one label, or a plain text. */
export function answerPrompt(text: string): string {
  if (text.includes('<<TX|')) {
    const body = text.slice(text.indexOf('\n\n') + 2);
    return body.replace(
      /(<<TX\|\d+>>)([^]*?)(?=<<\/TX\|)/g,
      (_all, marker: string, words: string) => marker + translateText(words),
    );
  }
  const one = /\nLabel: (.+)$/.exec(text);
  if (one) return translateText(one[1]);
  if (text.startsWith('You are a professional medical translator')) {
    return text
      .slice(text.indexOf('\n\n') + 2)
      .replace(/^(\d+\. )(.+)$/gm, (_all, number: string, label: string) => number + translateText(label));
  }
  return translateText(text);
}
