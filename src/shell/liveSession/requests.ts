import { AppHelper } from '../../core/AppHelper';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { requestJson } from '../../core/requests/request';

export const getJoinUrlRequest = (sessionId: string) =>
  requestJson<{ urlInfo?: { presentUrl?: string } } | null>({
    serviceUrl: AppHelper.getApiUrl(
      `api/liveModule/joinQuorbiaSession?quorbiaSessionId=${encodeURIComponent(sessionId)}`,
    ),
    callType: MethodTypes.GET,
  });
