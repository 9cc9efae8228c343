import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { requestText } from '../../core/requests/request';

const PERIOD = 120_000;

/** Tells the server every two minutes that the learner is still in the class. */
export class LiveClassSessionTracker {
  private readonly sessionId: number | string;
  private isSessionAlive = false;

  constructor({ sessionId }: { sessionId: number | string }) {
    this.sessionId = sessionId;
  }

  initializeLiveClassSessionTimer() {
    this.isSessionAlive = true;
    this.wait();
  }

  /** What has begun to wait still goes out: it covers the last stretch. */
  stopLiveClassSessionTimer() {
    this.isSessionAlive = false;
  }

  private wait() {
    setTimeout(() => void this.updateLiveClassUserSession(), PERIOD);
  }

  private async updateLiveClassUserSession(): Promise<void> {
    // Who came by a link has no account, and nothing that they could do offline.
    const worksOffline = AppHelper.getAppUser()?.allowOffline() === true;
    if (!worksOffline || AppHelper.getOnlineStatus()) {
      const serviceUrl = AppHelper.getApiUrl(
        `api/livemodule/updateLiveModuleAnalytics?sessionId=${urlPart(this.sessionId)}`,
      );
      await requestText({ serviceUrl, callType: 'GET', suppressEvents: true }).catch(() => undefined);
    }
    if (this.isSessionAlive) this.wait();
  }
}
