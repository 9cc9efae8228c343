import { parseJson } from '../lib/parseJson';
import { session } from '../session/session';
import type { AjaxFailure } from './AjaxCaller';
import { isEmptyReply } from './expectReply';
import { HTTP_STATUS_CODES } from './statusCodes';

const { FORBIDDEN, NOT_FOUND, GONE } = HTTP_STATUS_CODES;
const FOR_GOOD: number[] = [FORBIDDEN, NOT_FOUND, GONE];

/** Whether this person can't get what was requested, so that another try would be useless. */
export function isUnavailable(reason: unknown): boolean {
  const failure = reason as Partial<AjaxFailure> | null | undefined;
  if (!failure || !session.getOnlineStatus()) return false;
  if (isEmptyReply(failure)) return true;
  // A refusal because of the place is not final: elsewhere, the same person may be let in.
  const isOfPlace = parseJson(failure.responseText)?.errorType === 'location';
  return FOR_GOOD.includes(failure.status ?? 0) && !isOfPlace;
}
