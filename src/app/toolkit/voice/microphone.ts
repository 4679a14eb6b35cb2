import { Capacitor } from '@capacitor/core';
import { TalvoraBooks } from '../../core/platform/talvora-books';
import { recorderMimeCandidates } from './audio-types';
import { SupportAudioUnsupportedError, SupportMicrophoneAccessError } from './voice-errors';

/** Android's web view learns of a permission only a moment after the system granted it. */
const afterGrantMs = 350;
const beforeSecondTryMs = 500;

const isAndroid = () => Capacitor.getPlatform() === 'android';
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const isRefusal = (error: unknown) => (error as Error | undefined)?.name === 'NotAllowedError';

/** Secures Android's own microphone permission, then waits; elsewhere the web view asks by itself. */
async function ensureAndroidMicrophonePermission(waitMs: number): Promise<void> {
  if (!isAndroid()) return;
  const answer = await TalvoraBooks.ensureMicrophonePermission().catch(() => null);
  if (answer?.granted !== true) throw new SupportMicrophoneAccessError();
  await pause(waitMs);
}

/** A live stream of the microphone; whoever asked for it stops its tracks. */
export async function requestMicrophoneStream(): Promise<MediaStream> {
  const devices = navigator.mediaDevices as MediaDevices | undefined;
  if (!devices?.getUserMedia) throw new SupportAudioUnsupportedError();
  const capture = () => devices.getUserMedia({ audio: true });

  await ensureAndroidMicrophonePermission(afterGrantMs);
  try {
    return await capture();
  } catch (error) {
    if (!isAndroid() || !isRefusal(error)) throw error;
  }
  await ensureAndroidMicrophonePermission(beforeSecondTryMs);
  try {
    return await capture();
  } catch (error) {
    throw isRefusal(error) ? new SupportMicrophoneAccessError() : error;
  }
}

export function createVoiceRecorder(stream: MediaStream): MediaRecorder {
  if (typeof MediaRecorder === 'undefined') throw new SupportAudioUnsupportedError();
  for (const mimeType of recorderMimeCandidates) {
    if (!MediaRecorder.isTypeSupported?.(mimeType)) continue;
    try {
      return new MediaRecorder(stream, { mimeType });
    } catch {
      // Some engines report a format and then refuse it for this stream.
    }
  }
  try {
    return new MediaRecorder(stream);
  } catch {
    throw new SupportAudioUnsupportedError();
  }
}
