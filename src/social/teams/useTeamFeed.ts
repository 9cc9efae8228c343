import { AppHelper } from '../../core/AppHelper';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { BuzzTypes } from '../../models/buzz/postTypes';
import { useLoad } from '../../ui/lists/useLoad';
import { BuzzDataHelper } from '../BuzzDataHelper';
import { canAddBuzz } from './teamRules';

async function fetchPermissions() {
  const { buzzData } = await BuzzDataHelper.getBuzzPost({
    programId: 0,
    userContext: AppHelper.UserContexts.LEARNER,
    contextId: 0,
    takeCount: 1,
    skipCount: 0,
    latestBuzzId: 0,
    buzzType: BuzzTypes.NORMAL,
    shareType: BuzzPostItem.ShareTypes.SPECIFIC_TEAM,
  });
  BuzzPostItem.setPermissionsToBuzz(buzzData.userSkillRoleInfo);
  return buzzData.userSkillRoleInfo ?? null;
}

/** What the signed-in user may do in the feed of a team. */
export function useTeamFeed(isEnabled: boolean) {
  const { userId } = AppHelper.getAppUser();
  const types = useLoad({
    key: ['teamPostTypes', userId],
    load: BuzzDataHelper.getBuzzPostTypes,
    isEnabled,
  });
  const permissions = useLoad({ key: ['teamPermissions', userId], load: fetchPermissions, isEnabled });
  return {
    canPost: isEnabled && canAddBuzz(types.data?.[0]?.typeMeta),
    /** Puts the team's permissions back into the user object, where other feeds may have replaced them. */
    restorePermissions: () => void BuzzPostItem.setPermissionsToBuzz(permissions.data),
  };
}
