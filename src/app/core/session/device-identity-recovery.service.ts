import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { isDesktopShell } from '../platform/runtime';
import { AuthService } from './auth.service';
import { DeviceService } from './device.service';

/** Throws the local identity away when the server no longer accepts it. */
@Injectable({ providedIn: 'root' })
export class DeviceIdentityRecoveryService {
  private readonly auth = inject(AuthService);
  private readonly device = inject(DeviceService);

  /** Whether the device id is one that a browser made and may make again. */
  usesRecoverableWebDeviceId(): boolean {
    return !isDesktopShell() && (Capacitor.getPlatform() === 'web' || this.device.hasWebId());
  }

  /** Signs out and, except on phones, whose id stays with the installation, goes on as a new device. */
  resetLocalIdentity(): void {
    if (isDesktopShell() || this.usesRecoverableWebDeviceId()) this.device.resetStoredDeviceId();
    this.auth.logout();
  }

  /** Called when the login page opens. An identity is renewed only once the server refuses it, so nothing is due. */
  prepareLoginPage(): void {}

  /** Called before each attempt to sign in; nothing is due here either. */
  prepareForAuthAttempt(): void {}
}
