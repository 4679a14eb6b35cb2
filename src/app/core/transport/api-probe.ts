import { buildApiUrl } from '../platform/api-address';

const probeThrottleMs = 8000;
const probeTimeoutMs = 4500;

/** A tiny request that only asks whether the API server answers at all; any HTTP status is an answer. */
export class ApiProbe {
  private probeInFlight = false;
  private lastProbeAt = 0;

  /** Whether the server answered, or null when it was not asked: a probe is running, or ended a moment ago. */
  async ask({ forced }: { forced: boolean }): Promise<boolean | null> {
    // The device's clock may have been set back since.
    const isRecent = Math.abs(Date.now() - this.lastProbeAt) < probeThrottleMs;
    if (this.probeInFlight || (!forced && isRecent)) return null;
    this.probeInFlight = true;
    this.lastProbeAt = Date.now();
    const limit = new AbortController();
    const timer = setTimeout(() => limit.abort(), probeTimeoutMs);
    try {
      await fetch(buildApiUrl(`/api/__connectivity_probe__?t=${Date.now()}`), {
        // An error page may lack the headers that let another origin read it; that it came is enough.
        mode: 'no-cors',
        cache: 'no-store',
        credentials: 'omit',
        signal: limit.signal,
      });
      return true;
    } catch {
      return false;
    } finally {
      clearTimeout(timer);
      this.probeInFlight = false;
    }
  }

  /** The next probe is sent however recent the last one is. */
  allowNext(): void {
    this.lastProbeAt = 0;
  }
}
