import { AppEvents } from '../../core/events/AppEvents';
import type { AppUser } from '../../core/session/types';
import type { User } from './User';

/**
 * Updates the signed-in user's object with what the server has saved, and fires an event for all that shows
 * them. `user` is the person who made the change: somebody else may have signed in since.
 */
export function changeOwnUser(
  user: AppUser,
  { firstName, lastName, email, mobileNumber, userImage }: Partial<User>,
) {
  // A new picture that has no address yet is left out: the whole picture would be sent with every post.
  const address = userImage?.startsWith('data:') ? undefined : userImage;
  const changes = Object.entries({ firstName, lastName, email, mobileNumber, userImage: address });
  Object.assign(user, Object.fromEntries(changes.filter(([, value]) => typeof value === 'string')));
  AppEvents.fire('ownUserChanged');
}
