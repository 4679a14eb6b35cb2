/*
 * Asks the server whether the running version is current and turns the answer into at most one
 * pending prompt. checkOnStartup() fetches and queues the answer, and
 * presentPendingForceUpdateModal() marks the app as shown and opens what is waiting. The two may
 * come in either order: an answer that is queued after the first page opens its prompt at once. A
 * forced prompt blocks others while it is open, and a dismissed suggestion is remembered in local
 * storage by platform and version.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { firstValueFrom } from 'rxjs';
import { environment } from '../../../environments/environment';
import { buildApiUrl } from '../../core/platform/api-address';
import { desktopOsName, isDesktopShell } from '../../core/platform/runtime';
import { raceStartupTimeout } from '../../core/platform/startup-timeout';
import { dismissedSuggestUpdatePrefix } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';
import { DialogsService } from '../../core/ui/dialogs.service';
import { updateTexts } from './texts';

/**
 * If both flags are set, forceUpdate wins. A reply that leaves a flag out is treated as if it were
 * false.
 */
export interface VersionCheckResult {
  forceUpdate: boolean;
  suggestUpdate: boolean;
  latestVersion?: string;
  downloadUrl?: string;
  releaseNotes?: string;
  message?: string;
}

export type UpdatePromptMode = 'force' | 'suggest';

/** Platforms that have versions of their own; a browser always runs the newest one. */
export const versionCheckPlatforms = ['windows', 'android', 'ios', 'mac'];

const upToDate: VersionCheckResult = { forceUpdate: false, suggestUpdate: false };

/**
 * Gives the platform name that is sent to the server and used in storage keys. Capacitor's 'macos'
 * becomes 'mac', and a name outside the list becomes 'web', which turns the check off.
 */
export function versionCheckPlatform(): string {
  if (isDesktopShell()) return desktopOsName();
  const platform = Capacitor.getPlatform();
  if (platform === 'macos') return 'mac';
  return versionCheckPlatforms.includes(platform) ? platform : 'web';
}

export function isVersionCheckEnabled(): boolean {
  return !environment.skipVersionCheck && versionCheckPlatforms.includes(versionCheckPlatform());
}

export function currentAppVersion(): string {
  return environment.appVersion;
}

/** Asks at start whether this version is still current, and offers or demands the update. */
@Injectable({ providedIn: 'root' })
export class VersionCheckService {
  private readonly http = inject(HttpClient);
  private readonly dialogs = inject(DialogsService);
  /**
   * Set and cleared together with pendingUpdateMode; a later update replaces one that is still
   * waiting.
   */
  private pendingUpdate: VersionCheckResult | null = null;
  private pendingUpdateMode: UpdatePromptMode | null = null;
  private blockingUpdateModalOpen = false;
  /**
   * Goes from false to true once and is not reset.
   */
  private isAppShown = false;

  /**
   * Failures end as warnings, so the caller can await this without handling a rejection.
   */
  async checkOnStartup(): Promise<void> {
    try {
      const answer = this.checkVersion();
      // The desktop shell's first page waits for nothing, so there the answer may take its time.
      const result = isDesktopShell()
        ? await answer
        : await raceStartupTimeout(answer, () => {
            console.warn('[VersionCheck] startup check timed out — continuing without update prompt');
            return null;
          });
      this.queuePendingUpdate(result);
    } catch (error) {
      console.warn('[VersionCheck] startup check failed', error);
    }
  }

  /**
   * Null means that the request failed, while upToDate stands for a disabled check or an empty
   * reply. Neither leads to a prompt.
   */
  async checkVersion(): Promise<VersionCheckResult | null> {
    if (!isVersionCheckEnabled()) return upToDate;
    try {
      const body = { platform: versionCheckPlatform(), currentVersion: currentAppVersion() };
      const reply = this.http.post<VersionCheckResult | null>(buildApiUrl('/api/v1/version/check'), body);
      return (await firstValueFrom(reply)) ?? upToDate;
    } catch (error) {
      console.warn('[VersionCheck] request failed', error);
      return null;
    }
  }

  /** Keeps the prompt for the moment when the first page is up; after that it is shown at once. */
  queuePendingUpdate(result: VersionCheckResult | null): void {
    if (!result) return;
    // Force is tested first and ignores earlier dismissals, which apply to suggestions alone.
    if (result.forceUpdate) this.pendingUpdateMode = 'force';
    else if (result.suggestUpdate && !this.isSuggestedUpdateDismissed(result)) this.pendingUpdateMode = 'suggest';
    else return;
    this.pendingUpdate = result;
    if (this.isAppShown) void this.presentPendingUpdateModal();
  }

  /** Called once the first page is up. */
  async presentPendingForceUpdateModal(): Promise<void> {
    this.isAppShown = true;
    await this.presentPendingUpdateModal();
  }

  /**
   * Uses || after trimming, so a message of spaces gives way to the default text as a missing one
   * does.
   */
  resolveDefaultMessage(result: VersionCheckResult, mode: UpdatePromptMode): string {
    return result.message?.trim() || updateTexts[mode].message;
  }

  /**
   * On Android, version ' 8.0 ' gives the prefix followed by 'android:8.0'. Without a version the
   * key ends in 'unknown', so one dismissal covers all suggestions there that name no version.
   */
  suggestedDismissStorageKey(result: VersionCheckResult): string {
    return `${dismissedSuggestUpdatePrefix}${versionCheckPlatform()}:${result.latestVersion?.trim() || 'unknown'}`;
  }

  isSuggestedUpdateDismissed(result: VersionCheckResult): boolean {
    return readText(this.suggestedDismissStorageKey(result)) === '1';
  }

  rememberSuggestedUpdateDismissed(result: VersionCheckResult): void {
    tryWriteText(this.suggestedDismissStorageKey(result), '1');
  }

  private async presentPendingUpdateModal(): Promise<void> {
    const { pendingUpdate: result, pendingUpdateMode: mode } = this;
    // Emptied before the first await, so a second call meanwhile finds nothing and cannot open the
    // same prompt twice.
    this.pendingUpdate = this.pendingUpdateMode = null;
    // An update that arrives while a forced prompt is open is dropped, since it has already been
    // taken from the queue.
    if (!result || !mode || this.blockingUpdateModalOpen) return;
    if (mode === 'suggest' && this.isSuggestedUpdateDismissed(result)) return;

    const isSuggested = mode === 'suggest';
    // Set before the component is loaded, so that the block already holds during the import.
    this.blockingUpdateModalOpen = !isSuggested;
    try {
      // Loaded when a prompt is due, so a start without one does not fetch the component.
      const { ForceUpdateModalComponent } = await import('./force-update-modal.component');
      const modal = await this.dialogs.modal({
        component: ForceUpdateModalComponent,
        componentProps: {
          mode,
          latestVersion: result.latestVersion ?? '',
          downloadUrl: result.downloadUrl ?? '',
          releaseNotes: result.releaseNotes ?? '',
          message: this.resolveDefaultMessage(result, mode),
        },
        cssClass: 'force-update-modal',
        showBackdrop: true,
        backdropDismiss: isSuggested,
        keyboardClose: isSuggested,
      });
      const { role } = await modal.onDidDismiss();
      // Closing with another role is not remembered, and the same version may be suggested again
      // at a later check.
      if (isSuggested && (role === 'backdrop' || role === 'later')) this.rememberSuggestedUpdateDismissed(result);
    } finally {
      // Runs also when the import or the modal fails; otherwise the flag would suppress prompts
      // until the app restarts.
      if (!isSuggested) this.blockingUpdateModalOpen = false;
    }
  }
}
