import type { MedicalAiMessage, SlideDeck } from '../threads/thread-records';

/** The plan of a slide deck inside an answer, which nobody is shown. */
export const slidesJsonBlockPattern = /```pptx-json([^]*?)```/i;

export function stripSlidesJsonBlocks(text: string): string {
  return text
    .replace(/```pptx-json[^]*?```/gi, '')
    .replace(/```pptx-json[^]*$/i, '')
    .trim();
}

/** A plan that broke off would hide whatever is written after it. */
export const withoutBrokenDeck = (text: string) => text.replace(/```pptx-json(?![^]*```)[^]*$/i, '').trimEnd();

function readDeck(text: string): Omit<SlideDeck, 'filename'> | null {
  const plan = slidesJsonBlockPattern.exec(text)?.[1];
  if (plan === undefined) return null;
  try {
    const { title, slides } = (JSON.parse(plan) ?? {}) as { title?: unknown; slides?: unknown };
    const name = typeof title === 'string' ? title.trim() : '';
    return name && Array.isArray(slides) && slides.length ? { title: name, slideCount: slides.length } : null;
  } catch {
    return null;
  }
}

/** The message with the deck that its text describes; without one it keeps what the server said of its file. */
export function withDeckSummary(message: MedicalAiMessage): MedicalAiMessage {
  const deck = readDeck(message.content);
  if (!deck) {
    if (!message.pptxDeck || message.pptxBase64 || message.pptxUrl) return message;
    return { ...message, pptxDeck: undefined };
  }
  const { title, slideCount, filename } = message.pptxDeck ?? {};
  if (deck.title === title && deck.slideCount === slideCount) return message;
  return { ...message, pptxDeck: { ...deck, ...(filename && { filename }) } };
}
