import * as device from '../../platform/downloads';
import { PlatformHelper } from '../device/PlatformHelper';
import { session } from '../session/session';
import { againOnReturn } from './againOnReturn';
import { forThisSession } from './forThisSession';
import { withKeepAwake } from './withKeepAwake';

export type { DownloadRequest, DownloadResult } from '../../platform/downloads';

/** Downloads a file for the signed-in user. A logout stops the download. */
export async function download(request: device.DownloadRequest): Promise<device.DownloadResult> {
  const ends = [session.getSessionEnd(), request.signal];
  const own = new AbortController();
  const stop = () => own.abort();
  if (request.signal?.aborted) stop();
  for (const end of ends) end?.addEventListener('abort', stop);
  try {
    const fetchAll = () => device.download({ ...request, signal: own.signal });
    // If a download isn't paused in time, iPhones cancel it in the background, and keep nothing of it: start
    // it again when people return.
    const fetched = PlatformHelper.isIosApp() ? againOnReturn(fetchAll, own.signal) : fetchAll();
    return await forThisSession(withKeepAwake(fetched));
  } finally {
    for (const end of ends) end?.removeEventListener('abort', stop);
  }
}
