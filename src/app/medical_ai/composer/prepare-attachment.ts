/*
 * Turns a file into the attachment that goes out: its kind, name, type, size and Base64 data.
 * prepareAttachment checks the size, settles the type and then takes one of three ways: audio is
 * converted if needed, pictures may be redrawn smaller as JPEG, and the rest is read as it is.
 * Failures it raises itself carry a text meant for display.
 */
import { normalizeAudioMimeType, toUploadableAudioFile } from '../../toolkit/voice/voice-recording';
import { attachmentTexts } from '../texts';
import type { AttachmentKind } from '../threads/thread-records';
import { attachmentKindOfMime, fileMimeType, sniffImageMimeType, unknownType } from './attachment-types';

/** A file as it goes out with a question. */
export interface MedicalAiAttachment {
  kind: AttachmentKind;
  filename: string;
  mimetype: string;
  size: number;
  /** Base64 without the beginning of a data URL. */
  data: string;
  /** Images only. */
  previewUrl?: string;
}

export const largestFile = 15 * 1024 * 1024;
/**
 * A JPEG below this size is sent without being redrawn.
 */
const smallJpeg = 350 * 1024;
const longestSide = 1600;
const quality = 0.72;
/** A picture that hardly gets smaller stays as it is. */
const worthwhile = 0.95;

/**
 * For files that come without a name, as recordings may.
 */
const defaultAttachmentFileName: Readonly<Record<AttachmentKind, string>> = {
  image: 'image.jpg',
  audio: 'voice.webm',
  pdf: 'document.pdf',
  file: 'attachment',
};

export function readFileAsDataUrl(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result));
    reader.onerror = () => reject(new Error(attachmentTexts.unreadable));
    reader.readAsDataURL(file);
  });
}

/** Without its beginning; an empty file has no comma in some browsers. */
const dataOf = (dataUrl: string) => dataUrl.slice(dataUrl.indexOf(',') + 1);

interface UploadImage {
  blob: Blob;
  mimetype: string;
  filename: string;
}

async function loadImage(file: Blob): Promise<HTMLImageElement> {
  const image = new Image();
  const address = URL.createObjectURL(file);
  try {
    image.src = address;
    // Waits until the picture can be drawn, and rejects if it cannot be decoded.
    await image.decode();
    return image;
  } finally {
    // Runs after a failure too; the address would otherwise keep the file in memory as long as the
    // page lives.
    URL.revokeObjectURL(address);
  }
}

async function redraw(file: Blob): Promise<Blob | null> {
  const image = await loadImage(file);
  const { naturalWidth, naturalHeight } = image;
  // 4000 × 3000 gives 0.4 and so 1600 × 1200; the 1 keeps small pictures from being enlarged.
  const scale = Math.min(1, longestSide / Math.max(naturalWidth, naturalHeight));
  const canvas = document.createElement('canvas');
  // A very thin picture could round to nothing: 8000 × 2 scales to a height of 0.4, and a canvas
  // without height yields no blob.
  canvas.width = Math.max(1, Math.round(naturalWidth * scale));
  canvas.height = Math.max(1, Math.round(naturalHeight * scale));
  const context = canvas.getContext('2d');
  if (!context) return null;
  // JPEG knows no transparency and would make it black.
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(image, 0, 0, canvas.width, canvas.height);
  // The blob may be null here, which the caller treats like a failed decoding.
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
}

/** A picture small enough to send; whatever goes wrong, it goes out as it was picked. */
export async function downscaleImageForUpload(file: File): Promise<UploadImage> {
  const mimetype = fileMimeType(file) || 'image/jpeg';
  const source = { blob: file, mimetype, filename: file.name || defaultAttachmentFileName.image };
  const isJpeg = mimetype === 'image/jpeg';
  if (isJpeg && file.size < smallJpeg) return source;
  const drawn = await redraw(file).catch(() => null);
  // A JPEG of 1,000,000 bytes that still has 960,000 after redrawing stays as it was, as the limit
  // is 950,000. Other types take the redrawn picture whatever its size.
  if (!drawn || (isJpeg && drawn.size >= file.size * worthwhile)) return source;
  // Cuts the last extension only: "a.b.png" becomes "a.b", and ".png" leaves nothing and becomes
  // "image".
  const stem = file.name.replace(/\.[^.]*$/, '').trim() || 'image';
  return { blob: drawn, mimetype: 'image/jpeg', filename: `${stem}.jpg` };
}

async function prepareAudio(file: File, type: string): Promise<MedicalAiAttachment> {
  const audio = await toUploadableAudioFile(file, file.name || defaultAttachmentFileName.audio, type);
  return {
    kind: 'audio',
    filename: audio.name,
    mimetype: normalizeAudioMimeType(audio.type || type),
    size: audio.size,
    data: dataOf(await readFileAsDataUrl(audio)),
  };
}

async function prepareImage(file: File): Promise<MedicalAiAttachment> {
  const { blob, mimetype, filename } = await downscaleImageForUpload(file);
  // Read once for both uses: the whole data URL is the preview, the part after the comma goes out.
  const previewUrl = await readFileAsDataUrl(blob);
  return { kind: 'image', filename, mimetype, size: blob.size, data: dataOf(previewUrl), previewUrl };
}

/** Makes a picked, pasted, dropped or recorded file ready to go; fails with the text to show. */
export async function prepareAttachment(file: File | null | undefined): Promise<MedicalAiAttachment> {
  if (!file) throw new Error(attachmentTexts.none);
  // Checked before anything is read into memory, and against the picked file, not against what a
  // picture shrinks to.
  if (file.size > largestFile) throw new Error(attachmentTexts.tooLarge);
  let type = fileMimeType(file);
  // The bytes are looked at only when name and type lead to no special kind; if they show no
  // picture either, the type found before stays.
  if (attachmentKindOfMime(type) === 'file') type = (await sniffImageMimeType(file)) || type;
  const kind = attachmentKindOfMime(type);
  if (kind === 'audio') return prepareAudio(file, type);
  if (kind === 'image') return prepareImage(file);
  return {
    kind,
    filename: file.name || defaultAttachmentFileName[kind],
    mimetype: type || unknownType,
    size: file.size,
    data: dataOf(await readFileAsDataUrl(file)),
  };
}
