/*
 * Starts one real shell on a temporary folder and tries its doors from outside: pages, the socket
 * and single calls. The set-up uses up the opening key and keeps the cookie it brings, which the
 * tests then send along, leave out or spoil. They share that shell, so each must leave it
 * answering.
 */
import assert from 'node:assert/strict';
import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { after, before, describe, it } from 'node:test';
import { startShell } from '../shell.ts';
import { ShellProcess } from '../testing/shell-process.ts';

let home: string;
let shell: ShellProcess;
let cookie: string;

before(async () => {
  home = mkdtempSync(join(tmpdir(), 'talvora-shell-'));
  writeFileSync(join(home, 'index.html'), '<head>');
  shell = await ShellProcess.start(home);
  // A wrong key is refused without using up the right one, which still has to work in the next
  // request.
  assert.equal((await shell.get('/open?key=guessed')).statusCode, 403);
  const { headers } = await shell.get(shell.firstAddress);
  // Only the name and value go back to a server, not the attributes after the first semicolon.
  cookie = String(headers['set-cookie']).split(';')[0];
});
after(async () => {
  await shell.kill();
  rmSync(home, { recursive: true });
});

describe('the shell answers only its own window', () => {
  const asPage = { 'sec-fetch-dest': 'document' };

  it('is alone with its data', async () => {
    // A second shell on the same folder wants the same port and finds it taken.
    await assert.rejects(startShell({ home, apiServer: '', clientFolder: home, browser: '' }), { code: 'EADDRINUSE' });
  });

  it('opens the app once', async () => {
    // The set-up came with this address already, so its key is spent.
    assert.equal((await shell.get(shell.firstAddress)).statusCode, 403);
  });

  it('gives its pages to nobody else', async () => {
    const statusFor = async (headers: Record<string, string>) => (await shell.get('/', { ...asPage, ...headers })).statusCode;
    assert.equal(await statusFor({ cookie }), 200);
    assert.equal(await statusFor({}), 403);
    // The secret is in base64url, which has no "~". The changed cookie is therefore surely wrong,
    // yet just as long as the right one.
    assert.equal(await statusFor({ cookie: `${cookie.slice(0, -1)}~` }), 403);
    assert.equal(await statusFor({ cookie, host: `127.0.0.1:${shell.port}` }), 403);
    assert.equal(await statusFor({ cookie, host: 'rebound.example' }), 403);
    // The last escape is cut short and cannot be decoded, which must cost one answer and not the
    // process.
    assert.equal((await shell.get('/%E0%A4%A.js', { cookie })).statusCode, 400);
  });

  it('goes on when a program asks without the key and hangs up, or says what is no call', async () => {
    const own = { cookie, host: shell.host, origin: `http://${shell.host}` };
    // The two empty strings make the blank line that ends the head of a request.
    const upgrade = ['GET /desktop/socket HTTP/1.1', 'Host: x', 'Connection: Upgrade', 'Upgrade: websocket', '', ''].join('\r\n');
    // Whether the reset arrives before or after the refusal is written is a matter of timing,
    // hence many tries.
    for (let tries = 0; tries < 20; tries++) {
      const stranger = connect(Number(shell.port), '127.0.0.1', () => stranger.write(upgrade, () => stranger.resetAndDestroy()));
      await once(
        stranger.on('error', () => {}),
        'close',
      );
    }
    // No JSON, JSON without an object, and an object without name and values. Each ends its
    // connection, so every round opens a new one.
    for (const text of ['no call', 'null', '{"call":1}']) {
      await shell.connect(own);
      await shell.says(text);
    }
    await shell.connect(own);
    assert.equal(await shell.ask('isBookOffline', 'Atlas'), false);
  });

  it('takes calls from its own page only', async () => {
    const own = { cookie, host: shell.host, origin: `http://${shell.host}` };
    // Each changes a single header of an otherwise right request, so that each check is tested by
    // itself.
    const strangers = [{ cookie: '' }, { host: 'rebound.example' }, { origin: 'https://elsewhere.example' }, { origin: 'null' }];
    for (const strange of strangers) await assert.rejects(shell.connect({ ...own, ...strange }), /403/, JSON.stringify(strange));
    await shell.connect(own);
    assert.equal(await shell.ask('isBookOffline', 'Atlas'), false);
    // Every plain object inherits this name, so it is refused only if the operations' own names
    // alone count.
    await assert.rejects(shell.ask('constructor'), /unsupported/);
    await assert.rejects(shell.ask('deleteOfflineBook', { downloadId: 'b', folderName: '../..' }), /Not a folder name/);
  });
});
