/*
 * Plays a server to ChatStream by replacing window.fetch, and checks what comes out of the bytes
 * it sends: pieces, result or error. The body of the response is a stream whose controller the
 * tests hold, so they decide when bytes arrive and when the stream ends. A request has to be open
 * before anything can be sent, since the controller is set by the replaced fetch. The second part
 * checks how errors are worded for the user and which answers count as mere error texts.
 */
import { errorTexts } from '../texts';
import { chatErrorText, looksLikeErrorText, StreamAbortError } from './chat-errors';
import { ChatStream } from './chat-stream';

/**
 * One frame as parseSseFrames expects it: the blank after each colon is part of the field name
 * there, and the empty line ends the frame.
 */
const event = (name: string, data: unknown) => `event: ${name}\ndata: ${JSON.stringify(data)}\n\n`;
const delta = (text: string) => event('delta', { delta: text });

describe('ChatStream', () => {
  let stream: ChatStream;
  let pieces: string[];
  // Set anew by each streamed request, so it belongs to the latest one.
  let body: ReadableStreamDefaultController<Uint8Array>;
  let cancelled: boolean;

  beforeEach(() => {
    stream = new ChatStream();
    pieces = [];
    // The signal is ignored here, so an abort reaches the source only through the reader that
    // readAnswer cancels.
    vi.spyOn(window, 'fetch').mockImplementation(async () => {
      cancelled = false;
      const source = new ReadableStream<Uint8Array>({
        start: (controller) => void (body = controller),
        cancel: () => void (cancelled = true),
      });
      return new Response(source, { headers: { 'content-type': 'text/event-stream' } });
    });
  });
  afterEach(() => {
    vi.restoreAllMocks();
    vi.useRealTimers();
  });

  const ask = () => stream.open('/stream', {}, { onDelta: (piece) => pieces.push(piece) });
  // A timer runs after the pending promises, which gives the reader its turn. It would hang under
  // fake timers, so the test of the limit advances the clock instead.
  const pause = () => new Promise((resolve) => setTimeout(resolve));
  const bytes = (text: string) => new TextEncoder().encode(text);

  // Sends the chunks as separate reads, ends the stream and gives back the result or the error
  // itself. Both have a message, so the tables below can compare either.
  async function answerTo(...chunks: (string | Uint8Array)[]) {
    const result = ask().catch((error: Error) => error);
    await pause();
    for (const chunk of chunks) {
      body.enqueue(typeof chunk === 'string' ? bytes(chunk) : chunk);
      await pause();
    }
    // An error in the middle has already cancelled the source, and closing a cancelled stream
    // throws.
    if (!cancelled) body.close();
    return result;
  }

  it('joins frames and letters that arrive in pieces, and counts a last frame without its empty line', async () => {
    // The first letter takes bytes 29 and 30, so the cut at 30 splits it and needs the streaming
    // decoder. The cut at 60 falls between "data:" and its blank in the second frame, and trimEnd
    // takes away the empty line at the end.
    const all = bytes(`${delta('سلام ')}${delta('دنیا')}`.trimEnd());
    const result = await answerTo(all.slice(0, 30), all.slice(30, 33), all.slice(33, 60), all.slice(60));
    expect(pieces).toEqual(['سلام ', 'دنیا']);
    expect(result).toMatchObject({ success: true, message: 'سلام دنیا' });
  });

  const file = { base64: 'AAAA', filename: 'a.mp4' };
  const cut = errorTexts.pieceLost;
  // Each text arrives in one chunk before the stream ends. The third column is the message of the
  // result or of the error: "event: del" has no data line and is left over as a cut, while a delta
  // cut inside its JSON counts as a gap.
  const streams: [name: string, text: string, message: string][] = [
    ['skips what is no JSON', `event: done\ndata: [DONE]\n\nevent: delta\ndata: \n\n${delta('a')}`, 'a'],
    ['but takes no answer without one of its pieces for whole', `event: delta\ndata: {"del\n\n${delta('a')}`, cut],
    ['unless its whole text follows', `event: delta\ndata: {"del\n\n${event('meta', { message: 'b a' })}`, 'b a'],
    ['reads lines that end as in Windows', (delta('5') + delta(' mg')).replaceAll('\n', '\r\n'), '5 mg'],
    ['takes the last of two data lines', 'event: delta\ndata: {"delta":"x"}\ndata: {"delta":"y"}\n\n', 'y'],
    ['ignores an event line without its blank', `event:delta\ndata: {"delta":"x"}\n\n${delta('a')}`, 'a'],
    ['takes the last meta', event('meta', { message: 'one' }) + event('meta', { fullText: 'two' }), 'two'],
    ['falls back to the pieces', delta(' a ') + delta('b') + event('meta', { model: 'm' }), 'a b'],
    ['fails without an answer', event('meta', {}), errorTexts.noAnswer],
    ['takes no progress for an answer', delta('در حال ساخت PDF…') + event('meta', {}), errorTexts.noAnswer],
    ['needs no words beside a file', event('meta', { videoArtifact: file }), ''],
    ['fails with the error that comes in the middle', delta('a') + event('error', { error: 'busy' }), 'busy'],
    ['fails with an error without words', event('error', {}), 'Medical AI chat stream failed.'],
    ['takes nothing that breaks off in a piece for whole', delta('حداکثر 4 g؛') + delta('در نارسایی 2 g').slice(0, -9), cut],
    ['nor in the name of an event', `${delta('حداکثر 4 g؛')}event: del`, cut],
    ['needs nothing after the whole text', `${event('meta', { message: 'a' })}event: delta\ndata: {"de`, 'a'],
  ];
  it.each(streams)('%s', async (_name, text, message) => {
    expect((await answerTo(text)).message).toBe(message);
  });

  const refusals: [status: number, body: unknown, text: string][] = [
    [401, { error: 'token' }, errorTexts.sessionExpired],
    [500, { persionError: 'سرور مشغول است' }, 'سرور مشغول است'],
    [502, 'no JSON', 'Medical AI chat stream failed.'],
    [200, { success: false, error: 'چت بسته است' }, 'چت بسته است'],
  ];
  it.each(refusals)('tells a refusal with status %i', async (status, reply, text) => {
    // Response.json sets a JSON content type, which is why even the row with status 200 is
    // refused.
    vi.mocked(window.fetch).mockResolvedValue(Response.json(reply, { status }));
    await expect(ask()).rejects.toThrow(text);
  });

  it('is called off by its user, and then by nothing else', async () => {
    const asked = ask();
    await pause();
    body.enqueue(bytes(delta('a')));
    await pause();
    stream.cancel('stop');
    await expect(asked).rejects.toMatchObject({ name: 'AbortError', reason: 'stop' });
    expect(cancelled).toBe(true);
  });

  // Opening the second request cancels the first source before fetch sets the flag back to false,
  // so answerTo still closes the second one.
  it('makes way for the next question', async () => {
    const first = ask().catch((error: unknown) => error);
    await pause();
    const second = answerTo(delta('two'));
    expect(await first).toBeInstanceOf(StreamAbortError);
    expect(await second).toMatchObject({ message: 'two' });
  });

  it('ends after three minutes, however much still arrives', async () => {
    // Has to come before the request, or its limit would run on the real clock.
    vi.useFakeTimers();
    const asked = ask().catch((error: unknown) => error);
    await vi.advanceTimersByTimeAsync(179_000);
    // A piece at 179 s does not start the limit again: one more second makes the 180 s of limitMs.
    body.enqueue(bytes(delta('still')));
    await vi.advanceTimersByTimeAsync(1000);
    expect(await asked).toMatchObject({ reason: 'limit' });
  });
});

describe('what is told of failures', () => {
  // Something that is no Error and an Error with a blank message end in the same text. The last
  // two rows are already worded for the user and come through unchanged.
  const failures: [unknown, string][] = [
    ['no error', errorTexts.audioFailed],
    [new Error(' '), errorTexts.audioFailed],
    [new TypeError('network error'), errorTexts.noConnection],
    [new Error('Failed to fetch'), errorTexts.noConnection],
    [new Error('OpenAI pool is exhausted'), errorTexts.busy],
    [new Error('Request timed out'), errorTexts.tookTooLong],
    [new Error('نشست شما منقضی‌شده'), errorTexts.sessionExpired],
    [new Error('User not found'), errorTexts.sessionExpired],
    [new Error('Medical AI chat stream failed.'), errorTexts.noChat],
    [new Error('voice-decode-failed'), errorTexts.recordingUnsupported],
    [new Error(errorTexts.noAnswer), errorTexts.noAnswer],
    [new Error('حجم فایل زیاد است.'), 'حجم فایل زیاد است.'],
  ];
  it.each(failures)('%s', (error, text) => {
    expect(chatErrorText(error)).toBe(text);
  });

  // The third text has 601 characters: a long answer may begin with "error" and still be an
  // answer.
  const answers: [string, boolean][] = [
    ['⚠️ ارتباط با سرویس AI برقرار نشد.', true],
    ['HTTP 503', true],
    [`error ${'x'.repeat(595)}`, false],
    ['دوز روزانه 5 mg است.', false],
    ['', false],
  ];
  it.each(answers)('an answer is only an error: "%s"', (text, isError) => {
    expect(looksLikeErrorText(text)).toBe(isError);
  });
});
