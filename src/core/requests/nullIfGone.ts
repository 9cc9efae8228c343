import type { AjaxFailure } from './AjaxCaller';
import { HTTP_STATUS_CODES } from './statusCodes';

const { NOT_FOUND, GONE } = HTTP_STATUS_CODES;

/** Null where the server says that it has no such thing, or nothing at all: another try would bring no other answer. */
export async function nullIfGone<Reply>(asked: Promise<Reply>): Promise<Reply | null> {
  try {
    return await asked;
  } catch (reason) {
    const failure = reason as AjaxFailure | undefined;
    if (!failure || failure.status === NOT_FOUND || failure.status === GONE) return null;
    throw failure;
  }
}
