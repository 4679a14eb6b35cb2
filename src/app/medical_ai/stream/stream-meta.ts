/*
 * Turns the unchecked data of a meta event into a record with a known set of fields and a message
 * that is always a string. The names in artifactFields serve three ends: they type the record,
 * choose what is carried over and tell bringsFile where to look.
 */
import type { MedicalAiArtifact } from '../media/artifacts';

/**
 * The literal types kept by "as const" become the field names of StreamArtifacts.
 */
export const artifactFields = {
  pptx: 'pptxArtifact',
  image: 'imageArtifact',
  video: 'videoArtifact',
  pdf: 'pdfArtifact',
  html: 'htmlArtifact',
  audio: 'audioArtifact',
} as const;

export type StreamArtifacts = { [Field in (typeof artifactFields)[keyof typeof artifactFields]]?: MedicalAiArtifact };

/** What the server tells about an answer besides its text. */
export interface MedicalAiStreamMeta extends StreamArtifacts {
  /**
   * Empty when the server sent no text; the gathered pieces then take its place.
   */
  message: string;
  model?: unknown;
  classification?: unknown;
  routing?: unknown;
  conversationSummary?: string;
  summaryVersion?: number;
  lastSummarizedMessageIndex?: number;
}

export interface MedicalAiChatResult extends MedicalAiStreamMeta {
  success: true;
}

const carried = [
  'model',
  'classification',
  'routing',
  'conversationSummary',
  'summaryVersion',
  'lastSummarizedMessageIndex',
  ...Object.values(artifactFields),
] as const;

export function normalizeStreamMeta(data: unknown): MedicalAiStreamMeta {
  const record = (data ?? {}) as Record<string, unknown>;
  // Null is dropped like a missing field; other values pass unchecked.
  const known = carried.filter((field) => record[field] !== undefined && record[field] !== null);
  // fullText steps in for a missing or null message, not for an empty one.
  const message = String(record['message'] ?? record['fullText'] ?? '');
  return { ...Object.fromEntries(known.map((field) => [field, record[field]])), message };
}

/**
 * An artifact with neither content nor address counts as no file.
 */
export const bringsFile = (meta: StreamArtifacts): boolean =>
  Object.values(artifactFields).some((field) => meta[field]?.base64 || meta[field]?.publicUrl);
