import { Capacitor } from '@capacitor/core';
import { isNativeMobile } from '../../core/platform/runtime';
import { TalvoraBooks } from '../../core/platform/talvora-books';
import { mediaTexts } from '../texts';
import { downloadAddress, downloadBlob } from './browser-download';
import { mediaFileName } from './file-name';
import { FetchedMedia, fetchMedia, requestMedia } from './media-source';
import { isShareCancelled, shareFile, writeCacheFile } from './phone-files';

export interface SavedImage {
  ok: boolean;
  /** Where the phone's gallery put the picture; absent when it went elsewhere. */
  path?: string;
  /** The user closed the share sheet: neither a success nor a failure to report. */
  cancelled?: true;
}

export interface MediaSaveOptions {
  kind: 'image' | 'audio';
  title?: string;
  /** Complete name of an audio file that a browser downloads. */
  filename?: string;
}

async function handToShareSheet(media: FetchedMedia, fileName: string, dialogTitle: string): Promise<SavedImage> {
  const address = await writeCacheFile(fileName, media.base64);
  try {
    await shareFile(fileName, address, dialogTitle);
    return { ok: true };
  } catch (error) {
    return isShareCancelled(error) ? { ok: false, cancelled: true } : { ok: false };
  }
}

async function offerToGallery(media: FetchedMedia, filename: string): Promise<SavedImage | null> {
  if (Capacitor.getPlatform() !== 'android') return null;
  try {
    const answer = await TalvoraBooks.saveImageToGallery({ base64: media.base64, filename, mimeType: media.mimeType });
    if (answer?.ok !== true) return null;
    const path = answer.path?.trim();
    return path ? { ok: true, path } : { ok: true };
  } catch {
    return null;
  }
}

async function downloadInBrowser(address: string, fileName: string): Promise<boolean> {
  try {
    if (/^(data|blob):/i.test(address)) {
      downloadAddress(address, fileName);
      return true;
    }
    const blob = await requestMedia(address);
    if (blob) downloadBlob(blob, fileName);
    return !!blob;
  } catch {
    return false;
  }
}

/** Puts a picture where the platform lets people keep it: gallery, share sheet or downloads. */
export async function saveImageFile(address: string, title?: string): Promise<SavedImage> {
  if (!address) return { ok: false };
  if (!isNativeMobile()) return { ok: await downloadInBrowser(address, mediaFileName('image', address, title)) };
  const media = await fetchMedia(address, 'image/png');
  if (!media) return { ok: false };
  const fileName = mediaFileName('image', address, title, media.mimeType);
  return (await offerToGallery(media, fileName)) ?? handToShareSheet(media, fileName, mediaTexts.saveImage);
}

/** True when saved, false when it failed, null when the user closed the share sheet. */
export async function saveMediaFile(address: string, options: MediaSaveOptions): Promise<boolean | null> {
  const { kind, title, filename } = options;
  const saved = kind === 'image' ? await saveImageFile(address, title) : await saveAudioFile(address, title, filename);
  return saved.cancelled ? null : saved.ok;
}

async function saveAudioFile(address: string, title?: string, filename?: string): Promise<SavedImage> {
  if (!address) return { ok: false };
  if (!isNativeMobile()) {
    const name = filename?.trim() || mediaFileName('audio', address, title);
    return { ok: await downloadInBrowser(address, name) };
  }
  const media = await fetchMedia(address, 'application/octet-stream');
  if (!media) return { ok: false };
  const name = mediaFileName('audio', address, title, media.mimeType);
  return handToShareSheet(media, name, mediaTexts.saveAudio);
}

/** What to tell after a save, given the `path` that it reported. */
export function imageSavedMessage(path?: string): string {
  return path ? mediaTexts.savedInGallery : mediaTexts.imageSaved;
}
