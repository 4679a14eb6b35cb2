import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SupportAudioUnsupportedError } from '../../toolkit/voice/voice-errors';
import { VoiceRecorder } from '../../toolkit/voice/voice-recorder';
import { Notices } from '../chat/notices';
import { SupportIdentity } from '../chat/support-identity';
import { composerTexts } from '../texts';
import { Conversation } from '../thread/conversation';
import { ComposerComponent } from './composer.component';
import { Drafts } from './drafts';
import { FrequentEmojis } from './frequent-emojis';
import { Outbox } from './outbox';

describe('the composer', () => {
  const failed = vi.fn();
  const sendMessage = vi.fn();
  const open = async (isRecording: boolean) => {
    const voice = {
      isStarting: signal(false),
      isRecording: signal(isRecording),
      isFinishing: signal(false),
      seconds: signal(3),
      // Each attempt to finish a recording fails here, which leads into the `catch` of
      // `toggleRecording`.
      finish: () => Promise.reject(new SupportAudioUnsupportedError()),
    };
    TestBed.configureTestingModule({
      providers: [
        FrequentEmojis,
        SupportIdentity,
        { provide: VoiceRecorder, useValue: voice },
        { provide: Notices, useValue: { failed } },
        { provide: Outbox, useValue: { sendMessage, settle: () => {} } },
        { provide: Conversation, useValue: { state: signal('ready'), messages: signal([]) } },
      ],
    });
    const composer = TestBed.createComponent(ComposerComponent);
    await composer.whenStable();
    return { composer, page: composer.nativeElement as HTMLElement };
  };

  it('keeps what went out from coming back with the next key, however soon it is pressed', async () => {
    const { composer, page } = await open(false);
    const field = page.querySelector('textarea')!;
    // Appends to whatever the field holds at that moment, as a key press does, so stale text in
    // the field would get back into the draft.
    const type = (words: string) => {
      field.value += words;
      field.dispatchEvent(new Event('input'));
    };
    const draft = TestBed.inject(Drafts).current();
    type('سلام');
    const sent = draft.outgoing([]);
    type(' خو');
    await composer.whenStable();
    // No wait follows, on purpose: the field must already hold only "خو" when the next letters
    // come. Had it waited for the next drawing, "سلام" would return with them.
    draft.clearSent(sent);
    type('بید');
    expect(draft.text()).toBe('خوبید');
  });

  it('says so when a recording came out empty, and sends nothing', async () => {
    const { composer, page } = await open(true);
    page.querySelector<HTMLButtonElement>(`[aria-label="${composerTexts.stopAndSend}"]`)!.click();
    await composer.whenStable();
    // The click does not hand back the promise of `press`, so the notice has to be waited for.
    await vi.waitFor(() => expect(failed).toHaveBeenCalledWith(composerTexts.voice.unsupported));
    expect(sendMessage).not.toHaveBeenCalled();
  });
});
