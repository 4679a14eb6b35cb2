import { Readable } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';
import type { FastifyReply, FastifyRequest } from 'fastify';
import { Refusal } from './refusal.ts';

/**
 * What goes wrong with a request on purpose:
 * `slow` or `slow=4000` answers late, `refuse` or `refuse=Invalid password` says no in the service's words,
 * `status=503` answers with that status, `broken` sends half of a JSON text, `cut` or `cut=5000` drops the
 * connection after that many bytes. The translator alone knows `ai=refuse`, `ai=silent` (an empty answer),
 * `ai=markers` (damaged ones), `ai=doses` (ten times as high), `ai=markup` (HTML that tries to run) and `ai=chatty` (with
 * explanations, Persian numbers);
 * the medical AI's chat `ai=stall` (silent in the middle of an answer) and `ai=garble` (a frame that is no JSON).
 */
export interface Fault {
  kind: 'slow' | 'refuse' | 'status' | 'broken' | 'cut' | 'ai';
  value: string;
}

const faultHeader = 'x-talvora-fault';
const kinds: readonly string[] = ['slow', 'refuse', 'status', 'broken', 'cut', 'ai'] satisfies Fault['kind'][];

export function parseFault(text: string | undefined): Fault | null {
  const [kind, ...rest] = (text ?? '').trim().split('=');
  return kinds.includes(kind) ? { kind: kind as Fault['kind'], value: rest.join('=') } : null;
}

/** A fault that stays for everything one device or session asks for below a path. */
interface StandingFault {
  /** A device id, a session token or a bearer token. */
  who: string;
  path: string;
  fault: Fault;
}

/** Every name by which a request tells who sent it. */
function sendersOf(request: FastifyRequest): unknown[] {
  const body = (request.body ?? {}) as { deviceId?: string; token?: string; deviceInfo?: { deviceId?: string } };
  const { deviceId } = request.query as { deviceId?: string };
  const bearer = request.headers.authorization?.replace(/^Bearer /, '');
  return [body.deviceId, body.deviceInfo?.deviceId, body.token, deviceId, bearer];
}

export class Faults {
  private standing: StandingFault[] = [];

  set(who: string, path: string, fault: Fault | null): void {
    this.standing = this.standing.filter((other) => other.who !== who || other.path !== path);
    if (fault) this.standing.push({ who, path, fault });
  }

  of(request: FastifyRequest): Fault | null {
    const query = request.query as Record<string, string | undefined>;
    const asked = parseFault(request.headers[faultHeader]?.toString() ?? query[faultHeader]);
    if (asked || !this.standing.length) return asked;
    const senders = sendersOf(request);
    return this.standing.find((one) => request.url.startsWith(one.path) && senders.includes(one.who))?.fault ?? null;
  }
}

/** The faults that strike before the route does its work. */
export async function strikeBefore({ kind, value }: Fault): Promise<void> {
  if (kind === 'slow') await pause(Number(value) || 5000);
  if (kind === 'refuse') {
    const text = value || 'Refused on purpose';
    throw new Refusal({ success: false, ok: false, error: text, message: text });
  }
  if (kind === 'status') {
    const status = Number(value) || 503;
    throw new Refusal({ success: false, ok: false, message: 'Service unavailable' }, status);
  }
}

async function* firstBytes(payload: Readable, reply: FastifyReply, limit: number, lingerMs: number) {
  let left = limit;
  for await (const chunk of payload) {
    const bytes = Buffer.from(chunk as Uint8Array | string);
    yield bytes.subarray(0, left);
    left -= bytes.length;
    if (left > 0) continue;
    await pause(lingerMs);
    reply.raw.destroy();
    return;
  }
}

/** The faults that strike the finished reply. */
export function strikeAfter({ kind, value }: Fault, reply: FastifyReply, payload: unknown): unknown {
  if (kind === 'broken') {
    reply.removeHeader('content-length');
    return '{"success":true,"ok":tr';
  }
  if (kind !== 'cut') return payload;
  const isText = typeof payload === 'string' || Buffer.isBuffer(payload);
  if (isText) reply.header('content-length', Buffer.byteLength(payload));
  const source = payload instanceof Readable ? payload : Readable.from([isText ? payload : ' ']);
  const half = isText ? Math.ceil(Buffer.byteLength(payload) / 2) : 1024;
  // What was written must leave before the connection does, and what was asked for must be read: a browser forgets the rest.
  return Readable.from(firstBytes(source, reply, Number(value) || half, value ? 2000 : 20));
}
