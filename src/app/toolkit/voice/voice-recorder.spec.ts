/*
 * Puts a fake MediaRecorder and fake timers under VoiceRecorder, so that a test decides when sound
 * arrives and when the recorder says it has stopped. The helper starts a recording in an injector
 * of its own and delivers one piece. The tests then finish it or destroy that injector, and look
 * at the result and at the microphone track.
 */
import { createEnvironmentInjector, EnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { VoiceRecorder } from './voice-recorder';

/** A recorder that says and delivers only what it is told to. */
class SilentRecorder extends EventTarget {
  static newest: SilentRecorder;
  static isTypeSupported = () => true;
  readonly mimeType = 'audio/webm';
  state = 'inactive';

  constructor() {
    super();
    SilentRecorder.newest = this;
  }

  start(): void {
    this.state = 'recording';
  }

  /**
   * Sends no stop event: a test dispatches it, or the ten-second limit ends the wait.
   */
  stop(): void {
    this.state = 'inactive';
  }

  deliver(sound: string): void {
    this.dispatchEvent(Object.assign(new Event('dataavailable'), { data: new Blob([sound]) }));
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('MediaRecorder', SilentRecorder);
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

async function record(sound: string) {
  const track = { stop: vi.fn() };
  const stream = { getTracks: () => [track], getAudioTracks: () => [track] } as unknown as MediaStream;
  vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockResolvedValue(stream);
  const page = createEnvironmentInjector([VoiceRecorder], TestBed.inject(EnvironmentInjector));
  const voice = page.get(VoiceRecorder);
  expect(await voice.start()).toBeNull();
  SilentRecorder.newest.deliver(sound);
  return { page, voice, track };
}
const sizeOf = ({ blob }: { blob: Blob }) => blob.size;

describe('a spoken message', () => {
  it('waits ten seconds at most for the recorder, and then is what was delivered', async () => {
    const { voice, track } = await record('hello');
    const made = voice.finish(sizeOf);
    // 9.9 seconds are still within the limit of 10,000 ms; 200 ms more pass it. The 5 is the byte
    // length of "hello".
    await vi.advanceTimersByTimeAsync(9_900);
    expect(voice.isFinishing()).toBe(true);
    await vi.advanceTimersByTimeAsync(200);
    expect(await made).toBe(5);
    expect([voice.isFinishing(), track.stop.mock.calls.length]).toEqual([false, 1]);
  });

  it('fails where nothing was delivered', async () => {
    const { voice } = await record('');
    // The expectation is attached before the stop event, so the rejection never goes unhandled.
    const made = expect(voice.finish(sizeOf)).rejects.toThrow();
    SilentRecorder.newest.dispatchEvent(new Event('stop'));
    await made;
  });

  it('is not lost with the page once it was stopped, and ends with it before', async () => {
    const stopped = await record('hello');
    const made = stopped.voice.finish(sizeOf);
    stopped.page.destroy();
    SilentRecorder.newest.dispatchEvent(new Event('stop'));
    expect(await made).toBe(5);

    const running = await record('hello');
    // Destroying discards the running recording: its track stops once, and finish finds nothing to
    // end.
    running.page.destroy();
    expect([running.track.stop.mock.calls.length, await running.voice.finish(sizeOf)]).toEqual([1, null]);
  });
});
