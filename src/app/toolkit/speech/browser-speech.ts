import { speechFailedMessage, speechPace, type Reading } from './speech-settings';

export function speakInBrowser({ text, language }: Reading): Promise<void> {
  const utterance = Object.assign(new SpeechSynthesisUtterance(text), speechPace, { lang: language });
  const voice = voiceFor(language);
  if (voice) utterance.voice = voice;
  return new Promise((resolve, reject) => {
    utterance.onend = () => resolve();
    utterance.onerror = ({ error }) => {
      // Another reading took its place, or the page was left: nothing that a reader should be told as a failure.
      if (error === 'interrupted' || error === 'canceled') resolve();
      else reject(new Error(speechFailedMessage));
    };
    speechSynthesis.speak(utterance);
  });
}

export function stopBrowserSpeech(): void {
  if ('speechSynthesis' in window) speechSynthesis.cancel();
}

/** Without a voice of its own the engine takes its default for the language. */
function voiceFor(language: string): SpeechSynthesisVoice | undefined {
  const voices = speechSynthesis.getVoices();
  const tag = language.toLowerCase();
  return (
    voices.find((voice) => voice.lang.toLowerCase() === tag) ??
    voices.find((voice) => voice.lang.toLowerCase().startsWith(tag.slice(0, 2)))
  );
}
