import { AppHelper } from '../../core/AppHelper';
import { readNumber, readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { expectReply } from '../../core/requests/expectReply';
import { getJson, type MoreOptions, postJson } from '../../core/requests/request';
import type { ChatTeam, ChatUser, Membership } from './chatTypes';
import { toChatTeam } from './conversationRecords';

const api = AppHelper.getApiUrl;

/** The people and teams that one may write to. */
export async function fetchChatCollection(): Promise<{ usersList: ChatUser[]; teams: ChatTeam[] }> {
  const { usersList, teams } = await expectReply<Record<string, any>>(
    getJson(api('api/team/getChatListForUser')),
  );
  return { usersList: readRecords<ChatUser>(usersList), teams: readRecords(teams).map(toChatTeam) };
}

async function readMembers(teamId: number, query: string, more?: MoreOptions) {
  const page = await expectReply<Record<string, any>>(
    getJson(api(`api/teams/${urlPart(teamId)}/members${query}`), more),
  );
  return readRecords<ChatUser & Membership>(page.teamMembers);
}

/** The people who are enrolled in a team now. Some servers keep its owner with another status. */
const fetchEnrolled = (teamId: number, limit: number) =>
  readMembers(teamId, `?searchText=&limit=${urlPart(limit)}&offset=0&memberStatus=2`);

/** Everybody on a team's list, including people who were only invited, have declined or ask to join. */
export const fetchListedMembers = (teamId: number, limit: number) =>
  readMembers(teamId, `/?searchText=&offset=0&limit=${urlPart(limit)}`, { suppressEvents: true });

/** The teams that the user belongs to. */
export async function fetchMyTeams(): Promise<ChatTeam[]> {
  const reply = await expectReply<Record<string, any>>(getJson(api('api/teams?teamMembershipStatus=1')));
  return readRecords(reply.teams).map(toChatTeam);
}

/** The same teams with their members, and all these people in one list; somebody in two teams is listed twice. */
export async function fetchTeamMembers(
  teams: ChatTeam[],
): Promise<{ members: ChatUser[]; teams: ChatTeam[] }> {
  const members = await Promise.all(
    teams.map(({ itemId, enrolledTeamMemberCount }) =>
      fetchEnrolled(itemId, readNumber(enrolledTeamMemberCount, 0)),
    ),
  );
  return {
    members: members.flat(),
    // Whoever writes to a team needs its members, to notify them.
    teams: teams.map((team, index) => toChatTeam({ ...team, members: members[index] })),
  };
}

export async function fetchChatUsersList(userIds: (number | string | null)[]): Promise<ChatUser[]> {
  const users = postJson<ChatUser[] | null>(api('api/user/getListOfUsers'), userIds);
  // The reply may be empty if no people were asked for.
  return readRecords(userIds.some(Boolean) ? await expectReply(users) : await users);
}

/** People who have left a team are in no list any more, but the server still knows them by id. */
export const fetchFormerMembers = async (userIds: string[]): Promise<ChatUser[]> =>
  userIds.length === 0
    ? []
    : readRecords(await postJson(api('api/user/getListOfUsers'), userIds, { suppressEvents: true }));

/** The address to download an attachment from. The stored `url` may be a name that the server resolves. */
export async function fetchChatAttachment(url: string): Promise<string> {
  if (url.startsWith('https')) return url;
  const { FILE_UPLOAD } = AppHelper.MicroServiceTypes;
  return expectReply(
    getJson<string>(
      AppHelper.getMicroServiceUrl(FILE_UPLOAD, `api/fileupload/getSharedAccessUrl?url=${urlPart(url)}`),
    ),
  );
}
