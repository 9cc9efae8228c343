let newest: { token?: string } = {};

/** Returns a function that tells whether another sign-in has begun since. */
export function watchSignIn(): () => boolean {
  const present = newest;
  return () => present !== newest;
}

/**
 * Ends all earlier sign-ins: only the newest one lets somebody in. `token` is that of the link or the hosting app, if
 * one signs in.
 */
export function beginSignIn(token?: string): () => boolean {
  newest = { token };
  return watchSignIn();
}

/** Whether the newest sign-in, which may still run, has one of these tokens. */
export const isNewestSignIn = (tokens: string[]) => Boolean(newest.token && tokens.includes(newest.token));
