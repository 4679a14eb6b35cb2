import { mediaTexts } from '../texts';
import type { MediaKind } from '../threads/thread-records';

interface MediaKindRules {
  /** What a file without a title is called in the app's records. */
  title: string;
  mimetype: string;
  /** Under which name a file without one is stored on the server. */
  storedName: string;
  /** Stem and extension of a download that has neither name nor title. */
  stem: string;
  extension: string;
}

export const mediaKinds: Readonly<Record<MediaKind, MediaKindRules>> = {
  image: {
    title: 'Generated image',
    mimetype: 'image/png',
    storedName: 'generated-image.png',
    stem: 'medical-image',
    extension: '.png',
  },
  video: {
    title: 'Generated video',
    mimetype: 'video/mp4',
    storedName: 'generated-video.mp4',
    stem: 'medical-video',
    extension: '.mp4',
  },
  audio: {
    title: 'Generated audio',
    mimetype: 'audio/mpeg',
    storedName: 'generated-audio.mp3',
    stem: 'medical-audio',
    extension: '.mp3',
  },
  pdf: {
    title: 'Generated PDF',
    mimetype: 'application/pdf',
    storedName: 'generated-document.pdf',
    stem: 'medical-document',
    extension: '.pdf',
  },
  html: {
    title: 'Generated HTML',
    mimetype: 'text/html; charset=utf-8',
    storedName: 'generated-page.html',
    stem: 'medical-page',
    extension: '.html',
  },
  pptx: {
    title: 'presentation',
    mimetype: 'application/vnd.openxmlformats-officedocument.presentationml.presentation',
    storedName: 'presentation.pptx',
    stem: 'presentation',
    extension: '.pptx',
  },
};

/** In the order in which an answer shows its files. */
export const shownOrder: readonly MediaKind[] = ['image', 'video', 'audio', 'pdf', 'html', 'pptx'];

export const textsOf = (kind: MediaKind) => mediaTexts[kind];
