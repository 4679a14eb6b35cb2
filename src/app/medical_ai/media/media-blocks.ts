/*
 * Works out what is shown under an answer for each file it has, in the fixed order of
 * `shownOrder`. Every block is derived afresh from the message, and nothing is fetched or changed
 * here.
 */
import { textsOf } from './media-kinds';
import { fileOf, messageHasArtifactKind } from './artifacts';
import { shownOrder } from './media-kinds';
import { withDeckSummary } from './slide-deck';
import { isPlaceholderFileUrl, resolveStoredFileUrl } from './stored-files';
import type { MediaKind, MedicalAiMessage } from '../threads/thread-records';
import { downloadTexts } from '../texts';

/** A file under an answer. */
export interface MedicalAiMediaBlock {
  kind: MediaKind;
  label: string;
  title: string;
  /** What its button says while nothing is being saved. */
  download: string;
  /** Where pictures, films and sounds are played from; empty when there is nothing to play. */
  previewUrl: string;
  slideCount: number;
}

/**
 * The other kinds get a button but no preview.
 */
const played: readonly MediaKind[] = ['image', 'video', 'audio'];

function previewUrl(message: MedicalAiMessage, kind: MediaKind): string {
  const { data, url, mimetype } = fileOf(message, kind);
  if (!played.includes(kind)) return '';
  // Bytes at hand go first, so a file can be played before the server has stored it.
  if (data) return `data:${mimetype};base64,${data}`;
  return isPlaceholderFileUrl(url) ? '' : resolveStoredFileUrl(url);
}

export function messageMediaBlocks(source: MedicalAiMessage): MedicalAiMediaBlock[] {
  // Has to come before the filter: a deck with neither bytes nor address counts as a file only
  // through its number of slides.
  const message = withDeckSummary(source);
  return shownOrder
    .filter((kind) => messageHasArtifactKind(message, kind))
    .map((kind) => {
      const { label, title, download } = textsOf(kind);
      // A title of blanks counts as none, and the general texts for the kind are used.
      const named = fileOf(message, kind).info?.title?.trim();
      return {
        kind,
        label,
        title: named || title,
        download: named ? downloadTexts.named(named) : download,
        previewUrl: previewUrl(message, kind),
        slideCount: kind === 'pptx' ? (message.pptxDeck?.slideCount ?? 0) : 0,
      };
    });
}
