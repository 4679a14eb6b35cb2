import { threadTexts } from '../texts';

const symbols: Record<string, string> = { image: '\u{1f5bc}', audio: '\u{1f3a4}', pdf: '\u{1f4c4}' };

/** A file as it is named in titles, search hits and messages without words. */
export function formatAttachmentLabel(kind: string, filename?: string): string {
  return `${symbols[kind] ?? '\u{1f4ce}'} ${filename || threadTexts.attachment}`;
}

/** What a message says that is files only. */
export function textOfFiles(files: readonly { kind: string; filename: string }[]): string {
  const [{ kind, filename }] = files;
  return files.length === 1 ? formatAttachmentLabel(kind, filename) : threadTexts.attachments(files.length);
}
