import { parseArgs } from 'node:util';
import { accountsToTry } from './data/accounts.ts';
import { startServer } from './server.ts';

const { values } = parseArgs({
  options: { test: { type: 'boolean' }, app: { type: 'string' }, quiet: { type: 'boolean' } },
});

const server = await startServer({
  port: Number(process.env.PORT ?? 4100),
  host: process.env.HOST,
  test: values.test,
  app: values.app,
  log: values.quiet ? undefined : console.log,
});

// Started by another process, this one tells it where it listens and ends with it.
if (process.send) {
  process.send({ origin: server.origin });
  process.on('disconnect', () => process.exit());
} else {
  console.log(`The local back end listens on ${server.origin}\n`);
  console.table(accountsToTry);
}

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.on(signal, () => server.close().then(() => process.exit()));
}
