/*
 * Wraps the routes in Fastify hooks that share `sealFor` and `fault` on the request. Before the
 * route, a packed body is replaced by its JSON and a fault may strike; after it, the reply to a
 * packed call is sealed for its device, and then a fault may damage the finished payload. Errors
 * thrown on the way end in one handler.
 */
import type { FastifyInstance } from 'fastify';
import { type Fault, type Faults, strikeAfter, strikeBefore } from './faults.ts';
import { Refusal } from './refusal.ts';
import { packedText, seal, unpack } from './sealed.ts';

declare module 'fastify' {
  interface FastifyRequest {
    /** Device that sent a packed body and gets its reply sealed. */
    sealFor: string | null;
    fault: Fault | null;
  }
  interface FastifyContextConfig {
    /** Calls that take a packed body and nevertheless answer in the open. */
    plainReply?: boolean;
  }
}

const isRefused = (reply: unknown) => !!(reply as { error?: unknown } | null)?.error;

/** Reads packed bodies, seals their replies, turns refusals into answers and lets faults strike. */
export function speakProtocol(app: FastifyInstance, faults: Faults, print: (line: string) => void): void {
  app.decorateRequest('sealFor', null);
  app.decorateRequest('fault', null);

  app.addHook('preHandler', async (request) => {
    const packed = packedText(request.body);
    if (packed !== null) {
      const payload = unpack(packed);
      request.body = payload;
      if (!request.routeOptions.config.plainReply) request.sealFor = String(payload.deviceId ?? '');
    }
    // Must follow the unpacking, since a standing fault may be found by a device id or token
    // inside the body.
    request.fault = faults.of(request);
    if (request.fault) await strikeBefore(request.fault);
  });

  // Fastify runs this for objects before they become text; a reply with a truthy `error` leaves in
  // the open.
  app.addHook('preSerialization', async (request, _reply, payload) =>
    request.sealFor === null || isRefused(payload) ? payload : { data: seal(request.sealFor, JSON.stringify(payload)) },
  );

  app.addHook('onSend', async (request, reply, payload) =>
    request.fault ? strikeAfter(request.fault, reply, payload) : payload,
  );

  app.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    if (error instanceof Refusal) return reply.status(error.status).send(error.body);
    const status = error.statusCode ?? 500;
    // From 500 up the details are printed here, and the client reads a general message.
    if (status >= 500) print(`${request.method} ${request.routeOptions.url} failed: ${error.stack}`);
    return reply.status(status).send({ success: false, ok: false, message: status < 500 ? error.message : 'Server error' });
  });
}
