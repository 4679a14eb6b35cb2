/*
 * Turns a recording into a WAV file by letting the browser's audio engine decode it and then
 * writing the samples out as 16-bit PCM. Failures reach the caller as
 * `SupportAudioUnsupportedError`, with a code that tells an empty recording from one that could
 * not be decoded.
 */
import { SupportAudioUnsupportedError } from './voice-errors';

const headerBytes = 44;

/** The part of the audio engine's buffer that is written; a decoded `AudioBuffer` fits. */
export type DecodedAudio = Pick<AudioBuffer, 'numberOfChannels' | 'sampleRate' | 'length' | 'getChannelData'>;

/**
 * Missing samples and NaN become silence, and louder ones are clipped. The two factors differ
 * because the range is lopsided: -1 gives -32768 and 1 gives 32767.
 */
function toSigned16(sample = 0): number {
  const limited = Math.max(-1, Math.min(1, sample || 0));
  return limited * (limited < 0 ? 0x8000 : 0x7fff);
}

/** 16-bit PCM in a WAV file: 44 bytes of header, then frame after frame with the channels in order. */
export function encodePcmWav(audio: DecodedAudio): ArrayBuffer {
  const channels = Array.from({ length: audio.numberOfChannels }, (_, index) => audio.getChannelData(index));
  const sampleRate = channels.length ? audio.sampleRate : 44100;
  // Two bytes per channel: one second of stereo at 48000 Hz makes 192000 data bytes and a file of
  // 192044.
  const frameBytes = 2 * channels.length;
  const dataBytes = audio.length * frameBytes;
  const file = new DataView(new ArrayBuffer(headerBytes + dataBytes));
  const writeWord = (at: number, word: string) => [...word].forEach((char, i) => file.setUint8(at + i, char.charCodeAt(0)));

  writeWord(0, 'RIFF');
  // This size leaves out the first eight bytes, the word RIFF and the field itself. `true` stands
  // for little-endian, which WAV requires in its numbers.
  file.setUint32(4, headerBytes - 8 + dataBytes, true);
  writeWord(8, 'WAVE');
  writeWord(12, 'fmt ');
  file.setUint32(16, 16, true);
  file.setUint16(20, 1, true);
  file.setUint16(22, channels.length, true);
  file.setUint32(24, sampleRate, true);
  file.setUint32(28, sampleRate * frameBytes, true);
  file.setUint16(32, frameBytes, true);
  file.setUint16(34, 16, true);
  writeWord(36, 'data');
  file.setUint32(40, dataBytes, true);

  let at = headerBytes;
  for (let frame = 0; frame < audio.length; frame++) {
    for (const channel of channels) {
      file.setInt16(at, toSigned16(channel[frame]), true);
      at += 2;
    }
  }
  return file.buffer;
}

/** Re-encodes a recording that the servers would refuse. */
export async function convertAudioToWav(audio: Blob): Promise<Blob> {
  if (typeof AudioContext === 'undefined') throw new SupportAudioUnsupportedError('voice-convert-unsupported');
  const engine = new AudioContext();
  try {
    const bytes = await audio.arrayBuffer();
    if (!bytes.byteLength) throw new SupportAudioUnsupportedError('voice-empty');
    return new Blob([encodePcmWav(await engine.decodeAudioData(bytes))], { type: 'audio/wav' });
  } catch (error) {
    // Keeps "voice-empty" from being reported as a decoding failure.
    if (error instanceof SupportAudioUnsupportedError) throw error;
    throw new SupportAudioUnsupportedError('voice-decode-failed');
  } finally {
    // Browsers limit open audio engines, so it is closed on failure too; an error in closing must
    // not replace the result.
    engine.close().catch(() => undefined);
  }
}
