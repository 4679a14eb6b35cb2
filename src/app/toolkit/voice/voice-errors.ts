/** The user or the system refused the microphone. */
export class SupportMicrophoneAccessError extends Error {
  override readonly name = 'SupportMicrophoneAccessError';

  constructor(message = 'microphone-permission-denied') {
    super(message);
  }
}

/** This device cannot record, or cannot turn a recording into a form that the servers take. */
export class SupportAudioUnsupportedError extends Error {
  override readonly name = 'SupportAudioUnsupportedError';

  constructor(message = 'audio-unsupported') {
    super(message);
  }
}
