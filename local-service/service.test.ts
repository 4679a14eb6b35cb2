/*
 * Starts the whole service on a port of this machine and checks it from outside, over HTTP, as a
 * client would. One service answers all the tests, so accounts, sessions and marked faults outlive
 * the test that made them, and the tests keep apart by using different names and numbers. Where
 * signing in is not itself the subject, a session is taken straight from a local address; sent
 * codes and passwords are read back from the local list of messages.
 */
import assert from 'node:assert/strict';
import { execFileSync } from 'node:child_process';
import { after, before, describe, it } from 'node:test';
import { deflateSync } from 'node:zlib';
import type { FastifyInstance } from 'fastify';
import { buildService } from './service.ts';

/**
 * Two tests look in here: a sign-in code has to appear, a new password must not.
 */
const printed: string[] = [];
let service: FastifyInstance;
let address: string;

before(async () => {
  service = await buildService({ print: (line) => printed.push(line) });
  // Port 0 lets the system pick a free one, and the address that listen returns contains it.
  address = await service.listen({ host: '127.0.0.1', port: 0 });
});
// Connections that fetch keeps alive do not hold this up, as the service is built with
// forceCloseConnections.
after(() => service.close());

const post = (path: string, body: unknown, headers: Record<string, string> = {}) =>
  fetch(address + path, {
    method: 'POST',
    headers: { 'content-type': 'application/json', ...headers },
    body: JSON.stringify(body),
  });
/**
 * The status is not looked at, so refusals are read the same way; a body that is not JSON rejects.
 */
const ask = async (path: string, body: unknown, headers?: Record<string, string>) => (await post(path, body, headers)).json();
/**
 * Takes the last message sent to the number, and throws if there is none.
 */
const codeFor = async (phone: string) => {
  const messages = await (await fetch(`${address}/local/messages?to=${phone}`)).json();
  return messages.at(-1).code;
};
const signIn = async (who: string) => (await (await fetch(`${address}/local/session/${who}`)).json()).user;

describe('transport', () => {
  const packed = (payload: unknown) => ({ data: deflateSync(JSON.stringify(payload)).toString('base64') });
  // A short device id is the phrase as a whole; of a long one only the end counts, here 15
  // characters without the space before them.
  const devices = [
    ['web-legacy-1', 'web-legacy-1'],
    ['Mozilla/5.0 (X11; Linux x86_64) Firefox', 'x86_64) Firefox'],
  ];
  for (const [deviceId, phrase] of devices) {
    it(`seals the reply to a packed body so that openssl opens it with "${phrase}"`, async () => {
      const { token } = await signIn('09120000001');
      const { data } = await ask('/cursor/referralWallet', packed({ token, deviceId }));
      // The program openssl must be installed. Here -a with -A reads base64 on a single line, and
      // -md md5 sets the digest that derives the key from the phrase.
      const options = ['enc', '-d', '-aes-256-cbc', '-md', 'md5', '-a', '-A', '-pass', `pass:${phrase}`];
      const opened = execFileSync('openssl', options, { input: data, stdio: ['pipe', 'pipe', 'ignore'] });
      assert.equal(JSON.parse(opened.toString('utf8')).ok, true);
    });
  }

  it('packs long texts for whom reads them packed, and nothing else', async () => {
    const library = (coding: string) => fetch(`${address}/app/book/library?query=`, { headers: { 'accept-encoding': coding } });
    const plain = await library('identity');
    for (const coding of ['br', 'gzip']) {
      const packed = await library(coding);
      assert.equal(packed.headers.get('content-encoding'), coding);
      // Fetch has already unpacked the body, so the contents can be compared. A body can be read
      // only once, hence a fresh clone of the plain reply for each coding.
      assert.deepEqual(await packed.json(), await plain.clone().json());
    }
    assert.equal(plain.headers.get('content-encoding'), null);
    const probe = await fetch(`${address}/api/auth/me`, { headers: { 'accept-encoding': 'br' } });
    assert.equal(probe.headers.get('content-encoding'), null);
  });

  it('refuses an unreadable packed body in the open', async () => {
    assert.deepEqual(await ask('/cursor/referralWallet', { data: 'bm90IHpsaWI=' }), { error: 'Missing parameters' });
  });

  it('makes a request go wrong when its header, or its device, is marked', async () => {
    // An empty fault sends no header, so that the last two probes show only what is marked for the
    // device.
    const probe = (fault: string) => post('/cursor/logout', { deviceId: 'd-1' }, fault ? { 'x-talvora-fault': fault } : {});
    assert.equal((await probe('status=502')).status, 502);
    assert.equal((await (await probe('refuse=Invalid password')).json()).error, 'Invalid password');
    await assert.rejects((await probe('broken')).json(), SyntaxError);
    // The connection may break before the headers arrive or within the body, so both steps are
    // joined in one promise.
    await assert.rejects(
      probe('cut').then((reply) => reply.text()),
      TypeError,
    );
    const begun = Date.now();
    await probe('slow=80');
    // The 5 ms of slack allow for the rounding of timers and clock.
    assert.ok(Date.now() - begun >= 75);

    // The mark holds for device d-1 on addresses under /cursor/, which covers the logout that the
    // probe calls. Sending the same mark without a fault removes it.
    await ask('/local/faults', { who: 'd-1', path: '/cursor/', fault: 'status=503' });
    assert.equal((await probe('')).status, 503);
    await ask('/local/faults', { who: 'd-1', path: '/cursor/' });
    assert.equal((await probe('')).status, 200);
  });

  it('leads pages to the app, but never a missing call or file', async () => {
    const statusOf = async (path: string) => (await fetch(address + path)).status;
    assert.equal(await statusOf('/pwa/nothing'), 404);
    assert.equal(await statusOf('/chunk-GONE.js'), 404);
  });
});

describe('figures and films', () => {
  it('come by the names that articles use, and by no path', async () => {
    const guest = { username: 'guest', deviceId: 'd', bookId: 'b' };
    const imageIds = ['sepsis-hour', 'missing', '../chapters/sepsis'];
    // Of three ids one comes back: the unknown one and the one that climbs out of the folder are
    // left out without an error.
    const { images } = await ask('/pwa/book/loadBookImages', { ...guest, imageIds });
    assert.deepEqual(
      images.map(({ id, type, text }: Record<string, string>) => [id, type, text]),
      [['sepsis-hour', 'svg', 'Time line of the first hour of sepsis']],
    );
    const statusOf = async (file: string) => (await fetch(`${address}/files/videos/b/${file}`)).status;
    // The slash is written as %2F because fetch would resolve a plain ../ itself, and the service
    // would never see it.
    assert.deepEqual([await statusOf('pulse-check.mp4'), await statusOf('..%2Fimages%2F5572.svg')], [200, 404]);
  });
});

describe('sign-in', () => {
  it('signs in by a code once, and lets the owner of two accounts choose with the same code', async () => {
    const phone = '09140000002';
    // The number is typed in international form with spaces, while the message is found under
    // 09140000002, so the service has to bring both to one form.
    await ask('/cursor/sendPhoneOrUsername', { identifier: '+98 914 000 0002' });
    const pin = await codeFor(phone);
    assert.ok(printed.some((line) => line.includes(pin)));
    assert.equal((await ask('/cursor/confirmPin', { phone, pin: '00000' })).error, 'Invalid pin code');
    // Neither the wrong code before nor this unfinished choice uses the code up. Only the call
    // that names an account does, which is why its repetition is refused.
    const { status, accounts } = await ask('/cursor/confirmPin', { phone, pin });
    assert.equal(status, 'multiple');
    const { user, supportJwt } = await ask('/cursor/confirmPin', { phone, pin, userId: accounts[1].userId });
    assert.equal(user.id, accounts[1].userId);
    assert.equal((await ask('/cursor/confirmPin', { phone, pin, userId: accounts[1].userId })).error, 'Invalid pin code');
    const me = await fetch(`${address}/api/auth/me`, { headers: { authorization: `Bearer ${supportJwt}` } });
    assert.equal((await me.json()).user.id, user.id);
  });

  it('ends a session for bodies and bearer alike', async () => {
    const { token, supportJwt } = await signIn('reader-ends');
    // Only the token is sent, yet the bearer that came with it has to stop working too.
    await ask('/cursor/logout', { token });
    assert.equal((await ask('/cursor/resumeSession', { token })).error, 'login');
    const me = await fetch(`${address}/api/auth/me`, { headers: { authorization: `Bearer ${supportJwt}` } });
    assert.equal(me.status, 401);
  });

  const answers = [
    ['reader-a', { success: true, username: 'reader-a' }],
    ['09170000003', { success: true, username: '09170000003' }],
    ['nobody', { success: false, error: 'User not found' }],
    [' ', { success: false, error: 'Input required' }],
    ['nopassword-a', { success: true, pin: true, message: 'Pin code sent via SMS' }],
  ] as const;
  for (const [identifier, reply] of answers) {
    it(`answers "${identifier}"`, async () => {
      assert.deepEqual(await ask('/cursor/sendPhoneOrUsername', { identifier, preferPassword: true }), reply);
    });
  }

  it('sends a new password that the console does not show', async () => {
    const username = 'reader-forgets';
    await ask('/cursor/forgetPassword', { username });
    const [{ text }] = await (await fetch(`${address}/local/messages?to=${username}`)).json();
    // The password is what follows the first colon and space in the message.
    const password = text.split(': ')[1];
    assert.equal((await ask('/cursor/login', { username, password })).success, true);
    assert.equal((await ask('/cursor/login', { username, password: 'talvora' })).error, 'Invalid password');
    assert.ok(!printed.some((line) => line.includes(password)));
  });

  it('completes a profile, but not with the number of somebody else', async () => {
    const { token } = await signIn('nophone-a');
    // Signing in first makes the number belong to somebody, so that the profile below collides
    // with it.
    await signIn('09120000005');
    const profile = { token, firstName: 'سارا', lastName: 'نوری', expertiseId: 'expertise-2' };
    assert.equal((await ask('/cursor/completeProfile', { ...profile, phone: '09120000005' })).success, false);
    // The number lacks its leading zero here and has to be stored with it.
    const { user } = await ask('/cursor/completeProfile', { ...profile, phone: '9120000006' });
    assert.deepEqual([user.phone, user.expertiseName], ['09120000006', 'پزشکی عمومی']);
  });

  it("opens the user's panel on the maker's site to whoever brings their token", async () => {
    const { token } = await signIn('nophone-b');
    const profile = { token, firstName: '<i>سارا', lastName: 'نوری', expertiseId: 'expertise-2', phone: '09120000007' };
    await ask('/cursor/completeProfile', profile);
    const panel = (key: string) => fetch(`${address}/dashboard/token?token=${key}`);
    // The first name was saved with a tag in it, which must reach the page as text.
    assert.match(await (await panel(token)).text(), /&lt;i&gt;سارا نوری/);
    assert.equal((await panel('none')).status, 401);
  });
});
