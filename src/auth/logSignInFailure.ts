import { logFailure } from '../models/logFailure';
import { isUnanswered } from './refusals';

/** Logs why a sign-in failed, unless somebody was refused, for example because of a wrong password. */
export function logSignInFailure(failure: unknown) {
  if (failure instanceof Error) logFailure('Sign-in', failure);
  else if (isUnanswered(failure)) logFailure('Sign-in', { statusText: 'Unanswered', ...(failure as object) });
}
