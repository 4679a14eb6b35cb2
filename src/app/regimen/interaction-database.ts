import { talvoraDownload } from '../core/platform/desktop-bridge';
import { isDesktopShell, isNativeMobile } from '../core/platform/runtime';
import { TalvoraBooks } from '../core/platform/talvora-books';

export type DatabaseCall = 'searchInteractionDrugs' | 'checkDrugInteractions' | 'getInteractionsForDrug';

type Reply = Record<string, unknown>;

/** Whether this device can read a downloaded interaction database. */
export function canUseNativeOffline(): boolean {
  return isDesktopShell() ? !!talvoraDownload()?.['searchInteractionDrugs'] : isNativeMobile();
}

/** Answers null where the device does not know the call, and rejects with the `timeoutCode` when it takes too long. */
export async function askDatabase(
  call: DatabaseCall,
  question: object,
  limitMs: number,
  timeoutCode: string,
): Promise<Reply | null> {
  const onDesktop = isDesktopShell() ? talvoraDownload()?.[call] : undefined;
  if (onDesktop) return withNativeTimeout(onDesktop(question), limitMs, timeoutCode);
  if (!isNativeMobile() || !TalvoraBooks[call]) return null;
  const onPhone = TalvoraBooks[call] as (options: object) => Promise<Reply>;
  return withNativeTimeout(onPhone(question), limitMs, timeoutCode);
}

/** What comes later than the limit is ignored. */
function withNativeTimeout<T>(answer: Promise<T>, limitMs: number, code: string): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(code)), limitMs);
    answer.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** What a plug-in says of its failure, where it says anything that helps. */
export function nativeErrorMessage(failure: unknown): string {
  if (typeof failure !== 'object' || failure === null) return '';
  const { message, errorMessage, data } = failure as { message?: unknown; errorMessage?: unknown; data?: { message?: unknown } };
  const text = String(message ?? errorMessage ?? data?.message ?? '').trim();
  return text === 'Error' || /plugin\s+error/i.test(text) ? '' : text;
}
