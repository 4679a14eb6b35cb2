import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { Refusal } from '../transport/refusal.ts';
import type { Person } from './person.ts';

export interface Session {
  id: string;
  person: Person;
  /** Sent in request bodies. */
  token: string;
  /** Sent as bearer token to "/api/". */
  bearer: string;
}

export class Sessions {
  private readonly open = new Map<string, Session>();

  start(person: Person): Session {
    const session: Session = { id: randomUUID(), person, token: randomUUID(), bearer: randomUUID() };
    this.open.set(session.token, session);
    this.open.set(session.bearer, session);
    return session;
  }

  end(token: unknown): void {
    const session = this.find(token);
    if (!session) return;
    this.open.delete(session.token);
    this.open.delete(session.bearer);
  }

  find(token: unknown): Session | null {
    return typeof token === 'string' ? (this.open.get(token) ?? null) : null;
  }

  /**
   * Who sends this body; guests and people whose session has ended are refused with "login". A token that
   * belongs to another user name is refused too: the app then asks its user to sign in again.
   */
  personOf(body: unknown): Person {
    const { token, username } = (body ?? {}) as { token?: unknown; username?: unknown };
    const person = this.find(token)?.person;
    if (!person) throw new Refusal({ success: false, error: 'login' });
    const names = [person.username, person.phone, person.id];
    if (username !== undefined && !names.includes(String(username))) {
      throw new Refusal({ success: false, error: 'login', message: 'Token user mismatch' });
    }
    return person;
  }

  /** For calls that serve guests too: null for a guest, refusals as in `personOf`. */
  personOrGuest(body: unknown): Person | null {
    return (body as { username?: unknown } | null)?.username === 'guest' ? null : this.personOf(body);
  }

  /** Who sends this call below "/api/", which names its sender by bearer token. */
  bearerOf(request: FastifyRequest): Person {
    const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
    const session = this.find(token);
    if (!session) throw new Refusal({ ok: false, message: 'Unauthorized' }, 401);
    return session.person;
  }
}
