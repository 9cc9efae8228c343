import { interceptors } from '../../core/requests/transport';

let isInstalled = false;

export const HttpLoggingHelper = {
  /** Adds its start time to every request. Only the first call has an effect. */
  install() {
    if (isInstalled) return;
    isInstalled = true;
    interceptors.push((request) => ({ ...request, metadata: { startTime: Date.now() } }));
  },
};
