import { isNativeMobile } from '../../core/platform/runtime';
import { foldSpaces } from '../../core/text/fold-text';
import { onOneLine } from '../html/plain-text-writer';
import { speakInBrowser, stopBrowserSpeech } from './browser-speech';
import { speakOnPhone, stopPhoneSpeech } from './phone-speech';
import type { Reading } from './speech-settings';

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
  const reading: Reading = { text: spoken, language };
  const stopped = new Promise<void>((resolve) => (endReading = resolve));
  await Promise.race([stopped, isNativeMobile() ? speakOnPhone(reading) : speakInBrowser(reading)]);
}

const power = { 'fa-IR': ' به توان ', 'en-US': ' to the power of ' } as const;

/** A voice passes over the signs that part lines and cells and raise a power, and "10^9" would be heard as 109. */
const spokenText = (text: string, language: Reading['language']) =>
  foldSpaces(
    onOneLine(text)
      .replace(/[\s|]*\|[\s|]*/g, ', ')
      .replace(/(?<=\S)\^(?=\S)/g, power[language]),
  );

export function stopSpeaking(): void {
  endReading();
  if (isNativeMobile()) stopPhoneSpeech();
  else stopBrowserSpeech();
}
