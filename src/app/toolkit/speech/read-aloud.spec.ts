import { Capacitor } from '@capacitor/core';
import { speakText, stopSpeaking } from './read-aloud';

/** A speech engine that speaks until it is told that it has finished. */
class Engine {
  spoken: Utterance[] = [];
  voices: { lang: string }[] = [];
  cancelled = 0;
  getVoices = () => this.voices;
  speak = (utterance: Utterance) => void this.spoken.push(utterance);
  /**
   * Only counts and fires no event, so a stopped reading cannot rely on the engine to end its
   * promise.
   */
  cancel = () => void this.cancelled++;
}

class Utterance {
  lang = '';
  rate = 1;
  /**
   * Starts at an impossible value, so a volume of 1 shows that it was set.
   */
  volume = -1;
  voice: { lang: string } | null = null;
  onend = () => {};
  onerror: (event: { error: string; message?: string }) => void = () => {};
  constructor(public text = '') {}
}

describe('reading aloud', () => {
  let engine: Engine;

  beforeEach(() => {
    engine = new Engine();
    vi.stubGlobal('speechSynthesis', engine);
    vi.stubGlobal('SpeechSynthesisUtterance', Utterance);
  });

  afterEach(() => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  // Line breaks become pauses, and signs become words of the text's language. One Persian word is
  // enough for fa-IR, even behind an English one.
  it.each([
    [' Low \n dose ', ['fa-IR', 'en-GB', 'en-us'], 'Low; dose', 'en-US', 'en-us'],
    ['Edoxaban | | 30\n10^9/L', [], 'Edoxaban, 30; 10 to the power of 9/L', 'en-US', undefined],
    ['eGFR ≥30 mL/min: 5–10 µg', [], 'eGFR at least 30 mL/min: 5 to 10 micrograms', 'en-US', undefined],
    ['دوز 2-4 mg، <۱۰ بار', [], 'دوز 2 تا 4 mg، کمتر از ۱۰ بار', 'fa-IR', undefined],
    ['Low dose', ['de', 'en-GB'], 'Low dose', 'en-US', 'en-GB'],
    ['Low دوز', ['en-US'], 'Low دوز', 'fa-IR', undefined],
  ])('speaks "%s" with the voices %s', async (text, voices, spoken, language, voice) => {
    engine.voices = voices.map((lang) => ({ lang }));
    const reading = speakText(text);
    expect(engine.spoken[0]).toMatchObject({ text: spoken, lang: language, rate: 0.95 });
    // An exact tag wins in any letter case, though en-GB comes earlier; otherwise the same
    // language will do. With no voice that fits, none is set.
    expect(engine.spoken[0].voice?.lang).toBe(voice);
    engine.spoken[0].onend();
    await reading;
  });

  it('takes a reading that was stopped as finished, and any other end as a failure', async () => {
    const first = speakText('one');
    // A new reading ends the one before, which counts as finished and not as failed.
    const second = speakText('two');
    await first;
    stopSpeaking();
    await second;
    for (const error of ['interrupted', 'canceled']) {
      const reading = speakText('three');
      engine.spoken.at(-1)!.onerror({ error });
      await reading;
    }
    const failing = speakText('four');
    engine.spoken.at(-1)!.onerror({ error: 'synthesis-failed' });
    await expect(failing).rejects.toThrow('Could not read the selected text aloud.');
  });

  it('reads a long text in sentences, and goes on with none after it was stopped', async () => {
    // The last sentence has 35 × 5 + 7 = 182 characters and no full stop to cut at. A part ending
    // in a digit would mean that 5000 was parted from its unit, or 2.5 cut at its point.
    const text = `${'Give 2.5 mg now. '.repeat(20)}${'then '.repeat(35)}5000 mg`;
    const reading = speakText(text);
    for (let place = 0; place < 4; place++) {
      // The next part is handed over only some time after the end of the one before, so each has
      // to be waited for.
      await vi.waitUntil(() => engine.spoken.length > place);
      engine.spoken[place].onend();
    }
    await reading;
    const parts = engine.spoken.map((part) => part.text);
    expect(parts.join(' ')).toBe(text);
    expect(parts.filter((part) => part.length > 182 || /\d$/.test(part))).toEqual([]);

    const stopped = speakText(text);
    stopSpeaking();
    // The four parts of the first reading are still in the list, so this is the first of the
    // second. Its end must not bring a sixth.
    engine.spoken[4].onend();
    await stopped;
    expect(engine.spoken).toHaveLength(5);
  });

  it('refuses blanks, and browsers that cannot speak', async () => {
    await expect(speakText(' \n ')).rejects.toThrow('No text selected to read aloud.');
    vi.unstubAllGlobals();
    const own = Object.getOwnPropertyDescriptor(window, 'speechSynthesis')!;
    // Deleted and not just set to undefined, because support is told by whether the property
    // exists. It is put back afterwards for the later tests.
    Reflect.deleteProperty(window, 'speechSynthesis');
    try {
      await expect(speakText('one')).rejects.toMatchObject({ name: 'TextToSpeechUnsupportedError' });
      expect(stopSpeaking).not.toThrow();
    } finally {
      Object.defineProperty(window, 'speechSynthesis', own);
    }
  });

  it('speaks through the plug-in on a phone and passes its reason on', async () => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    // Waits because the plug-in is loaded first, and takes the utterance out so that the next call
    // cannot get it again.
    const spoken = () => vi.waitUntil(() => engine.spoken.pop());
    const reading = speakText('one');
    const utterance = await spoken();
    expect(utterance).toMatchObject({ text: 'one', lang: 'en-US', rate: 0.95, volume: 1 });
    utterance.onend();
    await reading;

    // The expectation is attached before the error is raised, so the rejection is handled when it
    // comes.
    const failing = expect(speakText('two')).rejects.toThrow('no speech data');
    (await spoken()).onerror({ error: '', message: ' no speech data ' });
    await failing;
  });
});
