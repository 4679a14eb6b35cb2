import { detectTextDirection } from '../client/chat-text';

/** On which side a text ends: there its time follows. */
export const directionOfLastLine = (text: string): 'ltr' | 'rtl' => {
  const line = text.trimEnd().split('\n').at(-1) ?? '';
  return /[\u0620-\u06d3]/.test(line) ? 'rtl' : detectTextDirection(line);
};
