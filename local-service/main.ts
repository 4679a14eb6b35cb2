/*
 * Starts the service on this machine, prints its address and the ways to sign in, and closes it on
 * a signal to stop.
 */
import { nameKinds, phoneKinds, samplePassword } from './people/people.ts';
import { buildService } from './service.ts';

const service = await buildService();
/**
 * Only a port in use gets advice and exit code 1; any other error is thrown on.
 */
const address = await service.listen({ host: '127.0.0.1', port: Number(process.env.PORT ?? 4300) }).catch((error) => {
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${error.port} is taken: stop what runs there, or choose another, as in PORT=4400 npm start.`);
  process.exit(1);
});

const phones = phoneKinds.map(({ begins, says }) => `  ${begins.padEnd(4, 'x')}xxxxxxx   ${says}`);
const names = nameKinds.map(({ begins, says }) => `  ${`${begins}…`.padEnd(13)} ${says}`);

console.log(`
Talvora Medical Library:  ${address.replace('127.0.0.1', 'localhost')}

Sign in with any mobile number; its code appears here.
${phones.join('\n')}
Or with a user name and the password "${samplePassword}".
${names.join('\n')}
`);

// The process exits only once closing has finished.
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void service.close().then(() => process.exit(0)));
