// Finds out what keeps npm start from using its ports, before anything starts.
import { connect, createServer } from 'node:net';

/** Whether a program answers on the port. On some systems, two can share one, at different addresses. */
const isAnswered = (port) =>
  new Promise((resolve) => {
    const socket = connect({ port, host: 'localhost' });
    socket.on('error', () => resolve(false));
    socket.on('connect', () => {
      socket.destroy();
      resolve(true);
    });
  });

const tryToListen = (port) =>
  new Promise((resolve) => {
    const server = createServer();
    server.on('error', ({ code }) => resolve(code));
    server.listen(port, '127.0.0.1', () => server.close(() => resolve('')));
  });

const isPort = (port) => Number(port) >= 1 && Number(port) <= 65_535;

async function judge(port) {
  if (!isPort(port)) return `${port} isn’t a port number (1 to 65535)`;
  const failure = (await isAnswered(port)) ? 'EADDRINUSE' : await tryToListen(port);
  if (failure === 'EADDRINUSE') return `Port ${port} is taken by another program`;
  return failure && `Port ${port} can’t be used (${failure})`;
}

async function isOurBackEnd(port) {
  try {
    const reply = await fetch(`http://localhost:${port}/assets/clientcontents/appdata/appdata.json`, {
      signal: AbortSignal.timeout(2000),
    });
    return 'reviewIOSVersion' in (await reply.json());
  } catch {
    return false;
  }
}

const another = (port) => (isPort(port) ? Number(port) + 10 : 8091);

/** The same command with other ports in place of those that can't be used. Other choices stay. */
function startWithOthers(ports, isBarred = () => true) {
  const chosen = Object.entries(ports)
    .filter(([name]) => isBarred(name) || process.env[name])
    .map(([name, port]) => `${name}=${isBarred(name) ? another(port) : port}`);
  const options = process.argv.slice(2);
  return [...chosen, 'npm start', ...(options.length > 0 ? ['--', ...options] : [])].join(' ');
}

/** `ports`: numbers by the variables that choose them. Returns a message, or "" if all are free. */
export async function findBarrier(ports) {
  const judged = await Promise.all(
    Object.entries(ports).map(async ([name, port]) => ({ name, port, problem: await judge(port) })),
  );
  const barred = judged.filter(({ problem }) => problem);
  const isBarred = (wanted) => barred.some(({ name }) => name === wanted);
  if (isBarred('APP_PORT') && isBarred('PORT') && (await isOurBackEnd(ports.PORT))) {
    return `Korval is already running: http://localhost:${ports.APP_PORT}\nTo start another one beside it: ${startWithOthers(ports)}`;
  }
  if (barred.length > 0) {
    const others = startWithOthers(ports, isBarred);
    return `${barred.map(({ problem }) => `${problem}.`).join('\n')}\nChoose another: ${others}`;
  }
  const isShared = new Set(Object.values(ports).map(Number)).size < judged.length;
  return isShared ? `${Object.keys(ports).join(' and ')} need different ports.` : '';
}
