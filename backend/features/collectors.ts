import { modularApis } from '../data/services.ts';
import { type Call, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';

const MOST = 500;
const collected = seeded(() => ({ telemetry: [] as unknown[], logs: [] as unknown[] }));

function collect(kind: 'telemetry' | 'logs', { body }: Call): number {
  const items = [body].flat();
  collected.now[kind] = [...collected.now[kind], ...items].slice(-MOST);
  return items.length;
}

/** Receives the app's telemetry and logs, and lists which paths have moved to the modular back end. */
export const collectors = [
  route('POST', '/svc/telemetry/v2/track', (call) => {
    const count = collect('telemetry', call);
    return { itemsReceived: count, itemsAccepted: count, errors: [] };
  }),
  route('POST', '/svc/remote-log/inputs/:key/tag/:tag', (call) => {
    collect('logs', call);
    return { response: 'ok' };
  }),
  route('GET', '/svc/collected', () => collected.now),

  memberRoute('GET', '/svc/feature-flag/modular-apis', () => modularApis),
];
