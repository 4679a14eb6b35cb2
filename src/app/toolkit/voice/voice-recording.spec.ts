/*
 * Checks the way of a sound from samples or recorder pieces to a file for upload, and the request
 * for the microphone before it. WAV bytes are made by the encoder itself and read back, once by
 * hand and once by the browser's decoder. The same bytes then serve as input under other type
 * names. The microphone tests replace platform, permission and capture with scripted answers, and
 * compare both the outcome and the number of permission requests.
 */
import { Capacitor } from '@capacitor/core';
import { TalvoraBooks } from '../../core/platform/talvora-books';
import { talvoraBooksWeb } from '../../core/platform/talvora-books-web';
import { encodePcmWav } from './pcm-wav';
import {
  buildVoiceRecording,
  createVoiceRecorder,
  requestMicrophoneStream,
  SupportAudioUnsupportedError,
  SupportMicrophoneAccessError,
  toUploadableAudioFile,
} from './voice-recording';

const decoded = (channels: number[][], sampleRate = 48000) => ({
  numberOfChannels: channels.length,
  sampleRate,
  length: channels[0].length,
  getChannelData: (index: number) => Float32Array.from(channels[index]),
});

/**
 * The bytes are WAV whatever type is claimed, so the browser can decode them even when the label
 * says 3gpp.
 */
const wavFile = (type = '') => new Blob([encodePcmWav(decoded([[0, 0.5, -0.5, 0]]))], { type });

describe('WAV files', () => {
  it('hold the channels frame after frame, cut at full scale', () => {
    const file = new DataView(
      encodePcmWav(
        decoded([
          [-1, 1, 2],
          [0.5, -0.5, NaN],
        ]),
      ),
    );
    const samples = Array.from({ length: 6 }, (_, i) => file.getInt16(44 + i * 2, true));
    // Frames alternate the channels: -1 and 0.5, then 1 and -0.5, then 2 and NaN. 0.5 of 32767 is
    // 16383.5, cut to 16383; 2 is held at 32767, and NaN becomes silence.
    expect(samples).toEqual([-32768, 16383, 32767, -16384, 32767, 0]);
    // Three frames of two channels with two bytes each are 12 bytes of sound; 36 header bytes more
    // make 48. The byte rate is 48000 × 2 × 2 = 192000.
    expect([file.getUint32(4, true), file.getUint16(22, true), file.getUint32(28, true), file.getUint32(40, true)]).toEqual([
      48, 2, 192000, 12,
    ]);
  });

  it('are decoded by the browser as what went in', async () => {
    const audio = await new OfflineAudioContext(1, 1, 48000).decodeAudioData(await wavFile().arrayBuffer());
    // Samples of 16 bits do not give back exactly 0.5, hence the rounding to one decimal.
    expect([...audio.getChannelData(0)].map((sample) => Math.round(sample * 10) / 10)).toEqual([0, 0.5, -0.5, 0]);
  });
});

describe('recordings', () => {
  it('of this browser are sent as they are', async () => {
    const engine = new AudioContext();
    const recorder = createVoiceRecorder(engine.createMediaStreamDestination().stream);
    expect(recorder.mimeType).toBe('audio/webm;codecs=opus');
    await engine.close();
    const recording = await buildVoiceRecording([new Blob(['ab']), new Blob(['c'])], recorder.mimeType);
    expect(recording).toMatchObject({ mimeType: 'audio/webm', extension: 'webm' });
    expect(await recording.blob.text()).toBe('abc');
  });

  // The given type counts first, then the blob's own, then the ending of the name. Only the last
  // ending is replaced, so note.v2.caf becomes note.v2.wav, and a blank name becomes voice.
  it.each([
    ['audio/3gpp', 'voice.3gp', '', 'voice.wav', 'audio/wav'],
    ['', 'note.v2.caf', '', 'note.v2.wav', 'audio/wav'],
    ['', 'visit.m4a', '', 'visit.m4a', 'audio/mp4'],
    ['video/webm', '  ', '', 'voice.webm', 'audio/webm'],
    ['', 'visit', 'audio/x-wav', 'visit.wav', 'audio/wav'],
  ])('of type "%s" named "%s" (given "%s") are sent as %s', async (blobType, name, type, sentName, sentType) => {
    const file = await toUploadableAudioFile(wavFile(blobType), name, type);
    expect([file.name, file.type]).toEqual([sentName, sentType]);
  });

  it('that nothing can read are refused', async () => {
    // Turns the rejection into a value, so that its message can be compared too.
    const refusal = (blob: Blob) => buildVoiceRecording([blob], 'audio/amr').catch((error: unknown) => error);
    expect(await refusal(new Blob())).toEqual(new SupportAudioUnsupportedError('voice-empty'));
    expect(await refusal(new Blob(['noise']))).toEqual(new SupportAudioUnsupportedError('voice-decode-failed'));
  });
});

describe('the microphone', () => {
  const stream = new MediaStream();
  const refused = new DOMException('denied', 'NotAllowedError');

  // The plug-in's class is loaded on the first call, which takes real time.
  beforeAll(() => TalvoraBooks.ensureMicrophonePermission());
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  async function ask(platform: string, granted: boolean[], captures: (MediaStream | Error)[]) {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    // Each request takes the next answer from the list; once the list is used up, permission
    // counts as refused.
    const permission = vi
      .spyOn(talvoraBooksWeb, 'ensureMicrophonePermission')
      .mockImplementation(async () => ({ granted: granted.shift() ?? false }));
    vi.spyOn(navigator.mediaDevices, 'getUserMedia').mockImplementation(async () => {
      const next = captures.shift();
      if (next instanceof MediaStream) return next;
      throw next;
    });
    const answer = requestMicrophoneStream().catch((error: unknown) => error);
    // Timers that the request sets within these two seconds fire here without real waiting.
    await vi.advanceTimersByTimeAsync(2000);
    return { answer: await answer, asked: permission.mock.calls.length };
  }

  it.each([
    ['web', [], [stream], stream, 0],
    ['web', [], [refused], refused, 0],
    ['android', [true], [stream], stream, 1],
    ['android', [false], [], new SupportMicrophoneAccessError(), 1],
    ['android', [true, true], [refused, stream], stream, 2],
    ['android', [true, true], [refused, refused], new SupportMicrophoneAccessError(), 2],
  ])('on %s, permission %j, capture %j', async (platform, granted, captures, expected, asked) => {
    // The lists are copied because ask empties the ones it gets.
    expect(await ask(platform, [...granted], [...captures])).toEqual({ answer: expected, asked });
  });
});
