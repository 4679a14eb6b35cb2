import { computed, Injectable, signal } from '@angular/core';
import type { SupportUser } from '../client/support-records';

/** Who the user is to the support service: undefined until it has answered, null for nobody. */
@Injectable()
export class SupportIdentity {
  readonly me = signal<SupportUser | null | undefined>(undefined);
  readonly isAdmin = computed(() => !!this.me()?.isAdmin);
}
