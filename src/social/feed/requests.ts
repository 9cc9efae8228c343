import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { urlPart } from '../../core/lib/urlPart';
import { expectReply } from '../../core/requests/expectReply';
import { isNo } from '../../core/requests/failures';
import { getJson, type MoreOptions } from '../../core/requests/request';
import { refusalOf } from '../../core/requests/throwIfRefused';
import { BuzzPostItem, type BuzzPostRecord } from '../../models/buzz/BuzzPostItem';
import { BuzzErrorTypes } from '../../models/buzz/buzzTypes';
import type { FeedReply } from '../BuzzDataHelper';
import { takeRights } from './buzzRights';

interface BuzzDetails {
  buzzPostId?: number | string;
  programId?: number | string;
  contextId?: number | string;
}

async function fetchBuzzPost({ buzzPostId, programId, contextId = 0 }: BuzzDetails, more?: MoreOptions) {
  const { STUDENT, LEARNER } = AppHelper.UserContexts;
  const userContext = AppHelper.getAppUser().isK12Segment() ? STUDENT : LEARNER;
  const place = [buzzPostId, programId || 0, userContext, contextId].map((id) => urlPart(id ?? '')).join('/');
  const reply = await expectReply(
    getJson<{ buzzPost: BuzzPostRecord; userSkillRoleInfo?: FeedReply['userSkillRoleInfo'] } | null>(
      AppHelper.getApiUrl(`api/buzz/getBuzzPostDetails/${place}`),
      more,
    ),
  );
  // Comments on an empty post would be lost.
  if (!reply.buzzPost) throw refusalOf(reply);
  return reply;
}

/** Why the server doesn't send a post, one of `BuzzErrorTypes`; undefined after any other failure. */
export function errorTypeOf(failure: unknown) {
  const { responseText } = (failure ?? {}) as { responseText?: string };
  const errorCode = Number(parseJson(responseText)?.errorCode);
  return Object.values(BuzzErrorTypes).find((type) => type === errorCode);
}

/** One post, with what the reader may do there. */
export async function getBuzzPostDetails(details: BuzzDetails) {
  const { buzzPost, userSkillRoleInfo } = await fetchBuzzPost(details);
  return { post: new BuzzPostItem(buzzPost), rights: takeRights(userSkillRoleInfo) };
}

/**
 * A draft as the server has it; null if the server refuses to send it. Ignores the permissions in the reply: they
 * only hold where the draft belongs. Rejects if the server can't reply.
 */
export async function askForDraft({ buzzPostId, buzzPostContextId: contextId }: BuzzPostItem) {
  try {
    return (await fetchBuzzPost({ buzzPostId, contextId }, { suppressEvents: true })).buzzPost;
  } catch (failure) {
    // The server may report even a deleted post with the status of a fault.
    if (isNo(failure) || errorTypeOf(failure)) return null;
    throw failure;
  }
}

/** The same, but null after any failure. */
export const fetchDraft = (post: BuzzPostItem) => askForDraft(post).catch(() => null);
