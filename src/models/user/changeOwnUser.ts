import { AppEvents } from '../../core/events/AppEvents';
import type { AppUser } from '../../core/session/types';
import type { User } from './User';

/**
 * Takes over what the server now has of the signed-in person, and tells all that shows them. `user` is who was
 * signed in when it was asked: by now it may be somebody else.
 */
export function changeOwnUser(user: AppUser, { firstName, lastName, email, userImage }: Partial<User>) {
  // A new picture that has no address yet would go out with every post.
  const address = userImage?.startsWith('data:') ? undefined : userImage;
  const changes = Object.entries({ firstName, lastName, email, userImage: address });
  Object.assign(user, Object.fromEntries(changes.filter(([, value]) => typeof value === 'string')));
  AppEvents.fire('ownUserChanged');
}
