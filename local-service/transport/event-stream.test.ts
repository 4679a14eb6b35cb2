/*
 * Checks over a real connection that an endless generator reaches the client while it is still
 * running, and that its `finally` runs once the client aborts.
 */
import assert from 'node:assert/strict';
import { it } from 'node:test';
import { setTimeout as pause } from 'node:timers/promises';
import Fastify from 'fastify';
import { sendEvents } from './event-stream.ts';

it('sends each event as it comes, and stops working for a reader who left', async () => {
  const service = Fastify({ forceCloseConnections: true });
  let hasStopped = false;
  service.get('/answer', (_request, reply) =>
    sendEvents(
      reply,
      (async function* () {
        try {
          for (let part = 1; ; part++) {
            yield { event: 'delta', data: { text: `بخش ${part}\n` } };
            await pause(5);
          }
        } finally {
          hasStopped = true;
        }
      })(),
    ),
  );
  const address = await service.listen({ host: '127.0.0.1', port: 0 });
  const reader = new AbortController();
  const { body, headers } = await fetch(`${address}/answer`, { signal: reader.signal });
  assert.match(headers.get('content-type') ?? '', /^text\/event-stream/);
  const first = await body?.getReader().read();
  // JSON escapes the line break in the text, so the data stays on one line and the blank line
  // alone ends the event.
  assert.match(new TextDecoder().decode(first?.value), /^event: delta\ndata: \{"text":"بخش 1\\n"\}\n\n/);
  reader.abort();
  // Waits about 10 seconds at most, 1000 times 10 ms, as the server learns of the abort a little
  // later.
  for (let tries = 0; !hasStopped && tries < 1000; tries++) await pause(10);
  assert.ok(hasStopped);
  await service.close();
});
