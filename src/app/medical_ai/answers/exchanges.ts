/*
 * Pairs messages in their given order. An answer joins the exchange before it only if that has a
 * question and no answer yet; otherwise it stands alone.
 */
import type { MedicalAiMessage } from '../threads/thread-records';

/** A question with its answer; either may be missing. */
export interface MedicalAiExchange {
  id: string;
  userMessage?: MedicalAiMessage;
  assistantMessage?: MedicalAiMessage;
}

export function exchangesOf(messages: readonly MedicalAiMessage[]): MedicalAiExchange[] {
  const exchanges: MedicalAiExchange[] = [];
  for (const message of messages) {
    const open = exchanges.at(-1);
    if (message.role === 'user') exchanges.push({ id: message.id, userMessage: message });
    else if (open?.userMessage && !open.assistantMessage) {
      // The id changes when the answer joins, from "2" to "2-3".
      open.id = `${open.userMessage.id}-${message.id}`;
      open.assistantMessage = message;
    } else exchanges.push({ id: `prompt-${message.id}`, assistantMessage: message });
  }
  return exchanges;
}
