import { isSameAddress } from '../../core/lib/isSameAddress';
import { httpClient } from '../../core/requests/httpClient';

const LOOKUP_TIMEOUT = 5000;

const HOST = '(?:(?:[a-z\\d](?:[a-z\\d-]*[a-z\\d])?\\.)+[a-z]{2,}|\\d{1,3}(?:\\.\\d{1,3}){3})';
const WEB_ADDRESS = new RegExp(
  `^(?:https?://)?${HOST}(?::\\d+)?(?:/[-a-z\\d%_.~+]*)*(?:\\?[;&a-z\\d%_.~+=-]*)?(?:#[-a-z\\d_]*)?$`,
  'i',
);

/** Builds and checks web addresses. */
export const ApiHelper = {
  buildTimePeriodQueryString(from?: string | null, to?: string | null): string {
    const parts = [
      from && `fromTimePeriod=${encodeURIComponent(from)}`,
      to && `toTimePeriod=${encodeURIComponent(to)}`,
    ].filter(Boolean);
    return parts.length > 0 ? `?${parts.join('&')}` : '';
  },

  /** Does not encode the values: callers do that where it is needed. */
  getQueryParamsFromObject: (values: Record<string, unknown>): string =>
    `?${Object.entries(values)
      .map(([key, value]) => `${key}=${value}`)
      .join('&')}`,

  validURL: (text: string): boolean => WEB_ADDRESS.test(text),

  /** Whether a sign-on address ends with "where=" and still lacks the organisation's address. */
  checkInCompleteUrl: (url: string): boolean => url.slice(url.lastIndexOf('?') + 1) === 'where=',

  /** Where a link redirects to; "nil" when it does not redirect or no server answers in time. */
  async getRedirectUrl(url: string): Promise<string> {
    try {
      const reply = await httpClient.request({
        url,
        method: 'HEAD',
        timeout: LOOKUP_TIMEOUT,
        isAnonymous: true,
      });
      return reply.url && !isSameAddress(reply.url, url) ? reply.url : 'nil';
    } catch {
      return 'nil';
    }
  },
};
