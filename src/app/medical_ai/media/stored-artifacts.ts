import { generatedFields, type MediaKind, type MedicalAiMessage } from '../threads/thread-records';
import { clearGeneratedImage, messageHasArtifactKind, withFile, withoutFile, type MedicalAiArtifact } from './artifacts';
import { isPlaceholderFileUrl } from './stored-files';
import { wantsImageGeneration } from '../stream/request-intents';

/** What the server knows of a file that it keeps for a conversation. */
export interface MedicalAiStoredArtifact {
  kind: string;
  /** The message that the file belongs to; older records have none. */
  messageId?: string;
  publicUrl?: string;
  filename?: string;
  mimetype?: string;
  title?: string;
  /** ISO date and time. */
  storedAt?: string;
}

const mediaKindsOfRecords: Readonly<Record<string, MediaKind>> = {
  image: 'image',
  video: 'video',
  audio: 'audio',
  pptx: 'pptx',
  pdf: 'pdf',
  'pdf-generated': 'pdf',
  html: 'html',
  'html-generated': 'html',
};

export const mediaKindOfArtifact = (kind: string): MediaKind | undefined => mediaKindsOfRecords[kind];

/** Files that the user sent. */
export const isUploadArtifactKind = (kind: string) => kind === 'image-upload' || kind === 'pdf-upload';

/** How long after an answer began a file without a message's id may still be taken for its own. */
const longestMakingMs = 600_000;

export function applyStoredArtifactRecord(message: MedicalAiMessage, record: MedicalAiStoredArtifact): MedicalAiMessage {
  const kind = mediaKindOfArtifact(record.kind);
  const url = record.publicUrl?.trim() ?? '';
  if (!kind || isPlaceholderFileUrl(url)) return message;
  const filename = record.filename?.trim();
  const title = record.title?.trim() || filename || 'Generated file';
  return withFile(message, kind, { title, filename, url, mimetype: record.mimetype?.trim() });
}

export function applyStoredArtifactRecords(
  message: MedicalAiMessage,
  records: readonly MedicalAiStoredArtifact[],
): MedicalAiMessage {
  return records.reduce(applyStoredArtifactRecord, message);
}

/** The answer during which a file was made, for records that do not name one. */
export function findArtifactOwnerMessage(
  messages: readonly MedicalAiMessage[],
  record: MedicalAiStoredArtifact,
): MedicalAiMessage | undefined {
  const kind = mediaKindOfArtifact(record.kind);
  const stored = Date.parse(record.storedAt ?? '');
  if (!kind || !(stored > 0)) return undefined;
  const mayOwn = ({ role, createdAt }: MedicalAiMessage) =>
    role === 'assistant' && createdAt > 0 && createdAt <= stored && stored - createdAt <= longestMakingMs;
  return messages
    .filter((message) => mayOwn(message) && !messageHasArtifactKind(message, kind))
    .reduce<MedicalAiMessage | undefined>(
      (latest, one) => (latest && latest.createdAt > one.createdAt ? latest : one),
      undefined,
    );
}

const urlsOf = (records: readonly MedicalAiStoredArtifact[], kind: string) =>
  new Set(records.filter((record) => record.kind === kind).map(({ publicUrl }) => publicUrl?.trim() ?? ''));

/** Takes back "generated" files that are only the user's own, stored a second time. */
export function dropUploadEchoMedia(
  messages: readonly MedicalAiMessage[],
  records: readonly MedicalAiStoredArtifact[],
): MedicalAiMessage[] {
  const uploads = { image: urlsOf(records, 'image-upload'), pdf: urlsOf(records, 'pdf-upload') };
  return messages.map((message) => {
    if (message.role !== 'assistant') return message;
    const echoes = (['image', 'pdf'] as const).filter((kind) => {
      const url = message[generatedFields[kind].url];
      return !!url && uploads[kind].has(url);
    });
    return echoes.reduce(withoutFile, message);
  });
}

/** Gives the files that the server keeps for a conversation back to their answers. */
export function applyStoredArtifactsToMessages(
  messages: readonly MedicalAiMessage[],
  records: readonly MedicalAiStoredArtifact[],
): MedicalAiMessage[] {
  const list = dropUploadEchoMedia(messages, records);
  const byTime = [...records].sort((one, other) => ((one.storedAt ?? '') < (other.storedAt ?? '') ? -1 : 1));
  for (const record of byTime) {
    const owner = record.messageId?.trim()
      ? list.find(({ id }) => id === record.messageId)
      : findArtifactOwnerMessage(list, record);
    if (owner) list[list.indexOf(owner)] = applyStoredArtifactRecord(owner, record);
  }
  return list;
}

/** Whether a generated file is one that the user sent with the question. */
export function isUploadEcho(
  file: Pick<MedicalAiArtifact, 'filename' | 'publicUrl'> | undefined,
  question: MedicalAiMessage,
): boolean {
  if (!file) return false;
  const name = file.filename?.trim().toLowerCase();
  const url = file.publicUrl?.trim().toLowerCase() ?? '';
  return (question.attachments ?? [])
    .filter(({ kind }) => kind === 'image')
    .map(({ filename }) => filename.trim().toLowerCase())
    .some(
      (sent) => !!sent && (sent === name || url.endsWith(`/${sent}`) || url.includes(encodeURIComponent(sent).toLowerCase())),
    );
}

/** Which picture of an answer may stay: one that was asked for, and that is not the user's own. */
export function reconcileGeneratedImage(
  answer: MedicalAiMessage,
  question: MedicalAiMessage,
  kept: MedicalAiArtifact | undefined,
): MedicalAiMessage {
  const own = { filename: answer.generatedImage?.filename, publicUrl: answer.generatedImageUrl };
  const hasPhoto = !!question.attachments?.some(({ kind }) => kind === 'image');
  const isUnasked = hasPhoto && !wantsImageGeneration(question.content);
  if (!isUnasked && !isUploadEcho(kept, question) && !isUploadEcho(own, question)) return answer;
  return messageHasArtifactKind(answer, 'image') ? clearGeneratedImage(answer) : answer;
}
