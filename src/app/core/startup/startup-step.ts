import { isDesktopShell } from '../platform/runtime';

/**
 * One piece of start-up work. A failing step never keeps the app from starting, and the desktop shell, which
 * can show stored books at once, does not wait for any.
 */
export function startupStep(name: string, operation: () => Promise<unknown>): () => Promise<void> {
  return () => {
    const settled = Promise.resolve()
      .then(operation)
      .then(
        () => undefined,
        (error: unknown) => console.error(`[AppInit:${name}] failed — continuing startup`, error),
      );
    return isDesktopShell() ? Promise.resolve() : settled;
  };
}
