import { Injector } from '@angular/core';
import { BeforeSignOutService } from '../core/session/before-sign-out.service';
import { medicalAiPendingDeletesPrefix, medicalAiThreadsPrefix } from '../core/settings/storage-keys';
import { storedKeys } from '../core/storage/local-store';

const isChatKey = (key: string) => [medicalAiThreadsPrefix, medicalAiPendingDeletesPrefix].some((name) => key.startsWith(name));

/** Signing out clears the chats of this device: what the server has not heard of goes there before. */
export function sendChatsBeforeSignOut(injector: Injector): void {
  injector.get(BeforeSignOutService).register(async () => {
    // Most people never open the chat, which is a page of its own.
    if (!storedKeys(isChatKey).length) return;
    const { ThreadSync } = await import('../medical_ai/threads/thread-sync');
    await injector.get(ThreadSync).sendUnsent();
  });
}
