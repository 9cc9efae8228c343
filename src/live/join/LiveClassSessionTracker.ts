import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { requestText } from '../../core/requests/request';

const PERIOD = 120_000;

/** Reports to the server every two minutes that the learner is still in the class. */
export class LiveClassSessionTracker {
  private readonly sessionId: number | string;
  private readonly end = AppHelper.getSessionEnd();
  private isSessionAlive = false;

  constructor({ sessionId }: { sessionId: number | string }) {
    this.sessionId = sessionId;
  }

  initializeLiveClassSessionTimer() {
    this.isSessionAlive = true;
    this.wait();
  }

  /** The running timer still reports to the server once more, for the time since the last message. */
  stopLiveClassSessionTimer() {
    this.isSessionAlive = false;
  }

  private wait() {
    setTimeout(() => void this.updateLiveClassUserSession(), PERIOD);
  }

  private async updateLiveClassUserSession(): Promise<void> {
    // After the session has ended, the server would count whoever has signed in since as attending.
    if (this.end.aborted) return;
    // Visitors who came by a link have no account, and can do nothing offline.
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
