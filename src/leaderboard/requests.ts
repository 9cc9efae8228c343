import { AppHelper } from '../core/AppHelper';
import { readNumber, withNumbers } from '../core/lib/readValues';
import { urlPart } from '../core/lib/urlPart';
import { expectReply } from '../core/requests/expectReply';
import { getJson, postJson } from '../core/requests/request';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { CachedSkillHelper } from '../models/CachedSkillHelper';
import { ApiHelper } from '../shell/links/ApiHelper';

interface RanksQuery {
  fromIndex?: number;
  recordCount?: number;
  /** Months count from 1; without a bound the period has no end there. */
  fromYear?: number;
  fromMonth?: number;
  toYear?: number;
  toMonth?: number;
  searchText?: string;
  /** `fieldValue` holds ids of list values, joined by ", ". */
  filterDataCriteria?: { fieldId: number; fieldValue: string | number }[];
  skillIds?: (number | string)[];
}

export interface RankedUser {
  userId: number;
  userFullName: string;
  userImage: string;
  userRank?: number;
  userScore: number;
}

interface RanksReply {
  allUsers: RankedUser[];
  /** The signed-in person's own place. Missing when they are not ranked. */
  currentUserData?: (RankedUser & { pointsAvailable: number; pointsRedeemed: number }) | null;
  /** The first month with points. */
  minYear: number;
  minMonth: number;
}

/** A field that the organisation keeps about its people. */
export interface UserDefinedField {
  fieldId: number;
  fieldName: string;
  fieldType: number | string;
  allowedValues?: { listItemId: number; listItemValue: string }[] | null;
  values?: unknown;
}

const readRanked = <User extends RankedUser>(user: User): User => ({
  ...withNumbers(user, ['userRank']),
  userScore: readNumber(user.userScore, 0),
});

function ranksUrl(query: RanksQuery): string {
  const { fromIndex = '', recordCount = '', searchText = '', filterDataCriteria = [], skillIds = [] } = query;
  const { fromYear = 0, fromMonth = 0, toYear = 0, toMonth = 0 } = query;
  const base = ApiHelper.getQueryParamsFromObject({
    offset: fromIndex,
    fetchCount: recordCount,
    fromYear,
    fromMonth,
    toYear,
    toMonth,
    searchText: urlPart(searchText),
  });
  const address = [
    base,
    ...filterDataCriteria.map(
      ({ fieldId, fieldValue }) => `fieldId=${urlPart(fieldId)}&fieldValue=${urlPart(fieldValue)}`,
    ),
    ...skillIds.map((skillId) => `skillIds=${urlPart(skillId)}`),
  ].join('&');
  const { MODULAR_MONOLITH, ANALYTICS } = AppHelper.MicroServiceTypes;
  return ApplicationSettingsHelper.isPostgreSQLLeaderboardEnabled
    ? AppHelper.getMicroServiceUrl(MODULAR_MONOLITH, `api/leaderboard/ranks${address}`)
    : AppHelper.getMicroServiceUrl(ANALYTICS, `api/analytics/getLeaderboardDetails${address}`);
}

/** A page of the ranking. `onLoad` gets the record for the log of loading times. */
export function getLeaderboardUsers(
  query: RanksQuery,
  onLoad: (record: Record<string, any>) => void = () => {},
): Promise<RanksReply> {
  const serviceUrl = ranksUrl(query);
  const asked = getJson<RanksReply | null>(serviceUrl).then((reply) => {
    onLoad({
      module: 'LANDING PAGE',
      logSender: 'Leaderboard Widget',
      logText: 'Leaderboard Widget Loaded',
      additionalData: { serviceUrl },
    });
    return (
      reply && {
        ...reply,
        allUsers: reply.allUsers?.map(readRanked),
        currentUserData: reply.currentUserData && readRanked(reply.currentUserData),
      }
    );
  });
  return expectReply(asked);
}

/** The address of the page where points are exchanged. */
export const getRedemptionUrl = () =>
  expectReply(
    getJson<{ url: { redirectUrl: string } } | null>(AppHelper.getApiUrl('api/leaderboard/getRedemptionUrl')),
  );

export const getSkillsForLearner = async () =>
  (await CachedSkillHelper.getAllSkills()).map(({ skillId, name }) => ({ skillId, name }));

export const getUserDefinedFieldsByIds = (ids: number[]) =>
  expectReply(
    postJson<UserDefinedField[] | null>(AppHelper.getApiUrl('api/admin/getUserDefinedFieldsbyIds'), ids),
  );

interface PublicProfile {
  userName?: string;
  /** For a choice from a list, `listItemValue` is the text of the choice. */
  organizationalMetaDataFields?:
    | { fieldName: string; fieldValue?: string | number | null; listItemValue?: string }[]
    | null;
}

export const getUserDetails = (userId: number | string) =>
  expectReply(
    getJson<PublicProfile | null>(
      AppHelper.getApiUrl(
        `api/usermanagement/getUserDetails?inputUserId=${urlPart(userId)}&checkForAdminAccess=false`,
      ),
    ),
  );
