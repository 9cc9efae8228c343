import { isUnavailable } from './isUnavailable';

/** Null when the server has no such thing for this person, or when the request fails without a reason. */
export async function nullIfGone<Reply>(asked: Promise<Reply>): Promise<Reply | null> {
  try {
    return await asked;
  } catch (reason) {
    if (!reason || isUnavailable(reason)) return null;
    throw reason;
  }
}
