import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import multipart from '@fastify/multipart';
import Fastify, { type FastifyInstance } from 'fastify';
import { serveClient } from './client-files.ts';
import { Codes } from './people/codes.ts';
import { Outbox } from './people/outbox.ts';
import { People } from './people/people.ts';
import { Sessions } from './people/sessions.ts';
import { compressTexts } from './transport/compress.ts';
import { Faults } from './transport/faults.ts';
import { speakProtocol } from './transport/protocol.ts';

export interface ServiceOptions {
  /** Folder of the built client. */
  clientFolder?: string;
  /** Where sent codes and errors are told. */
  print?: (line: string) => void;
}

/** What the areas share. All of it is gone when the service stops. */
export class ServiceState {
  readonly people = new People();
  readonly sessions = new Sessions();
  readonly faults = new Faults();
  readonly outbox: Outbox;
  readonly codes: Codes;
  private readonly others = new Map<new () => unknown, unknown>();

  constructor(print: (line: string) => void) {
    this.outbox = new Outbox(print);
    this.codes = new Codes(this.outbox);
  }

  /** The one object of a class for this service: how two areas see the same data. */
  shared<T>(kind: new () => T): T {
    if (!this.others.has(kind)) this.others.set(kind, new kind());
    return this.others.get(kind) as T;
  }
}

/** Each file of `routes/` answers one area of the API: `export default ((app, state) => { … }) satisfies Area`. */
export type Area = (app: FastifyInstance, state: ServiceState) => void | Promise<void>;

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

/** The API, the download server and the app itself on one port, for this machine only. */
export async function buildService(options: ServiceOptions = {}): Promise<FastifyInstance> {
  const { clientFolder = here('../dist/local'), print = console.log } = options;
  const app = Fastify({ bodyLimit: 64 * 1024 * 1024, forceCloseConnections: true });
  const state = new ServiceState(print);
  await app.register(multipart);
  speakProtocol(app, state.faults, print);
  compressTexts(app);
  for (const file of readdirSync(here('routes'))) {
    if (!/^[^.]+\.ts$/.test(file)) continue;
    const area = (await import(new URL(`routes/${file}`, import.meta.url).href)) as { default: Area };
    await area.default(app, state);
  }
  await serveClient(app, join(clientFolder));
  return app;
}
