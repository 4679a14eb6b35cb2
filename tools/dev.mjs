// The app for who changes it: an edit shows in the open page within seconds. PORT chooses the port, as for `npm start`.
import { spawn } from 'node:child_process';
import { freePort, installPackages, root } from './prepare.mjs';

installPackages();
const port = process.env.PORT ?? (await freePort(4200));
const servicePort = await freePort();
const api = process.env.TALVORA_API ?? `http://127.0.0.1:${servicePort}`;
const start = (args, env) => spawn('node', args, { cwd: root, stdio: 'inherit', env: { ...process.env, ...env } });

const started = [start(['node_modules/@angular/cli/bin/ng.js', 'serve', '--port', port], { TALVORA_API: api })];
if (!process.env.TALVORA_API) {
  const service = ['--watch', '--watch-preserve-output', '--import', 'tsx', 'local-service/main.ts'];
  started.push(start(service, { PORT: servicePort }));
}
const stop = () => started.forEach((each) => each.kill());
for (const signal of ['SIGINT', 'SIGTERM']) process.once(signal, stop);
started[0].once('exit', stop);
