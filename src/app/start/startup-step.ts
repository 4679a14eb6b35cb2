import { isDesktopShell } from '../core/platform/runtime';

/**
 * One piece of start-up work. A failing step never keeps the app from starting, and the desktop shell, which
 * can show stored books at once, does not wait for any. The operation may inject what it needs as it begins.
 */
export function startupStep(name: string, operation: () => Promise<unknown>): () => Promise<void> {
  return () => {
    const work = async () => void (await operation());
    const settled = work().catch((error: unknown) => console.error(`[AppInit:${name}] failed — continuing startup`, error));
    return isDesktopShell() ? Promise.resolve() : settled;
  };
}
