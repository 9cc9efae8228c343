import { allFeatures } from '../registry';

/** Something that runs for as long as a person is signed in: the chat, the watch for live sessions. */
export interface SessionService {
  /** Whether the organisation uses it. */
  isAvailable: () => boolean;
  start: () => unknown;
  /** Called at once when somebody logs out, before the server is told. */
  clear?: () => void;
  /** Called when the server knows that the session is over. */
  end?: () => unknown;
}

const services = new Map<string, SessionService>();

/** Features hand their services over in their `feature.ts`; starting and ending them is the session's business. */
export function provideSessionService(name: string, service: SessionService) {
  services.set(name, service);
}

async function log(error: unknown) {
  const { LogHelper } = await import('../../core/telemetry/LogHelper');
  await LogHelper.logError({ componentName: 'sessionServices', error });
}

/** One service that fails, now or later, must not keep the others, or the person, from going on. */
function forEach(run: (service: SessionService) => unknown) {
  for (const service of services.values()) (async () => run(service))().catch(log);
}

/** Starts what the organisation uses; every way into the signed-in home calls it once. */
export async function startSessionServices() {
  await allFeatures().catch(() => undefined);
  forEach((service) => service.isAvailable() && service.start());
}

export const clearSessionServices = () => forEach((service) => service.clear?.());

export async function endSessionServices() {
  const endings: unknown[] = [];
  forEach((service) => {
    if (service.isAvailable()) endings.push(service.end?.());
  });
  await Promise.allSettled(endings);
}
