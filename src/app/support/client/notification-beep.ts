const closeAfterMs = 400;

/** A short falling tone. Silent where the device has no sound to give. */
export function playNotificationBeep(): void {
  try {
    const audio = new AudioContext();
    const tone = audio.createOscillator();
    const volume = audio.createGain();
    const start = audio.currentTime;
    tone.type = 'sine';
    tone.frequency.setValueAtTime(780, start);
    tone.frequency.exponentialRampToValueAtTime(520, start + 0.1);
    volume.gain.setValueAtTime(0.0001, start);
    volume.gain.exponentialRampToValueAtTime(0.11, start + 0.02);
    volume.gain.exponentialRampToValueAtTime(0.0001, start + 0.2);
    tone.connect(volume).connect(audio.destination);
    tone.start(start);
    tone.stop(start + 0.22);
    setTimeout(() => void audio.close().catch(() => undefined), closeAfterMs);
  } catch {
    // The toast and the notification still tell.
  }
}
