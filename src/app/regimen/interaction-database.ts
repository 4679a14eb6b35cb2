import { deviceCall } from '../core/platform/device-call';

export type DatabaseCall = 'searchInteractionDrugs' | 'checkDrugInteractions' | 'getInteractionsForDrug';

type Reply = Record<string, unknown>;

/** Whether this device can read a downloaded interaction database. */
export function canUseNativeOffline(): boolean {
  return !!deviceCall('searchInteractionDrugs');
}

/** Answers null where the device does not know the call, and rejects with the `timeoutCode` when it takes too long. */
export async function askDatabase(
  call: DatabaseCall,
  question: object,
  limitMs: number,
  timeoutCode: string,
): Promise<Reply | null> {
  const ask = deviceCall(call) as ((question: object) => Promise<Reply>) | undefined;
  return ask ? withNativeTimeout(ask(question), limitMs, timeoutCode) : null;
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
