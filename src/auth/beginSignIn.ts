let newest = {};

/** Returns a function that tells whether another sign-in has begun since. */
export function watchSignIn(): () => boolean {
  const present = newest;
  return () => present !== newest;
}

/** Ends all earlier sign-ins: only the newest one lets somebody in. */
export function beginSignIn(): () => boolean {
  newest = {};
  return watchSignIn();
}
