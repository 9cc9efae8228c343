import { AppHelper } from '../../core/AppHelper';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import type { FeedReply } from '../BuzzDataHelper';

/** What the reader may do in one place of the feed; another place may allow something else. */
export interface BuzzRights {
  canAddBuzz: boolean;
  canRespondToBuzz: boolean;
  /** The share type of the user's posts. */
  postAt?: number;
}

/** Reads the permissions from a reply; a reply without any leaves the last ones in place. */
export function takeRights(userSkillRoleInfo: FeedReply['userSkillRoleInfo']): BuzzRights {
  BuzzPostItem.setPermissionsToBuzz(userSkillRoleInfo);
  const user = AppHelper.getAppUser();
  return {
    canAddBuzz: user.canAddBuzz(),
    canRespondToBuzz: user.canRespondToBuzz(),
    postAt: user.getBuzzPermissionMetaData().postAt,
  };
}
