import type { AppUser } from '../../../core/session/types';
import { Utilities } from '../../../core/utilities/Utilities';
import { fillPlaceholders } from '../../../core/utilities/urlPlaceholders';

/** Puts the learner's details into a link, but never the access token. */
export function fillWebLink(url: string, user: AppUser): string {
  const userId = () => user.userId;
  const dbPointer = () => user.dbPointer;
  return fillPlaceholders(url, [
    ['{firstName}', () => user.firstName],
    ['{lastName}', () => user.lastName],
    ['{userEmail}', () => user.email],
    // Each entry replaces one occurrence, and links may contain these two placeholders twice.
    ['{userId}', userId],
    ['{userId}', userId],
    ['{dbPointer}', dbPointer],
    ['{dbPointer}', dbPointer],
    ['{employeeId}', () => user.userName],
    ['{access_key}', Utilities.getCipherValue],
  ]);
}
