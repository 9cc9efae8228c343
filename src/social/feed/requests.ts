import { AppHelper } from '../../core/AppHelper';
import { urlPart } from '../../core/lib/urlPart';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, type MoreOptions } from '../../core/requests/request';
import { BuzzPostItem, type BuzzPostRecord } from '../../models/buzz/BuzzPostItem';
import type { FeedReply } from '../BuzzDataHelper';
import { takeRights } from './buzzRights';

export interface BuzzDetails {
  buzzPostId?: number | string;
  programId?: number | string;
  contextId?: number | string;
}

/** One post, with what the reader may do there. */
export async function getBuzzPostDetails(
  { buzzPostId, programId, contextId = 0 }: BuzzDetails,
  more?: MoreOptions,
) {
  const { STUDENT, LEARNER } = AppHelper.UserContexts;
  const userContext = AppHelper.getAppUser().isK12Segment() ? STUDENT : LEARNER;
  const place = [buzzPostId, programId || 0, userContext, contextId].map((id) => urlPart(id ?? '')).join('/');
  const { buzzPost, userSkillRoleInfo } = await expectReply(
    getJson<{ buzzPost: BuzzPostRecord; userSkillRoleInfo?: FeedReply['userSkillRoleInfo'] } | null>(
      AppHelper.getApiUrl(`api/buzz/getBuzzPostDetails/${place}`),
      more,
    ),
  );
  return { post: new BuzzPostItem(buzzPost), rights: takeRights(userSkillRoleInfo) };
}
