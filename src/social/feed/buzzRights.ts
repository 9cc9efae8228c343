import { AppHelper } from '../../core/AppHelper';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import type { FeedReply } from '../BuzzDataHelper';

/** What the reader may do in one place of the feed; another place may allow something else. */
export interface BuzzRights {
  canAddBuzz: boolean;
  canRespondToBuzz: boolean;
  /** The share type that their posts get. */
  postAt?: number;
}

/** Takes over what a reply allows; one that says nothing leaves what was allowed last. */
export function takeRights(userSkillRoleInfo: FeedReply['userSkillRoleInfo']): BuzzRights {
  BuzzPostItem.setPermissionsToBuzz(userSkillRoleInfo);
  const user = AppHelper.getAppUser();
  return {
    canAddBuzz: user.canAddBuzz(),
    canRespondToBuzz: user.canRespondToBuzz(),
    postAt: user.getBuzzPermissionMetaData().postAt,
  };
}
