import { isUnavailable } from './isUnavailable';

/** Null where the server says that it has no such thing for this person, or nothing at all. */
export async function nullIfGone<Reply>(asked: Promise<Reply>): Promise<Reply | null> {
  try {
    return await asked;
  } catch (reason) {
    if (!reason || isUnavailable(reason)) return null;
    throw reason;
  }
}
