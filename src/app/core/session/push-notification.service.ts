import { Injectable } from '@angular/core';

/**
 * Where push notifications hook into signing in and out. The app has none, so there is no token to register
 * or to give back.
 */
@Injectable({ providedIn: 'root' })
export class PushNotificationService {
  async syncForCurrentSession(): Promise<void> {}

  async unregisterCurrentToken(): Promise<void> {}
}
