import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SupportAudioUnsupportedError } from '../../toolkit/voice/voice-errors';
import { VoiceRecorder } from '../../toolkit/voice/voice-recorder';
import { Notices } from '../chat/notices';
import { SupportIdentity } from '../chat/support-identity';
import { composerTexts } from '../texts';
import { Conversation } from '../thread/conversation';
import { ComposerComponent } from './composer.component';
import { FrequentEmojis } from './frequent-emojis';
import { Outbox } from './outbox';

describe('the composer', () => {
  it('says so when a recording came out empty, and sends nothing', async () => {
    const failed = vi.fn();
    const sendMessage = vi.fn();
    const voice = {
      isStarting: signal(false),
      isRecording: signal(true),
      isFinishing: signal(false),
      seconds: signal(3),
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
    const page = composer.nativeElement as HTMLElement;
    page.querySelector<HTMLButtonElement>(`[aria-label="${composerTexts.stopAndSend}"]`)!.click();
    await composer.whenStable();
    await vi.waitFor(() => expect(failed).toHaveBeenCalledWith(composerTexts.voice.unsupported));
    expect(sendMessage).not.toHaveBeenCalled();
  });
});
