import { parseJson } from '../lib/parseJson';
import { session } from '../session/session';
import type { AjaxFailure } from './AjaxCaller';
import { isEmptyReply } from './expectReply';
import { HTTP_STATUS_CODES } from './statusCodes';

const { FORBIDDEN, NOT_FOUND, GONE } = HTTP_STATUS_CODES;
const FOR_GOOD: number[] = [FORBIDDEN, NOT_FOUND, GONE];

/** The server has no such thing for this person, so that another try would bring no other answer. */
export function isUnavailable(reason: unknown): boolean {
  const failure = reason as Partial<AjaxFailure> | null | undefined;
  if (!failure || !session.getOnlineStatus()) return false;
  if (isEmptyReply(failure)) return true;
  // Elsewhere, the same person may be let in.
  const isOfPlace = parseJson(failure.responseText)?.errorType === 'location';
  return FOR_GOOD.includes(failure.status ?? 0) && !isOfPlace;
}
