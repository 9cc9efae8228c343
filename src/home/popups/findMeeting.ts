import { parseJson } from '../../core/lib/parseJson';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { buildSettings } from '../../platform/buildSettings';
import { findFinalUrl } from '../../shell/links/resolveLink';
import { getMeetingLink } from './requests';

export const LiveSessionProviderStatus = {
  IS_LOADING: 1,
  SUCCESS: 2,
  NO_ACCESS: 3,
  NOT_STARTED: 4,
  FAILURE: 5,
} as const;
export type LiveSessionProviderStatus =
  (typeof LiveSessionProviderStatus)[keyof typeof LiveSessionProviderStatus];

interface Meeting {
  status: LiveSessionProviderStatus;
  /** The meeting's address; only with `SUCCESS`. */
  address?: string;
}

const JS_COMMON_301 = 'JS_Common_301';
const { SUCCESS, NO_ACCESS, NOT_STARTED, FAILURE } = LiveSessionProviderStatus;

/**
 * The meeting tool redirects clients that it doesn't know to an "unsupported" page, whose address contains
 * the meeting's.
 */
function readMeetingAddress(finalUrl: string): string {
  const { host, pathname } = new URL(finalUrl);
  const isRefused = host === buildSettings.MEET_HOST && pathname.startsWith('/unsupported');
  return isRefused ? (finalUrl.split('&ref=')[1] ?? '') : finalUrl;
}

/** Finds the online meeting of a classroom session. Never rejects: `status` says what went wrong. */
export async function findMeeting(sessionId: string): Promise<Meeting> {
  let link: string | null;
  try {
    link = await getMeetingLink(sessionId);
  } catch (failure) {
    const { errorCode } = parseJson((failure as AjaxFailure).responseText) ?? {};
    return { status: errorCode === JS_COMMON_301 ? NOT_STARTED : FAILURE };
  }
  if (!link) return { status: NO_ACCESS };
  try {
    const address = readMeetingAddress(await findFinalUrl(link));
    // The system opens this address. With another scheme than http(s) it could start any app.
    return /^https?:\/\//i.test(address) ? { status: SUCCESS, address } : { status: FAILURE };
  } catch {
    return { status: FAILURE };
  }
}
