import { AppHelper } from '../../core/AppHelper';
import { getJson } from '../../core/requests/request';

export const getJoinUrlRequest = (sessionId: number | string) =>
  getJson<{ urlInfo?: { presentUrl?: string } } | null>(
    AppHelper.getApiUrl(
      `api/liveModule/joinQuorbiaSession?quorbiaSessionId=${encodeURIComponent(sessionId)}`,
    ),
  );
