import { isNativeMobile } from '../../core/platform/runtime';
import { speakInBrowser, stopBrowserSpeech } from './browser-speech';
import { speakOnPhone, stopPhoneSpeech } from './phone-speech';
import { partsToSpeak, spokenText } from './spoken-text';

export class TextToSpeechUnsupportedError extends Error {
  override name = 'TextToSpeechUnsupportedError';

  constructor(message = 'Text-to-speech is not supported in this browser.') {
    super(message);
  }
}

const arabicScript = /[\u0600-\u06ff\u0750-\u077f\u08a0-\u08ff]/;

/** Ends the wait for the reading in progress: not every engine reports one that was stopped. */
let endReading = () => {};

/** Reads a text aloud in place of any other; settles when it was read to its end, was stopped or failed. */
export async function speakText(text: string): Promise<void> {
  const language = arabicScript.test(text) ? 'fa-IR' : 'en-US';
  const spoken = spokenText(text, language);
  if (!spoken) throw new Error('No text selected to read aloud.');
  if (!isNativeMobile() && !('speechSynthesis' in window)) throw new TextToSpeechUnsupportedError();

  stopSpeaking();
  let isStopped = false;
  const stopped = new Promise<void>((resolve) => {
    endReading = () => {
      isStopped = true;
      resolve();
    };
  });
  const speak = isNativeMobile() ? speakOnPhone : speakInBrowser;
  const readToEnd = async () => {
    for (const text of partsToSpeak(spoken)) if (!isStopped) await speak({ text, language });
  };
  await Promise.race([stopped, readToEnd()]);
}

export function stopSpeaking(): void {
  endReading();
  if (isNativeMobile()) stopPhoneSpeech();
  else stopBrowserSpeech();
}
