/** Formats in which web views record, best first. */
export const recorderMimeCandidates = [
  'audio/webm;codecs=opus',
  'audio/webm',
  'video/webm;codecs=opus',
  'video/webm',
  'audio/ogg;codecs=opus',
  'audio/ogg',
  'audio/mp4',
  'audio/mp4;codecs=mp4a.40.2',
  'audio/aac',
  'audio/3gpp',
  'audio/amr',
] as const;

/** What the servers take as it is; anything else is sent as WAV. */
export const acceptedAudioMimeTypes: ReadonlySet<string> = new Set([
  'audio/webm',
  'video/webm',
  'audio/ogg',
  'audio/mpeg',
  'audio/mp3',
  'audio/mp4',
  'audio/aac',
  'audio/x-m4a',
  'audio/wav',
  'audio/x-wav',
  'audio/flac',
]);

/**
 * Looked up once, after parameters are cut off. A recording without a type counts as WebM.
 */
const otherNames: Record<string, string> = {
  '': 'audio/webm',
  'video/webm': 'audio/webm',
  'audio/x-m4a': 'audio/mp4',
  'audio/x-wav': 'audio/wav',
  'audio/caf': 'audio/x-caf',
};

/**
 * Keys are lower case and have no dot.
 */
const typesByExtension: Record<string, string> = {
  webm: 'audio/webm',
  ogg: 'audio/ogg',
  opus: 'audio/ogg',
  mp3: 'audio/mpeg',
  m4a: 'audio/mp4',
  mp4: 'audio/mp4',
  aac: 'audio/aac',
  wav: 'audio/wav',
  flac: 'audio/flac',
  '3gp': 'audio/3gpp',
  amr: 'audio/amr',
  caf: 'audio/x-caf',
};

/**
 * Keyed by normalized types, so names that `otherNames` replaces need no entry here.
 */
const extensionsByType: Record<string, string> = {
  'audio/webm': 'webm',
  'audio/ogg': 'ogg',
  'audio/mpeg': 'mp3',
  'audio/mp3': 'mp3',
  'audio/mp4': 'm4a',
  'audio/aac': 'm4a',
  'audio/wav': 'wav',
  'audio/flac': 'flac',
  'audio/3gpp': '3gp',
  'audio/amr': 'amr',
  'audio/x-caf': 'caf',
};

/**
 * "Video/WebM;codecs=opus" becomes "video/webm" and then "audio/webm". A type without another name
 * comes back bare, even if nothing here knows it.
 */
export function normalizeAudioMimeType(type?: string | null): string {
  const bare = (type ?? '').toLowerCase().split(';')[0].trim();
  return otherNames[bare] ?? bare;
}

/**
 * "audio/x-m4a" passes as "audio/mp4", while "audio/amr" does not pass.
 */
export function isAcceptedAudioMimeType(type: string): boolean {
  return acceptedAudioMimeTypes.has(normalizeAudioMimeType(type));
}

/**
 * Without a dot the whole name is looked up, so "wav" gives "audio/wav" and "recording" gives
 * undefined.
 */
export function audioMimeTypeFromFileName(fileName: string): string | undefined {
  return typesByExtension[fileName.slice(fileName.lastIndexOf('.') + 1).toLowerCase()];
}

/**
 * An unknown type gets "webm", so there is an extension in every case.
 */
export function audioExtensionFor(type: string): string {
  return extensionsByType[normalizeAudioMimeType(type)] ?? 'webm';
}
