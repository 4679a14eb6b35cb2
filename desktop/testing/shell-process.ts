/*
 * Runs the shell in a child process and talks to it over HTTP and a WebSocket. The first line that
 * the child prints is its address; a request there yields the cookie with which the socket is
 * opened. Answers find their call by its number, and other messages collect in a list that is
 * polled. After `start` alone there is no socket yet, so `connect` must come before anything is
 * sent.
 */
import { spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { existsSync } from 'node:fs';
import http from 'node:http';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import { WebSocket } from 'ws';
import { buildBridge } from '../../tools/build-client.mjs';
import type { DownloadErrorEvent, DownloadProgressEvent } from '../../src/app/core/platform/talvora-books.ts';

const script = fileURLToPath(new URL('windowless.ts', import.meta.url));

export type Headers = Record<string, string>;
/** A test of the shell alone needs nothing else of the built client. */
const bridge = fileURLToPath(new URL('../../dist/desktop/bridge.js', import.meta.url));

type ShellEvent = Partial<DownloadProgressEvent & DownloadErrorEvent>;

/** A running shell, spoken to as its window does. */
export class ShellProcess {
  readonly events: ShellEvent[] = [];
  private readonly waiting = new Map<number, (answer: { value?: any; error?: string }) => void>();
  private calls = 0;
  private socket!: WebSocket;

  /**
   * The address is known only once the child has printed it, so instances come from the
   * asynchronous `start`.
   */
  private constructor(
    private readonly process: ChildProcess,
    readonly firstAddress: string,
  ) {}

  get host(): string {
    return new URL(this.firstAddress).host;
  }

  get port(): string {
    return new URL(this.firstAddress).port;
  }

  /** Starts a shell that nobody has opened yet. */
  static async start(home: string): Promise<ShellProcess> {
    if (!existsSync(bridge)) await buildBridge();
    // Only stdout is piped, to read the address from; errors of the child appear among the test's
    // own output.
    const child = spawn(process.execPath, ['--import', 'tsx', script, home], { stdio: ['ignore', 'pipe', 'inherit'] });
    const [firstAddress] = await once(createInterface(child.stdout), 'line');
    return new ShellProcess(child, firstAddress);
  }

  static async open(home: string): Promise<ShellProcess> {
    const shell = await ShellProcess.start(home);
    const { headers } = await shell.get(shell.firstAddress);
    // Keeps the name and value and drops the attributes: `a=1; Path=/` becomes `a=1`.
    const cookie = String(headers['set-cookie']).split(';')[0];
    await shell.connect({ cookie, host: shell.host, origin: `http://${shell.host}` });
    return shell;
  }

  /** Asks the shell's server under the app's own name. */
  get(address: string, headers: Headers = {}): Promise<http.IncomingMessage> {
    const { pathname, search } = new URL(address, `http://${this.host}`);
    return new Promise((resolve, reject) => {
      const options = { port: this.port, path: pathname + search, headers: { host: this.host, ...headers } };
      // The body is discarded unread, which lets the connection finish; callers get the status and
      // headers.
      http.get(options, (answer) => resolve(answer.resume())).on('error', reject);
    });
  }

  connect(headers: Headers): Promise<void> {
    const socket = new WebSocket(`ws://127.0.0.1:${this.port}/desktop/socket`, { headers });
    this.socket = socket;
    socket.on('message', (text) => {
      const message = JSON.parse(String(text));
      if ('call' in message) this.waiting.get(message.call)?.(message);
      else this.events.push(message.progress ?? message.error);
    });
    return new Promise((resolve, reject) => socket.once('open', resolve).once('error', reject));
  }

  /** Something that is no call. Ends when the shell has closed the connection. */
  async says(text: string): Promise<void> {
    // Listens before sending, so that a quick close is not missed.
    const closed = once(this.socket, 'close');
    this.socket.send(text);
    await closed;
  }

  async ask(name: string, ...values: unknown[]): Promise<any> {
    const call = ++this.calls;
    this.socket.send(JSON.stringify({ call, name, values }));
    // The resolver is registered in the same turn as the sending, before an answer can be handled.
    const { value, error } = await new Promise<{ value?: any; error?: string }>((resolve) => this.waiting.set(call, resolve));
    // Compared with `undefined`, so that an empty error text still rejects.
    if (error !== undefined) throw new Error(error);
    return value;
  }

  async sees(isAwaited: (event: ShellEvent) => boolean): Promise<ShellEvent> {
    const limit = Date.now() + 20_000;
    for (;;) {
      // Events are never taken out, so one that came before this call also counts, and the
      // earliest match wins.
      const seen = this.events.find(isAwaited);
      if (seen) return seen;
      if (Date.now() > limit) throw new Error(`Not seen among ${JSON.stringify(this.events.slice(-5))}`);
      await new Promise((resolve) => setTimeout(resolve, 5));
    }
  }

  /** As when the power goes: nothing of the shell runs after it. */
  async kill(): Promise<void> {
    // SIGKILL cannot be caught, so the child gets no chance to clean up; waiting for its exit lets
    // a test start another shell on the same home.
    const end = once(this.process, 'exit');
    this.process.kill('SIGKILL');
    await end;
  }
}
