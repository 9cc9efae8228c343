import { interceptors } from '../../core/requests/transport';

let isInstalled = false;

export const HttpLoggingHelper = {
  /** Stamps every request with its start time; a second call changes nothing. */
  install() {
    if (isInstalled) return;
    isInstalled = true;
    interceptors.push((request) => ({ ...request, metadata: { startTime: Date.now() } }));
  },
};
