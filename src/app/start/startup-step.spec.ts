/*
 * Checks that a failing step is logged without rejecting, and that the shell decides whether a
 * step is waited for.
 */
import { startupStep } from './startup-step';

describe('a start-up step', () => {
  const shell = window as { process?: object };

  afterEach(() => {
    vi.restoreAllMocks();
    // Left in place, the property would make later tests run as the desktop shell.
    delete shell.process;
  });

  it.each([
    ['late', () => Promise.reject(new Error('down'))],
    [
      'at once',
      () => {
        // Thrown before any promise exists; the step's async wrapper turns it into a rejection.
        throw new Error('down');
      },
    ],
  ])('that fails %s is reported once and lets the app start', async (_, operation) => {
    const report = vi.spyOn(console, 'error').mockImplementation(() => undefined);
    await startupStep('runtimeConfig', operation)();
    expect(report).toHaveBeenCalledExactlyOnceWith('[AppInit:runtimeConfig] failed — continuing startup', new Error('down'));
  });

  it('is waited for in a browser but not in the desktop shell', async () => {
    // This operation never settles, so 'waits' wins after 20 ms unless the step resolves without
    // it.
    const step = startupStep('versionCheck', () => new Promise(() => undefined));
    const firstPage = () => Promise.race([step(), new Promise((resolve) => setTimeout(resolve, 20, 'waits'))]);
    expect(await firstPage()).toBe('waits');
    shell.process = { type: 'renderer' };
    expect(await firstPage()).toBeUndefined();
  });
});
