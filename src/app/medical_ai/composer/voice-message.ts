import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { latestRequest } from '../../core/state/latest-request';
import {
  buildVoiceRecording,
  createVoiceRecorder,
  requestMicrophoneStream,
  SupportAudioUnsupportedError,
  SupportMicrophoneAccessError,
} from '../../toolkit/voice/voice-recording';
import { attachmentTexts, errorTexts } from '../texts';
import { prepareAttachment, type MedicalAiAttachment } from './prepare-attachment';

const pieceMs = 400;

function startFailure(error: unknown): string {
  const isRefused = error instanceof SupportMicrophoneAccessError || (error as Error | null)?.name === 'NotAllowedError';
  if (isRefused) return attachmentTexts.microphoneRefused;
  return error instanceof SupportAudioUnsupportedError ? errorTexts.recordingUnsupported : attachmentTexts.recordingFailed;
}

interface Recording {
  stream: MediaStream;
  recorder: MediaRecorder;
  chunks: Blob[];
  timer: ReturnType<typeof setInterval>;
}

/** One spoken question. The microphone is on only while it records. */
@Injectable()
export class VoiceMessage {
  /** From the tap that starts it until its recording is ready: whatever cancels it leaves nothing behind. */
  private readonly attempt = latestRequest();
  private recording: Recording | null = null;

  readonly isStarting = signal(false);
  readonly isRecording = signal(false);
  readonly seconds = signal(0);

  constructor() {
    inject(DestroyRef).onDestroy(() => this.discard());
  }

  /** Answers with what to tell the user, or nothing when it records. */
  async start(): Promise<string> {
    if (this.isStarting() || this.isRecording()) return '';
    const isCurrent = this.attempt.begin();
    this.isStarting.set(true);
    let stream: MediaStream | null = null;
    try {
      stream = await requestMicrophoneStream();
      if (isCurrent()) this.record(stream);
      else this.silence(stream);
      return '';
    } catch (error) {
      if (stream) this.silence(stream);
      return isCurrent() ? startFailure(error) : '';
    } finally {
      if (isCurrent()) this.isStarting.set(false);
    }
  }

  /** Ends the recording; answers with it, or with nothing when there is none or it was discarded meanwhile. */
  async finish(): Promise<MedicalAiAttachment | null> {
    const recording = this.recording;
    if (!recording) return null;
    const isCurrent = this.attempt.begin();
    const { recorder, chunks } = recording;
    const stopped = new Promise((resolve) => recorder.addEventListener('stop', resolve, { once: true }));
    if (recorder.state !== 'inactive') {
      recorder.stop();
      // The last piece comes before this event.
      await stopped;
    }
    if (!isCurrent()) return null;
    this.release();
    if (!chunks.length) return null;
    const { blob, mimeType, extension } = await buildVoiceRecording(chunks, recorder.mimeType);
    const file = new File([blob], `voice-${Date.now()}.${extension}`, { type: mimeType });
    const ready = await prepareAttachment(file);
    return isCurrent() ? ready : null;
  }

  discard(): void {
    this.attempt.cancel();
    this.isStarting.set(false);
    const recorder = this.recording?.recorder;
    this.release();
    if (recorder && recorder.state !== 'inactive') recorder.stop();
  }

  private record(stream: MediaStream): void {
    const recorder = createVoiceRecorder(stream);
    const chunks: Blob[] = [];
    recorder.addEventListener('dataavailable', ({ data }) => void (data.size && chunks.push(data)));
    recorder.start(pieceMs);
    const timer = setInterval(() => this.seconds.update((seconds) => seconds + 1), 1000);
    this.recording = { stream, recorder, chunks, timer };
    this.seconds.set(0);
    this.isRecording.set(true);
  }

  private release(): void {
    if (this.recording) {
      clearInterval(this.recording.timer);
      this.silence(this.recording.stream);
    }
    this.recording = null;
    this.isRecording.set(false);
    this.seconds.set(0);
  }

  private silence(stream: MediaStream): void {
    for (const track of stream.getTracks()) track.stop();
  }
}
