import type { ReactNode } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, postJson } from '../../core/requests/request';

export const USERS_ON_A_PAGE = 25;

export interface ListedUser {
  userId: number;
  userFirstName?: string;
  userLastName?: string;
  userName?: string;
  profilePic?: string | null;
}

/** How a caller adapts the list of people. `getSelectedUsers` gets it back. */
export interface CustomUsersList {
  /** The path to load people from, instead of the organisation's own. */
  apiUrl?: string;
  apiParams?: object;
  filterUsersList?: (users: any[], customUsersList: CustomUsersList) => any[];
  /** Renders more about a person under their name. */
  extraInfoRenderer?: ((user: any) => ReactNode) | false;
  disableUserOnPress?: boolean;
  hideSecondaryInfo?: boolean;
  // Only for the caller, which gets these fields back.
  moduleId?: number;
  batchId?: number;
  selectedAttendanceStatus?: number | null;
}

export interface UserFieldFilter {
  fieldId: number;
  listItemIds: number[];
  fieldType: 'List';
}

export interface UserSearch {
  searchString: string;
  userFieldFilters: UserFieldFilter[];
  restrictToMyUsers?: boolean;
  apiParams?: object;
}

export interface UserField {
  fieldId: number;
  fieldName: string;
  allowedValues?: { listItemId: number; listItemValue: string }[] | null;
}

interface UserPage {
  userDetails?: ListedUser[] | null;
  totalUserCount: number;
}

const searchBody = ({ restrictToMyUsers = false, apiParams, ...query }: UserSearch, pageNumber: number) => ({
  excludeSelectedUsers: true,
  fetchAllUsers: false,
  fetchOnlyActiveUsers: true,
  fetchUserWithValidEmailIds: false,
  includeSkillScore: true,
  restrictToMyUsers,
  ...apiParams,
  ...query,
  pagingInfo: { pageNumber, pageSize: USERS_ON_A_PAGE },
  userIdsToExclude: [AppHelper.getAppUser().userId],
});

export async function fetchSearchUsers(
  search: UserSearch,
  pageNumber: number,
  path = 'api/user/searchUsers',
): Promise<{ items: ListedUser[]; totalCount: number }> {
  const asked = postJson<UserPage | null>(AppHelper.getApiUrl(path), searchBody(search, pageNumber));
  const { userDetails, totalUserCount } = await expectReply(asked);
  return { items: userDetails ?? [], totalCount: totalUserCount };
}

/** The ids of everybody whom a search finds, on whatever page. */
export const fetchSearchAllUsers = (search: UserSearch): Promise<number[]> =>
  expectReply(
    postJson(AppHelper.getApiUrl('api/user/searchAllUsers'), {
      ...searchBody(search, 0),
      fetchAllUsers: true,
    }),
  );

export const getUserFieldsSummary = (): Promise<UserField[]> =>
  expectReply(getJson(AppHelper.getApiUrl('api/admin/getLimitedUserDefinedFieldsSummary')));
