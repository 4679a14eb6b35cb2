export type AttachmentKind = 'image' | 'audio' | 'pdf' | 'file';

/** What a message keeps of a file that went with it. */
export interface MedicalAiAttachmentRef {
  kind: AttachmentKind;
  filename: string;
  /** Data URL of an image as it was sent; stays on this device. */
  previewUrl?: string;
}

/** Files that an answer can carry, besides slides. */
export const generatedKinds = ['image', 'video', 'pdf', 'html', 'audio'] as const;
export type GeneratedKind = (typeof generatedKinds)[number];
export type MediaKind = GeneratedKind | 'pptx';

export interface GeneratedFile {
  title: string;
  filename?: string;
}

export interface SlideDeck extends GeneratedFile {
  slideCount: number;
}

type Named<Suffix extends string, Value> = { [Kind in Capitalize<GeneratedKind> as `generated${Kind}${Suffix}`]?: Value };

export interface MedicalAiMessage
  extends Named<'', GeneratedFile>, Named<'Url', string>, Named<'Mimetype', string>, Named<'Base64', string> {
  id: string;
  role: 'user' | 'assistant';
  /** The user's text, or the answer as markdown. */
  content: string;
  createdAt: number;
  attachments?: MedicalAiAttachmentRef[];
  pptxDeck?: SlideDeck | null;
  pptxUrl?: string;
  pptxBase64?: string;
  /** When this device last changed the message; the server does not know it. */
  changedAt?: number;
  /** No answer, but why there is none, in whatever words; stays on this device. */
  isReport?: boolean;
  /** Its reader stopped the answer while looking at it; stays on this device. */
  isStopped?: boolean;
}

export interface MedicalAiThread {
  id: string;
  title: string;
  /** Oldest first. */
  messages: MedicalAiMessage[];
  updatedAt: number;
  /** Orders the list of conversations. */
  lastActivity: number;
  conversationSummary?: string;
  summaryVersion?: number;
  lastSummarizedMessageIndex?: number;
  /** Only in replies of the server. */
  isDeleted?: boolean;
}

/** One person's conversations on this device. */
export interface MedicalAiThreadStore {
  ownerKey: string;
  threads: MedicalAiThread[];
  /** Conversations that changed since the server confirmed them, each with a mark of its newest change. */
  unsynced: Record<string, string>;
  /** Deleted conversations, which other windows and late work must not bring back. */
  deleted: string[];
}

const fieldsFor = <Kind extends Capitalize<GeneratedKind>>(kind: Kind) =>
  ({
    file: `generated${kind}`,
    url: `generated${kind}Url`,
    mimetype: `generated${kind}Mimetype`,
    data: `generated${kind}Base64`,
  }) as const;

/** Where a message keeps a generated file of each kind: what it is, where it is stored, its type and its bytes. */
export const generatedFields = {
  image: fieldsFor('Image'),
  video: fieldsFor('Video'),
  pdf: fieldsFor('Pdf'),
  html: fieldsFor('Html'),
  audio: fieldsFor('Audio'),
} as const satisfies Record<GeneratedKind, unknown>;

const inlineFields = ['pptxBase64', ...generatedKinds.map((kind) => generatedFields[kind].data)] as const;

/** The message without the bytes of its files, which live in memory only. */
export function stripInlineFileData(message: MedicalAiMessage): MedicalAiMessage {
  if (!inlineFields.some((field) => message[field])) return message;
  const bare = { ...message };
  for (const field of inlineFields) delete bare[field];
  return bare;
}

export function withoutInlineData(thread: MedicalAiThread): MedicalAiThread {
  const messages = thread.messages.map(stripInlineFileData);
  return messages.some((message, place) => message !== thread.messages[place]) ? { ...thread, messages } : thread;
}

/** The stored message with the bytes that this page still holds, unless their files have a place on the server by now. */
export function withInlineDataOf(held: MedicalAiMessage | undefined, message: MedicalAiMessage): MedicalAiMessage {
  if (!held || held === message) return message;
  const kept = inlineFields.filter((field) => held[field] && !message[field] && !message[urlBeside(field)]);
  return kept.length ? { ...message, ...Object.fromEntries(kept.map((field) => [field, held[field]])) } : message;
}

const urlBeside = (field: (typeof inlineFields)[number]) => field.replace('Base64', 'Url') as 'pptxUrl';
