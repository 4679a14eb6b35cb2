import { resolveApiErrorMessage } from '../../core/transport/api-error-message';
import { errorTexts } from '../texts';
import { StreamAbortError, type AbortReason } from './chat-errors';
import { isGenerationProgressText } from './progress-texts';
import { parseSseFrames, type StreamEvent } from './sse-frames';
import { bringsFile, normalizeStreamMeta, type MedicalAiChatResult, type MedicalAiStreamMeta } from './stream-meta';

/** From the beginning of the request, however much still arrives. */
export const limitMs = 180_000;
const failed = 'Medical AI chat stream failed.';

export interface StreamCallbacks {
  onDelta?: (delta: string) => void;
}

/** What has arrived of an answer. */
class GatheredAnswer {
  private text = '';
  private meta: MedicalAiStreamMeta | null = null;
  private hasGap = false;

  constructor(private readonly onDelta: (delta: string) => void) {}

  take({ eventName, data }: StreamEvent): void {
    const { delta, error } = (data ?? {}) as { delta?: unknown; error?: unknown };
    if (eventName === 'error') throw new Error(typeof error === 'string' && error ? error : failed);
    if (eventName === 'meta') this.meta = normalizeStreamMeta(data);
    this.hasGap ||= data === undefined;
    if (eventName !== 'delta' || typeof delta !== 'string' || !delta) return;
    this.text += delta;
    this.onDelta(delta);
  }

  /** Whatever is lost beside the whole text changes nothing. */
  isBroken(isCut: boolean): boolean {
    return (isCut || this.hasGap) && !this.meta?.message;
  }

  /** A file needs no words; that one is being made is no answer. */
  result(): MedicalAiChatResult {
    const message = (this.meta?.message || this.text).trim();
    const hasFile = !!this.meta && bringsFile(this.meta);
    if (!hasFile && (!message || isGenerationProgressText(message))) throw new Error(errorTexts.noAnswer);
    return { ...this.meta, success: true, message };
  }
}

async function refusalOf(response: Response): Promise<Error> {
  if (response.status === 401) return new Error(errorTexts.sessionExpired);
  const body: unknown = await response.json().catch(() => null);
  return new Error(body ? resolveApiErrorMessage(body, failed) : failed);
}

async function readAnswer(body: ReadableStream<Uint8Array>, signal: AbortSignal, answer: GatheredAnswer): Promise<void> {
  const reader = body.getReader();
  const decoder = new TextDecoder();
  const stop = () => void reader.cancel().catch(() => {});
  signal.addEventListener('abort', stop);
  try {
    let buffered = '';
    for (;;) {
      signal.throwIfAborted();
      const { done, value } = await reader.read();
      signal.throwIfAborted();
      buffered += done ? decoder.decode() : decoder.decode(value, { stream: true });
      const { events, remainder } = parseSseFrames(buffered);
      events.forEach((event) => answer.take(event));
      buffered = remainder;
      if (!done) continue;
      // The last frame may lack the empty line after it, but nothing else.
      const last = parseSseFrames(`${buffered}\n\n`).events;
      last.forEach((event) => answer.take(event));
      const isCut = !!buffered.trim() && !last.length;
      if (answer.isBroken(isCut)) throw new Error(errorTexts.pieceLost);
      return;
    }
  } finally {
    signal.removeEventListener('abort', stop);
    // After an error in the middle nobody reads on.
    stop();
  }
}

/** Answers that are read while they are written, one at a time. */
export class ChatStream {
  private activeStreamAbort: AbortController | null = null;

  cancel(reason: AbortReason): void {
    this.activeStreamAbort?.abort(new StreamAbortError(reason));
  }

  async open(address: string, body: unknown, { onDelta = () => {} }: StreamCallbacks): Promise<MedicalAiChatResult> {
    this.cancel('leaving');
    const abort = new AbortController();
    this.activeStreamAbort = abort;
    const timer = setTimeout(() => abort.abort(new StreamAbortError('limit')), limitMs);
    const answer = new GatheredAnswer(onDelta);
    try {
      const response = await fetch(address, {
        method: 'POST',
        headers: { 'Content-Type': 'application/json', Accept: 'text/event-stream', 'Cache-Control': 'no-cache' },
        credentials: 'include',
        body: JSON.stringify(body),
        signal: abort.signal,
      });
      // The service also refuses with an ordinary answer that is no stream.
      if (!response.ok || response.headers.get('content-type')?.includes('json')) throw await refusalOf(response);
      if (!response.body) throw new Error('Medical AI chat stream is unavailable.');
      await readAnswer(response.body, abort.signal, answer);
      return answer.result();
    } catch (error) {
      // Whatever else went wrong, it was called off.
      throw abort.signal.aborted ? abort.signal.reason : error;
    } finally {
      clearTimeout(timer);
      if (this.activeStreamAbort === abort) this.activeStreamAbort = null;
    }
  }
}
