import { provideUserMaker } from '../../core/session/authenticatedUser';
import type { AppUser } from '../../core/session/types';
import { CorpUser } from './CorpUser';
import { K12User } from './K12User';
import { User, type UserRecord } from './User';

/** The members that all user classes have in common. */
type AnyUser = Pick<CorpUser | K12User, keyof (CorpUser | K12User)>;

declare module '../../core/session/types' {
  interface AppUser
    extends AnyUser,
      Partial<Omit<CorpUser, keyof AnyUser>>,
      Partial<Omit<K12User, keyof AnyUser>> {}
}

const classes: Record<string, new (record: UserRecord) => AppUser> = {
  [User.ClientSegments.CORPORATE]: CorpUser,
  [User.ClientSegments.K12]: K12User,
};

/** Lets the session make users of the right class; called once at start. */
export function installUserClasses() {
  provideUserMaker({
    createUser: (segment, record) => (classes[segment] ? new classes[segment](record) : null),
    setUserSearchWidgetConfig: (text) => User.setUserSearchWidgetConfig(text),
  });
}
