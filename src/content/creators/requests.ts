import { parseJson } from '../../core/lib/parseJson';
import { urlPart } from '../../core/lib/urlPart';
import { MethodTypes } from '../../core/requests/AjaxCaller';
import { expectReply } from '../../core/requests/expectReply';
import { rememberOwnWrite, withOwnWrites } from '../../core/requests/ownWrites';
import { getJson, requestText } from '../../core/requests/request';
import { throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';

export interface CreatorDetails {
  userId: number;
  displayName: string;
  profileHeadline?: string | null;
  profileImageUrl?: string | null;
  profileDescription?: string | null;
  followersCount: number;
  modulesCount: number;
  /** Out of 5; 0, null or missing if there are no ratings. */
  averageRating?: number | null;
  /** Whether the signed-in learner follows this creator. */
  isFollowing: boolean;
}

export interface CreatorModule {
  moduleId: number;
  moduleName: string;
  moduleImageUrl?: string | null;
  averageRating?: number | null;
  /** One of `ModuleEnrollmentStatus`. */
  status: number;
  skillName?: string | null;
}

export const ModuleEnrollmentStatus = { NOT_ENROLLED: 0, IN_PROGRESS: 1, COMPLETED: 2 } as const;

/** The values that `getCreatorsList` can filter by. */
export const FollowingStatus = { FOLLOWING: 1, NOT_FOLLOWING: 2 } as const;

const creatorsUrl = (path: string) => ApplicationSettingsHelper.getCreatorEconomyUrl + path;

const placeOf = (userId: number) => `creator ${userId}`;

/** The creator once the learner follows them, or no longer does. */
export const withFollowing = (creator: CreatorDetails, isFollowing: boolean): CreatorDetails =>
  creator.isFollowing === isFollowing
    ? creator
    : {
        ...creator,
        isFollowing,
        followersCount: Number(creator.followersCount) + (isFollowing ? 1 : -1),
      };

/** `isFollowing` is the state before the press. */
export async function followAndUnfollowCreator(creatorUserId: number, isFollowing: boolean): Promise<void> {
  const reply = await requestText({
    serviceUrl: creatorsUrl(`${urlPart(creatorUserId)}/follow`),
    callType: isFollowing ? MethodTypes.DELETE : MethodTypes.POST,
  });
  throwIfStatusFalse(parseJson(reply));
  rememberOwnWrite<CreatorDetails>(placeOf(creatorUserId), (held) => withFollowing(held, !isFollowing));
}

interface CreatorsQuery {
  offset?: number;
  fetchCount?: number;
  followingStatus?: number[];
}

export function getCreatorsList({ offset = 0, fetchCount = 10, followingStatus = [] }: CreatorsQuery) {
  // Selecting both values means everybody, so no filter is sent.
  const filter = followingStatus.length === 1 ? `followingStatusFilter=${urlPart(followingStatus[0])}&` : '';
  const query = `${filter}offset=${urlPart(offset)}&fetchCount=${urlPart(fetchCount)}`;
  return expectReply(
    getJson<{ data: CreatorDetails[]; isTruncated: boolean } | null>(creatorsUrl(`creator-details?${query}`)),
  );
}

interface CreatorModulesQuery {
  userId: number;
  offset?: number;
  fetchCount?: number;
}

export async function getCreatorsModules({ userId, offset = 0, fetchCount = 25 }: CreatorModulesQuery) {
  const { creatorDetails, ...page } = await expectReply(
    getJson<{ creatorDetails?: CreatorDetails; data: CreatorModule[]; isTruncated: boolean } | null>(
      creatorsUrl(`${urlPart(userId)}/details?offset=${urlPart(offset)}&fetchCount=${urlPart(fetchCount)}`),
    ),
  );
  return { ...page, creatorDetails: creatorDetails && withOwnWrites(placeOf(userId), creatorDetails) };
}
