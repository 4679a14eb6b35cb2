/*
 * Speaks a text through the text-to-speech plug-in, which is loaded on first use, and stops it
 * again. A failed reading rejects with the plug-in's own reason, whereas a failed stop is ignored.
 */
import { Capacitor } from '@capacitor/core';
import { speechFailedMessage, speechPace, type Reading } from './speech-settings';

const plugin = () => import('@capacitor-community/text-to-speech');

export async function speakOnPhone({ text, language }: Reading): Promise<void> {
  const { TextToSpeech } = await plugin();
  try {
    await TextToSpeech.speak({ text, lang: language, ...speechPace, volume: 1, category: 'ambient' });
  } catch (error) {
    // The usual reason is a language without speech data.
    if (Capacitor.getPlatform() === 'android') await TextToSpeech.openInstall().catch(() => {});
    // A reason that is missing or blank gives way to the general message.
    throw new Error((error as Error | undefined)?.message?.trim() || speechFailedMessage);
  }
}

export function stopPhoneSpeech(): void {
  plugin()
    .then(({ TextToSpeech }) => TextToSpeech.stop())
    .catch(() => {});
}
