/*
 * Turns a conversation into the plain object that goes to the server. Fields are picked by name,
 * so one newly added to a message or conversation stays on the device until it is listed here.
 */
import { generatedFields, generatedKinds, type MedicalAiMessage, type MedicalAiThread } from './thread-records';

const messageFields = [
  'id',
  'role',
  'content',
  'createdAt',
  'pptxDeck',
  'pptxUrl',
  ...generatedKinds.flatMap((kind) => {
    const { file, url, mimetype } = generatedFields[kind];
    return [file, url, mimetype] as const;
  }),
] as const;

function serializeMessage(message: MedicalAiMessage) {
  // A field that the message lacks becomes a key with `undefined`, which `JSON.stringify` leaves
  // out.
  const known = Object.fromEntries(messageFields.map((field) => [field, message[field]]));
  return { ...known, attachments: message.attachments?.map(({ kind, filename }) => ({ kind, filename })) };
}

/** A conversation as the server keeps it: neither the bytes of files nor previews. */
export function serializeThreadForServer(thread: MedicalAiThread) {
  const { id, title, updatedAt, conversationSummary, summaryVersion, lastSummarizedMessageIndex } = thread;
  return {
    id,
    title,
    updatedAt,
    lastActivity: thread.lastActivity || updatedAt,
    conversationSummary,
    summaryVersion,
    lastSummarizedMessageIndex,
    messages: thread.messages.map(serializeMessage),
  };
}
