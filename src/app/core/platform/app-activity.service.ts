import { Injectable } from '@angular/core';
import { Observable, of } from 'rxjs';
import { isNativeMobile } from './runtime';

/** Whether the phone shows the app: the present state first, then every change. Elsewhere the app counts as shown. */
@Injectable({ providedIn: 'root' })
export class AppActivityService {
  readonly isActive$: Observable<boolean> = isNativeMobile() ? this.followPhone() : of(true);

  private followPhone(): Observable<boolean> {
    return new Observable((watcher) => {
      const listening = import('@capacitor/app').then(async ({ App }) => {
        watcher.next((await App.getState()).isActive);
        return App.addListener('appStateChange', ({ isActive }) => watcher.next(isActive));
      });
      // Without this service of the phone, the app counts as shown.
      listening.catch(() => watcher.next(true));
      return () => void listening.then((listener) => listener.remove()).catch(() => undefined);
    });
  }
}
