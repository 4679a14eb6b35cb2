import { Injectable, type OnDestroy } from '@angular/core';
import { Capacitor, registerPlugin, type PluginListenerHandle } from '@capacitor/core';
import { LatestRequest } from '../../core/state/latest-request';
import { toAsciiDigits } from '../../core/text/phone-number';

/** The app's own plug-in that reads the code from an incoming SMS; Android only. */
interface SmsOtpPlugin {
  startListening(options: { length: number }): Promise<void>;
  stopListening(): Promise<void>;
  addListener(event: 'otpReceived', listener: (event: { code?: unknown }) => void): Promise<PluginListenerHandle>;
}

/** What browsers with WebOTP offer; TypeScript's library does not know it yet. */
type OneTimeCodeRequest = CredentialRequestOptions & { otp: { transport: ['sms'] } };

const SmsOtp = registerPlugin<SmsOtpPlugin>('SmsOtp');
const isAndroid = () => Capacitor.isNativePlatform() && Capacitor.getPlatform() === 'android';

/** Waits for the SMS with a sign-in code, so that the user need not type it. One run at a time. */
@Injectable({ providedIn: 'root' })
export class SmsOtpService implements OnDestroy {
  private readonly runs = new LatestRequest();
  private webRequest?: AbortController;
  private listener?: Promise<PluginListenerHandle>;
  private released: Promise<void> = Promise.resolve();

  /** Hands each code of `length` digits to the callback until `stop`, or until somebody else starts. */
  async start(length: number, callback: (code: string) => void): Promise<void> {
    const stopped = this.stop();
    const isCurrent = this.runs.begin();
    await stopped;
    if (!isCurrent()) return;
    const accept = (code: unknown) => {
      const digits = toAsciiDigits(String(code ?? ''))
        .replace(/[^0-9]/g, '')
        .slice(0, length);
      if (isCurrent() && digits.length === length) callback(digits);
    };
    if (!isAndroid()) return this.askBrowser(accept);
    this.listener = SmsOtp.addListener('otpReceived', (event) => accept(event.code));
    await this.listener;
    if (isCurrent()) await SmsOtp.startListening({ length });
  }

  stop(): Promise<void> {
    this.runs.cancel();
    this.webRequest?.abort();
    this.webRequest = undefined;
    // In a row, so that a listener still being registered is gone before the next one comes.
    this.released = this.released.then(() => this.releasePhone());
    return this.released;
  }

  ngOnDestroy(): void {
    void this.stop();
  }

  private async releasePhone(): Promise<void> {
    const listener = this.listener;
    this.listener = undefined;
    try {
      await (await listener)?.remove();
    } catch {
      // It was never registered, which `start` has told its caller.
    }
    if (isAndroid()) await SmsOtp.stopListening().catch(() => undefined);
  }

  private askBrowser(accept: (code: unknown) => void): void {
    if (typeof window === 'undefined' || !('OTPCredential' in window)) return;
    this.webRequest = new AbortController();
    const request: OneTimeCodeRequest = { otp: { transport: ['sms'] }, signal: this.webRequest.signal };
    navigator.credentials.get(request).then(
      (credential) => accept((credential as { code?: unknown } | null)?.code),
      () => undefined, // No SMS, refused or timed out: the user types the code.
    );
  }
}
