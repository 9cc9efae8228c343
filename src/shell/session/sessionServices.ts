import { allFeatures } from '../registry';

/** Something that runs for as long as a person is signed in: the chat, the watch for live sessions. */
export interface SessionService {
  /** Whether the organisation uses it. */
  isAvailable: () => boolean;
  start: () => void;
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

/** One service that fails must not keep the others, or the person, from going on. */
function forEach(run: (service: SessionService) => void) {
  for (const service of services.values()) {
    try {
      run(service);
    } catch (error) {
      void import('../../core/telemetry/LogHelper').then(({ LogHelper }) =>
        LogHelper.logError({ componentName: 'sessionServices', error }),
      );
    }
  }
}

/** Starts what the organisation uses; every way into the signed-in home calls it once. */
export async function startSessionServices() {
  await allFeatures().catch(() => undefined);
  forEach((service) => {
    if (service.isAvailable()) service.start();
  });
}

export const clearSessionServices = () => forEach((service) => service.clear?.());

export async function endSessionServices() {
  const endings: unknown[] = [];
  forEach((service) => {
    if (service.isAvailable()) endings.push(service.end?.());
  });
  await Promise.allSettled(endings);
}
