import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { LatestRequest } from '../../core/state/latest-request';
import { createVoiceRecorder, requestMicrophoneStream } from './microphone';
import { SupportAudioUnsupportedError, SupportMicrophoneAccessError } from './voice-errors';
import { buildVoiceRecording, type RecordedAudio } from './voice-recording';

const pieceMs = 400;
/** Some recorders never say that they have stopped; what they delivered by then is the recording. */
const longestStopMs = 10_000;

/** Why no recording began. */
export type VoiceFailure = 'refused' | 'unsupported' | 'failed';

function failureOf(error: unknown): VoiceFailure {
  const isRefused = error instanceof SupportMicrophoneAccessError || (error as Error | null)?.name === 'NotAllowedError';
  if (isRefused) return 'refused';
  return error instanceof SupportAudioUnsupportedError ? 'unsupported' : 'failed';
}

function silence(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}

interface Recording {
  stream: MediaStream;
  recorder: MediaRecorder;
  chunks: Blob[];
  timer: ReturnType<typeof setInterval>;
}

/** Records one spoken message at a time (provide it where it is used). The microphone is on only while it records. */
@Injectable()
export class VoiceRecorder {
  /** From the tap that starts it until its recording is ready: whatever cancels it leaves nothing behind. */
  private readonly attempt = new LatestRequest();
  private recording: Recording | null = null;

  readonly isStarting = signal(false);
  readonly isRecording = signal(false);
  /** Stopped, and not yet a file. */
  readonly isFinishing = signal(false);
  readonly seconds = signal(0);

  constructor() {
    // What was stopped has been said: whoever waits for it decides what becomes of it.
    inject(DestroyRef).onDestroy(() => this.isFinishing() || this.discard());
  }

  /** Answers why it does not record, or with nothing. */
  async start(): Promise<VoiceFailure | null> {
    if (this.isStarting() || this.recording) return null;
    const isCurrent = this.attempt.begin();
    this.isStarting.set(true);
    let stream: MediaStream | null = null;
    try {
      stream = await requestMicrophoneStream();
      if (isCurrent()) this.record(stream);
      else silence(stream);
      return null;
    } catch (error) {
      if (stream) silence(stream);
      return isCurrent() ? failureOf(error) : null;
    } finally {
      if (isCurrent()) this.isStarting.set(false);
    }
  }

  /**
   * Ends the recording and answers with what `make` makes of it; with nothing when it was discarded meanwhile. Fails
   * when the device delivered no sound, or none that the servers take.
   */
  async finish<Made>(make: (recorded: RecordedAudio) => Made | Promise<Made>): Promise<Made | null> {
    const { recording } = this;
    if (!recording || this.isFinishing()) return null;
    const isCurrent = this.attempt.begin();
    this.isFinishing.set(true);
    try {
      await this.stopped(recording.recorder);
      if (!isCurrent()) return null;
      this.release();
      if (!recording.chunks.length) throw new SupportAudioUnsupportedError();
      const made = await make(await buildVoiceRecording(recording.chunks, recording.recorder.mimeType));
      return isCurrent() ? made : null;
    } catch (error) {
      if (isCurrent()) throw error;
      return null;
    } finally {
      if (isCurrent()) this.isFinishing.set(false);
    }
  }

  discard(): void {
    this.attempt.cancel();
    this.isStarting.set(false);
    this.isFinishing.set(false);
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

  /** The last piece comes before the recorder says that it has stopped. */
  private async stopped(recorder: MediaRecorder): Promise<void> {
    if (recorder.state === 'inactive') return;
    let limit: ReturnType<typeof setTimeout> | undefined;
    const end = new Promise<void>((resolve) => {
      recorder.addEventListener('stop', () => resolve(), { once: true });
      limit = setTimeout(resolve, longestStopMs);
    });
    recorder.stop();
    await end;
    clearTimeout(limit);
  }

  private release(): void {
    if (this.recording) {
      clearInterval(this.recording.timer);
      silence(this.recording.stream);
    }
    this.recording = null;
    this.isRecording.set(false);
    this.seconds.set(0);
  }
}
