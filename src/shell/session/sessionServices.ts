import { allFeatures } from '../registry';

/** Something that runs while a person is signed in, such as the chat or the watch for live sessions. */
export interface SessionService {
  /** Whether the organisation uses it. */
  isAvailable: () => boolean;
  start: () => unknown;
  /** Called at once when somebody logs out, before the server is notified. */
  clear?: () => void;
  /** Called when the server knows that the session is over. */
  end?: () => unknown;
}

const services = new Map<string, SessionService>();

/** Features register their services in their `feature.ts`; the session starts and ends them. */
export function provideSessionService(name: string, service: SessionService) {
  services.set(name, service);
}

async function log(error: unknown) {
  const { LogHelper } = await import('../../core/telemetry/LogHelper');
  await LogHelper.logError({ componentName: 'sessionServices', error });
}

/** Runs a function for every service. If one fails, now or later, it is logged and the others continue. */
function forEach(run: (service: SessionService) => unknown) {
  for (const service of services.values()) (async () => run(service))().catch(log);
}

/** Starts the services that the organisation uses. Every way into the signed-in home calls this once. */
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
