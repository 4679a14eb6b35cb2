/*
 * Signs people in by password or by a code sent to their phone, and also resumes, ends and resets
 * access. A client first sends a name or number and learns from `askForProof` which proof to give,
 * then calls the password route or the pin route. Both of these, like resuming, finish in
 * `signedIn`, which shapes a session into the reply. Failed checks go through `refuse`, which
 * throws and so ends the handler on the spot.
 */
import { randomBytes } from 'node:crypto';
import { localPhone } from '../people/people.ts';
import type { Person } from '../people/person.ts';
import type { Session } from '../people/sessions.ts';
import type { Area, ServiceState } from '../service.ts';
import { Refusal } from '../transport/refusal.ts';

/**
 * The body, or a field in it, may be missing or null, so each handler has to check before it uses
 * one.
 */
type TextFields<Name extends string> = { Body: Partial<Record<Name, string | null>> | null };

const wait = { success: false, message: 'Wait for 2 minutes and try again' };

/**
 * The return type `never` tells the compiler that code after a call is not reached, so values
 * tested beforehand count as present. It also allows a call on the right of `??` or in a
 * conditional.
 */
function refuse(error: string): never {
  throw new Refusal({ success: false, error });
}

function signedIn({ id, person, token, bearer }: Session) {
  const { username, phone, firstName, lastName, expertiseId, expertiseName } = person;
  const user = { id: person.id, username, phone, token, sessionId: id, firstName, lastName, expertiseId, expertiseName };
  return { success: true, message: 'Login successful', user, loginToken: token, supportJwt: bearer };
}

/** A name or number may belong to a password account, to one that signs in by code, or to nobody. */
function askForProof({ people, codes }: ServiceState, identifier: string, preferPassword: boolean) {
  // A matching name wins. The phone lookup runs only when there is none, and it can yield several
  // accounts.
  const named = people.named(identifier);
  const accounts = named ? [named] : people.withPhone(identifier);
  if (!accounts.length) refuse('User not found');
  const [first] = accounts;
  // Several accounts on one number go on to the code path even if the first of them has a
  // password, because the number alone does not say which account is meant.
  const isPasswordAccount = first.password !== null && accounts.length === 1;
  if (isPasswordAccount) return { success: true, username: first.username };
  if (!first.phone) refuse('User not found');
  // With preferPassword set, a phone number that got this far is refused, while an account found
  // by its name still gets a code.
  if (preferPassword && !named) refuse('User not found');
  return codes.send(first.phone) ? { success: true, pin: true, message: 'Pin code sent via SMS' } : wait;
}

const choiceOf = ({ id, firstName, lastName, username, phone }: Person) => ({
  userId: id,
  displayName: `${firstName} ${lastName}`.trim(),
  label: phone,
  username,
});

export default ((app, state) => {
  const { people, sessions, codes, outbox } = state;

  app.post<{ Body: { identifier?: string; preferPassword?: boolean } | null }>('/cursor/sendPhoneOrUsername', ({ body }) => {
    const identifier = String(body?.identifier ?? '').trim();
    return identifier ? askForProof(state, identifier, body?.preferPassword === true) : refuse('Input required');
  });

  app.post<TextFields<'username' | 'password'>>('/cursor/login', ({ body }) => {
    if (!body?.username || !body.password) refuse('Missing parameters');
    const person = people.named(body.username) ?? people.withPhone(body.username)[0];
    if (!person) refuse('User not found');
    if (person.password === null || person.password !== body.password) refuse('Invalid password');
    return signedIn(sessions.start(person));
  });

  app.post<TextFields<'phone' | 'pin' | 'userId'>>('/cursor/confirmPin', ({ body }) => {
    if (!body?.phone || !body.pin) refuse('Missing parameters');
    const phone = localPhone(body.phone);
    if (!codes.matches(phone, body.pin)) refuse('Invalid pin code');
    const accounts = people.withPhone(phone);
    // This branch returns before codes.use, so the code is not marked as used while the person is
    // still choosing. The client calls again with the phone, the pin and the chosen userId.
    if (accounts.length > 1 && !body.userId) {
      return { success: true, status: 'multiple', accounts: accounts.map(choiceOf) };
    }
    // The chosen id is looked up only among accounts with the confirmed phone, so a code for one
    // number cannot open an account that has another.
    const person = body.userId ? accounts.find(({ id }) => id === body.userId) : accounts[0];
    if (!person) refuse('User not found');
    codes.use(phone);
    return signedIn(sessions.start(person));
  });

  app.post<TextFields<'username'>>('/cursor/forgetPassword', ({ body }) => {
    const person = people.named(String(body?.username ?? ''));
    if (!person || person.password === null) refuse('User not found');
    person.password = randomBytes(6).toString('base64url');
    outbox.sendSecret(person.username, `رمز عبور جدید شما: ${person.password}`);
    return { success: true };
  });

  app.post<TextFields<'token'>>('/cursor/logout', ({ body }) => {
    sessions.end(body?.token);
    return { success: true, message: 'logout successful' };
  });

  app.post<TextFields<'token'>>('/cursor/resumeSession', ({ body }) => {
    const session = sessions.find(body?.token) ?? refuse('login');
    return signedIn(session);
  });
}) satisfies Area;
