/*
 * Gives each kind of attachment the name of its icon.
 */
import type { AttachmentKind } from '../threads/thread-records';

export const fileIcons: Readonly<Record<AttachmentKind, string>> = {
  image: 'image-outline',
  audio: 'mic-outline',
  pdf: 'document-text-outline',
  file: 'attach-outline',
};
