/*
 * Forwards TCP connections from a free local port to a server, and can throttle or cut them. Each
 * accepted socket is paired with a new one to the server, and both stay in one set until they
 * close, so that pulling the cable reaches them all. Call lay() first: it gives the address to
 * connect to.
 */
import { connect, createServer, type AddressInfo, type Socket } from 'node:net';
import { pipeline } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';

const piece = 16 * 1024;

/** Stands between the desktop shell and its server, and can be slow or pulled out. */
export class NetworkCable {
  bytesPerSecond = Infinity;
  private isPlugged = true;
  private readonly sockets = new Set<Socket>();
  private readonly plug = createServer((device) => this.join(device));

  constructor(private readonly server: string) {}

  async lay(): Promise<string> {
    await new Promise<void>((resolve) => this.plug.listen(0, '127.0.0.1', resolve));
    return `http://127.0.0.1:${(this.plug.address() as AddressInfo).port}`;
  }

  pull(): void {
    this.isPlugged = false;
    for (const socket of this.sockets) socket.destroy();
  }

  plugIn(): void {
    this.isPlugged = true;
  }

  remove(): void {
    this.pull();
    this.plug.close();
  }

  private join(device: Socket): void {
    // While pulled, the port still listens, but each newcomer is dropped at once.
    if (!this.isPlugged) return void device.destroy();
    const { hostname, port } = new URL(this.server);
    const far = connect(Number(port), hostname);
    for (const socket of [device, far]) {
      this.sockets.add(socket);
      // Without a listener, a socket's error would be thrown and could end the process.
      socket.on('error', () => undefined);
      // Whichever end closes first takes the other along.
      socket.on('close', () => {
        this.sockets.delete(socket);
        device.destroy();
        far.destroy();
      });
    }
    device.pipe(far);
    pipeline(
      far,
      (bytes: AsyncIterable<Buffer>) => this.slowed(bytes),
      device,
      () => undefined,
    );
  }

  private async *slowed(bytes: AsyncIterable<Buffer>): AsyncGenerator<Buffer> {
    for await (const chunk of bytes) {
      for (let at = 0; at < chunk.length; at += piece) {
        const part = chunk.subarray(at, at + piece);
        // Read anew for each piece, so a new speed also holds for running transfers. At 65536
        // bytes per second a full piece waits 250 ms. Each connection has this rate to itself, and
        // only towards the device.
        if (this.bytesPerSecond < Infinity) await pause((1000 * part.length) / this.bytesPerSecond);
        yield part;
      }
    }
  }
}
