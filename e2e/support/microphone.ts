import type { Page } from '@playwright/test';

/** A test machine has no microphone: a tone takes its place. To be called before the page opens. */
export async function plugInMicrophone(page: Page): Promise<void> {
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = async () => {
      const sound = new AudioContext();
      const tone = sound.createOscillator();
      const microphone = sound.createMediaStreamDestination();
      tone.connect(microphone);
      tone.start();
      return Object.assign(window, { microphone: microphone.stream }).microphone;
    };
  });
}

/** "ended" once the app has switched the microphone off. */
export const microphoneState = (page: Page): Promise<MediaStreamTrackState> =>
  page.evaluate(() => (window as unknown as { microphone: MediaStream }).microphone.getTracks()[0].readyState);
