import { audioExtensionFor, audioMimeTypeFromFileName, isAcceptedAudioMimeType, normalizeAudioMimeType } from './audio-types';
import { convertAudioToWav } from './pcm-wav';

export { audioMimeTypeFromFileName, isAcceptedAudioMimeType, normalizeAudioMimeType } from './audio-types';
export { createVoiceRecorder, requestMicrophoneStream } from './microphone';
export { SupportAudioUnsupportedError, SupportMicrophoneAccessError } from './voice-errors';

export interface RecordedAudio {
  blob: Blob;
  mimeType: string;
  /** Without its dot. */
  extension: string;
}

/** Joins what a recorder delivered into a recording that the servers accept. */
export async function buildVoiceRecording(chunks: Blob[], recorderType?: string): Promise<RecordedAudio> {
  const type = recorderType || chunks[0]?.type?.trim() || 'audio/webm';
  const blob = new Blob(chunks, { type });
  if (!isAcceptedAudioMimeType(type)) return { blob: await convertAudioToWav(blob), mimeType: 'audio/wav', extension: 'wav' };
  return { blob, mimeType: normalizeAudioMimeType(type), extension: audioExtensionFor(type) };
}

function voiceFileName(fileName: string, extension: string): string {
  return `${(fileName.trim() || 'voice').replace(/\.[^.]+$/, '')}.${extension}`;
}

/** An audio file that the user picked, as it is where the servers accept it, else as WAV. */
export async function toUploadableAudioFile(audio: Blob, fileName: string, type?: string): Promise<File> {
  const normalized = normalizeAudioMimeType(type || audio.type || audioMimeTypeFromFileName(fileName));
  if (isAcceptedAudioMimeType(normalized)) {
    return new File([audio], voiceFileName(fileName, audioExtensionFor(normalized)), { type: normalized });
  }
  return new File([await convertAudioToWav(audio)], voiceFileName(fileName, 'wav'), { type: 'audio/wav' });
}
