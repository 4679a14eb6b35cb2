/*
 * Tests both ways of reading a code from a text message: through the phone's plug-in, replaced
 * here by a fake with open listeners, and through the browser's navigator.credentials, replaced by
 * promises that the tests settle. In both, a new start must silence the one before it.
 */
import { Capacitor } from '@capacitor/core';
import { SmsOtpService } from './one-time-code';

/** The phone's side of the plug-in, with its listeners and calls open to the tests. */
const phone = vi.hoisted(() => {
  const listeners = new Set<(event: { code?: string }) => void>();
  const calls: string[] = [];
  return {
    listeners,
    calls,
    receive: (code?: string) => listeners.forEach((listener) => listener({ code })),
    plugin: {
      addListener: async (_event: string, listener: (event: { code?: string }) => void) => {
        // Registration takes a turn, as it does on a phone, so that several starts can overlap
        // before any listener is in place.
        await Promise.resolve();
        listeners.add(listener);
        return { remove: async () => void listeners.delete(listener) };
      },
      startListening: async ({ length }: { length: number }) => void calls.push(`start ${length}`),
      // Rejects on purpose: stop() has to finish and remove its listener even so.
      stopListening: async () => Promise.reject(new Error('nothing to stop')),
    },
  };
});

// Vitest lifts this call above the imports, so the object its factory uses has to come from
// vi.hoisted().
vi.mock('@capacitor/core', () => ({
  Capacitor: { isNativePlatform: () => true, getPlatform: () => 'android' },
  registerPlugin: () => phone.plugin,
}));

describe('SmsOtpService on an Android phone', () => {
  it('hands over codes of the wanted length only, and nothing once stopped', async () => {
    const service = new SmsOtpService();
    const codes: string[] = [];
    await service.start(5, (code) => codes.push(code));
    // '1234' is too short and undefined holds no code, so both are passed over. '12 34-5' loses
    // its blank and dash, and '123456' is cut to its first five digits, which gives 12345 twice.
    ['1234', undefined, '12 34-5', '123456'].forEach(phone.receive);
    expect(codes).toEqual(['12345', '12345']);

    await service.stop();
    expect(phone.listeners.size).toBe(0);
  });

  it('keeps one run when it is started again while the first is still being registered', async () => {
    const service = new SmsOtpService();
    const codes: string[] = [];
    // None of the starts waits for the one before, so all three are registering at once; only the
    // last may keep its listener.
    const runs = ['first', 'second', 'third'].map((run) => service.start(5, () => codes.push(run)));
    await Promise.all(runs);
    expect(phone.listeners.size).toBe(1);
    phone.receive('12345');
    expect(codes).toEqual(['third']);
    await service.stop();
  });
});

describe('SmsOtpService in a browser', () => {
  const requests: { answer: (code: string) => void; signal: AbortSignal }[] = [];

  beforeEach(() => {
    requests.length = 0;
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(false);
    // The browser is taken to read codes if it has this class, so an empty one is enough to switch
    // the feature on.
    vi.stubGlobal('OTPCredential', class {});
    vi.spyOn(navigator.credentials, 'get').mockImplementation(
      (options) =>
        new Promise((resolve) => requests.push({ answer: (code) => resolve({ code } as never), signal: options!.signal! })),
    );
  });
  afterEach(() => {
    vi.restoreAllMocks();
    vi.unstubAllGlobals();
  });

  it('cancels the first request and drops its answer when it is started again', async () => {
    const service = new SmsOtpService();
    const codes: string[] = [];
    await service.start(5, (code) => codes.push(`first ${code}`));
    await service.start(5, (code) => codes.push(`second ${code}`));
    expect(requests.map(({ signal }) => signal.aborted)).toEqual([true, false]);
    requests[0].answer('11111');
    requests[1].answer('22222');
    // The answers pass through promises, so the code arrives a little later than the call.
    await vi.waitFor(() => expect(codes).toEqual(['second 22222']));
  });

  it('leaves the user to type where the browser reads no codes', async () => {
    vi.unstubAllGlobals();
    // A browser may have the class of its own, which unstubbing brings back, so it has to be
    // deleted after that. The spy on credentials.get is still in place for the check.
    Reflect.deleteProperty(window, 'OTPCredential');
    await new SmsOtpService().start(5, () => undefined);
    expect(navigator.credentials.get).not.toHaveBeenCalled();
  });
});
