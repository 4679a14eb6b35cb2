import { createHash, randomBytes } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, realpathSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { TalvoraRuntime } from '../src/app/core/platform/desktop-bridge.ts';
import { Downloads } from './downloads/downloads.ts';
import { loadOperations } from './operations/operations.ts';
import { BooksFolder } from './storage/books-folder.ts';
import { readJson, writeJson } from './storage/json-file.ts';
import { PackageShelf } from './storage/package-shelf.ts';
import { ended, endsWithShell, startBrowser } from './window/browser.ts';
import { ClientFiles } from './window/client-files.ts';
import { folderOperations } from './window/folders.ts';
import { GuideFrames } from './window/guide-frames.ts';
import { WindowGuard } from './window/guard.ts';
import { Printer } from './window/printer.ts';
import { listenOn, ShellServer } from './window/shell-server.ts';
import { WindowSocket, type Operations } from './window/window-socket.ts';

export interface ShellOptions {
  /** Where the shell keeps everything of its own. */
  home: string;
  apiServer: string;
  clientFolder: string;
  /** Path of a Chromium, and switches for its window. */
  browser: string;
  switches?: readonly string[];
}

/** Built with the client; what it must know of this shell stands before it. */
const bridge = fileURLToPath(new URL('../dist/desktop/bridge.js', import.meta.url));

function writeBridge(names: readonly string[], apiBaseUrl: string): string {
  const runtime = { apiBaseUrl, platform: process.platform, resetLocalAuthOnStartup: false } as TalvoraRuntime;
  return `const operationNames = ${JSON.stringify(names)}, runtime = ${JSON.stringify(runtime)};\n${readFileSync(bridge, 'utf8')}`;
}

/** What the app stores in its window belongs to the port, so each data folder has one of its own. */
const portOf = (home: string) => 20_000 + (createHash('sha1').update(home).digest().readUInt32BE() % 10_000);

/**
 * The window's cookie goes to every port under the app's own name, also for the pictures of an article: nobody can guess
 * the name. Windows that have stored something under the first name keep it.
 */
function nameOf(home: string): string {
  const file = join(home, 'address.json');
  const known = readJson<{ name?: string }>(file)?.name;
  if (known) return known;
  const name = existsSync(join(home, 'window')) ? 'talvora' : `talvora-${randomBytes(8).toString('hex')}`;
  writeJson(file, { name });
  return name;
}

/** Everything behind the window. Answers with the way to open it. */
export async function startShell({ home: wantedHome, apiServer, clientFolder, browser: program, switches = [] }: ShellOptions) {
  mkdirSync(wantedHome, { recursive: true });
  // However it is written, it is one folder, hence one shell.
  const home = realpathSync.native(wantedHome);
  const port = portOf(home);
  // Before anything is touched that another shell may be working on.
  const listener = await listenOn(port);
  const guard = new WindowGuard(port, nameOf(home));
  const books = new BooksFolder(home);
  const shelf = new PackageShelf(books);
  const socket = new WindowSocket(() => operations);
  const downloads = new Downloads(home, books, shelf, {
    progress: (progress) => socket.tell({ progress }),
    error: (error) => socket.tell({ error }),
  });
  const printer = new Printer(program, guard.origin);
  const frames = new GuideFrames(port);
  const offered = await loadOperations({ books, downloads, frames, printer, shelf });
  const operations: Operations = { ...offered, ...folderOperations, continueDownloads: () => downloads.continueAll() };
  const server = new ShellServer(listener, {
    guard,
    frames,
    apiServer,
    client: new ClientFiles(clientFolder),
    socket,
    bridgeScript: writeBridge(Object.keys(offered), guard.origin),
    printed: (path) => printer.documentAt(path),
  });

  return {
    firstAddress: guard.firstAddress,
    close: () => server.close(),
    /** Settles when the reader closes the window. */
    openWindow: () =>
      ended(
        startBrowser(
          program,
          join(home, 'window'),
          endsWithShell,
          '--window-size=1280,860',
          ...switches,
          `--app=${guard.firstAddress}`,
        ),
      ),
  };
}
