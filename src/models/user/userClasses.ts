import { provideUserMaker } from '../../core/session/authenticatedUser';
import { CorpUser } from './CorpUser';
import { K12User } from './K12User';
import { User, type UserRecord } from './User';

const classes: Record<string, new (record: UserRecord) => User> = {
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
