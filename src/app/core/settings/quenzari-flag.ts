import { environment } from '../../../environments/environment';

/** Whether this build has the Quenzari drug reference. */
export function isQuenzariEnabled(): boolean {
  return environment.enableQuenzari;
}
