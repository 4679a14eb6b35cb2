import {
  generatedFields,
  type GeneratedFile,
  type MediaKind,
  type MedicalAiMessage,
  type SlideDeck,
} from '../threads/thread-records';
import { mediaKinds, shownOrder } from './media-kinds';
import { withDeckSummary } from './slide-deck';
import { isPlaceholderFileUrl } from './stored-files';

/** A generated file as the server hands it over. */
export interface MedicalAiArtifact {
  base64?: string;
  mimetype?: string;
  filename?: string;
  title?: string;
  /** Where the file is kept, when the server stored it already. */
  publicUrl?: string;
  slideCount?: number;
}

/** A generated file of a message, wherever its bytes are. */
export interface MessageFile {
  kind: MediaKind;
  info?: GeneratedFile | SlideDeck | null;
  url: string;
  data: string;
  mimetype: string;
}

export function fileOf(message: MedicalAiMessage, kind: MediaKind): MessageFile {
  const { mimetype } = mediaKinds[kind];
  if (kind === 'pptx') {
    const { pptxDeck: info, pptxUrl: url = '', pptxBase64: data = '' } = message;
    return { kind, info, url, data, mimetype };
  }
  const fields = generatedFields[kind];
  return {
    kind,
    info: message[fields.file],
    url: message[fields.url] ?? '',
    data: message[fields.data] ?? '',
    mimetype: message[fields.mimetype] || mimetype,
  };
}

export function messageHasArtifactKind(message: MedicalAiMessage, kind: MediaKind): boolean {
  const { url, data } = fileOf(message, kind);
  return !!url || !!data || (kind === 'pptx' && (message.pptxDeck?.slideCount ?? 0) > 0);
}

export function messageHasGeneratedMedia(message: MedicalAiMessage): boolean {
  return shownOrder.some((kind) => messageHasArtifactKind(message, kind));
}

interface FileChange {
  title: string;
  filename?: string;
  mimetype?: string;
  url?: string;
  data?: string;
  slideCount?: number;
}

/** The message with a file of one kind. */
export function withFile(message: MedicalAiMessage, kind: MediaKind, change: FileChange): MedicalAiMessage {
  const { title, url, data, mimetype, slideCount } = change;
  const info = { title, ...(change.filename && { filename: change.filename }) };
  if (kind === 'pptx') {
    const pptxDeck = { ...info, slideCount: slideCount ?? message.pptxDeck?.slideCount ?? 0 };
    return { ...message, pptxDeck, pptxUrl: url ?? message.pptxUrl, pptxBase64: data };
  }
  const fields = generatedFields[kind];
  return {
    ...message,
    [fields.file]: info,
    [fields.url]: url ?? message[fields.url],
    [fields.mimetype]: mimetype || message[fields.mimetype],
    [fields.data]: data,
  };
}

export function withoutFile(message: MedicalAiMessage, kind: 'image' | 'pdf'): MedicalAiMessage {
  const bare = { ...message };
  for (const field of Object.values(generatedFields[kind])) delete bare[field];
  return bare;
}

export const clearGeneratedImage = (message: MedicalAiMessage) => withoutFile(message, 'image');

/**
 * Writes a file that came with an answer onto its message. Once the server keeps the file, its bytes are not held
 * any longer; an address that names no real file does not count as kept.
 */
export function applyArtifactToMessage(
  message: MedicalAiMessage,
  kind: MediaKind,
  artifact: MedicalAiArtifact | undefined,
): MedicalAiMessage {
  const publicUrl = artifact?.publicUrl?.trim() ?? '';
  const data = artifact?.base64?.trim() ?? '';
  if (!artifact || (!publicUrl && !data)) return kind === 'pptx' ? withDeckSummary(message) : message;
  const isKept = !!publicUrl && !(data && isPlaceholderFileUrl(publicUrl));
  return withFile(message, kind, {
    title: artifact.title?.trim() || mediaKinds[kind].title,
    filename: artifact.filename?.trim(),
    mimetype: artifact.mimetype || mediaKinds[kind].mimetype,
    slideCount: artifact.slideCount,
    ...(isKept ? { url: publicUrl } : { data }),
  });
}
