import type { AuthSession } from '../../src/app/core/session/auth.service.ts';
import type { Area } from '../service.ts';
import { parseFault } from '../transport/faults.ts';
import { Refusal } from '../transport/refusal.ts';

/** Calls that no real server has: how tests and people on this machine look behind the scenes. */
export default ((app, { people, sessions, outbox, faults }) => {
  /** What was "sent" to a phone number or user name, newest last. */
  app.get<{ Querystring: { to?: string } }>('/local/messages', ({ query }) => outbox.to(query.to ?? ''));

  /** A fresh session in the form in which the app stores it, without going through the sign-in page. */
  app.get<{ Params: { who: string } }>('/local/session/:who', ({ params }): AuthSession => {
    const person = people.named(params.who) ?? people.withPhone(params.who)[0];
    if (!person) throw new Refusal({ error: 'User not found' }, 404);
    const { id: sessionId, token, bearer: supportJwt } = sessions.start(person);
    const { id, username, phone, firstName, lastName, expertiseId, expertiseName } = person;
    const isCompleteInfo = !!(firstName && lastName && phone && expertiseId);
    const profile = { firstName, lastName, phone, expertiseId, expertiseName, isCompleteInfo };
    const device = { deviceId: '', platform: '', manufacturer: '', osVersion: '' };
    return { user: { id, username, token, supportJwt, sessionId, ...profile }, ...device };
  });

  /** Makes everything that one device or session asks for below a path go wrong; without a fault it works again. */
  app.post<{ Body: { who?: string; path?: string; fault?: string } }>('/local/faults', ({ body }) => {
    faults.set(String(body.who), body.path ?? '/', parseFault(body.fault));
    return { ok: true };
  });
}) satisfies Area;
