import { parseArgs } from 'node:util';
import { accountsToTry, PASSWORD } from './data/accounts.ts';
import { startServer } from './server.ts';
import { type HeldTokens, holdTokens } from './tokens.ts';

const { values } = parseArgs({
  options: {
    test: { type: 'boolean' },
    app: { type: 'string' },
    quiet: { type: 'boolean' },
    /** The server restarts when its files change. Whoever started it keeps its tokens in the meantime. */
    watched: { type: 'boolean' },
  },
});

if (values.watched) {
  const held = new Promise<HeldTokens>((resolve) => process.once('message', resolve));
  process.send?.({ isStarting: true });
  holdTokens(await held, (tokens) => process.send?.({ tokens }));
}

const server = await startServer({
  port: Number(process.env.PORT ?? 4100),
  host: process.env.HOST,
  test: values.test,
  app: values.app,
  log: values.quiet ? undefined : console.log,
});

// Another process started this one: send it the server's address, and exit when it exits.
if (process.send) {
  process.send({ origin: server.origin, accounts: accountsToTry, password: PASSWORD });
  process.on('disconnect', () => process.exit());
} else {
  console.table(accountsToTry);
  console.log(`The local back end listens on ${server.origin}`);
}

for (const signal of ['SIGINT', 'SIGTERM'] as const) {
  process.on(signal, () => server.close().then(() => process.exit()));
}
