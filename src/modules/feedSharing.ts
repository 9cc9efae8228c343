import { AppHelper } from '../core/AppHelper';
import { replaceOld } from '../core/requests/ownWrites';
import { type ShareData, ShareTypes } from '../models/buzz/buzzTypes';
import { CorpUser } from '../models/user/CorpUser';
import { BuzzDataHelper } from '../social/BuzzDataHelper';

/** Whether the learner may share what they see in a post. If that can't be loaded, they may not. */
export async function mayPostFromOtherScreens(): Promise<boolean> {
  if (!AppHelper.isBuzzAvailable()) return false;
  const [isAllowed, permissionIds] = await Promise.all([
    BuzzDataHelper.getShareTypePermissionForBuzzForOtherViews(),
    BuzzDataHelper.getUserSkillInfo().catch((): number[] => []),
  ]);
  return isAllowed && permissionIds.includes(CorpUser.SkillLevelPermissions.LEARNER_ADDING_BUZZ);
}

/** Stores a draft of a post about the item, and returns the params that open the editor with it. */
export async function draftPost(
  { postContent = '', metaData }: Partial<ShareData>,
  buzzPostContent: string | undefined,
  isModuleCompletion: boolean,
) {
  const buzzPostMetaData = JSON.stringify(metaData ?? '');
  const sent = { buzzPostContent: buzzPostContent ?? postContent, buzzPostMetaData };
  // Some servers reply with the draft's id alone.
  const buzzPost = replaceOld(await BuzzDataHelper.createBuzzPostForShare(sent), {}, sent);
  return {
    editBuzzPreReq: { buzzPostId: buzzPost.buzzPostId ?? 0, buzzPost },
    buzzCreatePreReq: {
      contextId: metaData?.contextId,
      buzzPostContent,
      buzzPostShareType: isModuleCompletion ? ShareTypes.SPECIFIC_MODULE : ShareTypes.NO_TYPE,
      buzzPostMetaData,
    },
    showBuzzPostedMessage: true,
    hideTeamDropDown: false,
    isModuleCompletion,
  };
}
