import { AppHelper } from '../../core/AppHelper';
import { parseJson } from '../../core/lib/parseJson';
import { readRecords } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { creatingOnce } from '../../core/requests/creatingOnce';
import { expectReply } from '../../core/requests/expectReply';
import { nullIfGone } from '../../core/requests/nullIfGone';
import { rememberOwnWrite, replaceOld, withOwnWrites } from '../../core/requests/ownWrites';
import { readSaved } from '../../core/requests/readSaved';
import { getJson, postJson } from '../../core/requests/request';
import { sendCommand, sendCommandWithReply } from '../../core/requests/sendCommand';
import { throwIfRefused } from '../../core/requests/throwIfRefused';
import { unlessDone } from '../../core/requests/unlessDone';
import type { Page } from '../../ui/lists/usePagedList';
import { type AddedMember, LearningTeam, type TeamMember, type TeamRecord } from './LearningTeam';
import { readCount, readPeople, readTeam } from './readTeams';
import { isInTeam } from './teamRules';

export const ROWS_ON_A_PAGE = 20;
export const USERS_ON_A_PAGE = 25;

const { TeamMemberRole, TeamMemberStatus, TeamTypes } = LearningTeam;

const teamsUrl = (path: string) => AppHelper.getApiUrl(`api/teams${path}`);
const teamUrl = (path: string) => AppHelper.getApiUrl(`api/team/${path}`);

/** Rejects unless the server says yes: an empty reply counts as a failure, like a "no". */
const expectYes = async (asked: Promise<unknown>) => throwIfRefused(await expectReply(asked));

const placeOf = (teamId: unknown) => `team ${teamId}`;
/** Reads a team, with the texts that the user has just changed, as the server may still send the old ones. */
const readOwnTeam = (team: TeamRecord) => withOwnWrites(placeOf(team.teamId), readTeam(team));

interface TeamsQuery {
  searchText: string;
  offset: number;
  /** One of `LearningTeam.MembershipStatus`. */
  membershipStatus: number;
}

export const getTeamsUrl = ({ searchText, offset, membershipStatus }: TeamsQuery) =>
  teamsUrl(
    `?searchText=${urlPart(searchText)}&offset=${offset}&limit=${ROWS_ON_A_PAGE}&teamMembershipStatus=${membershipStatus}`,
  );

export async function fetchTeams(serviceUrl: string): Promise<Page<LearningTeam>> {
  const { teams, totalTeamCount } = await expectReply<any>(getJson(serviceUrl));
  return {
    items: readRecords<TeamRecord>(teams).map((team) => new LearningTeam(readOwnTeam(team))),
    totalCount: readCount(totalTeamCount),
  };
}

export const fetchTeamDetails = async (teamId: number, suppressEvents = false): Promise<TeamRecord> =>
  readOwnTeam(
    await expectReply(getJson<TeamRecord | null>(teamsUrl(`/${urlPart(teamId)}`), { suppressEvents })),
  );

export async function fetchTeamMembers(
  teamId: number,
  offset: number,
  limit = ROWS_ON_A_PAGE,
): Promise<Page<TeamMember>> {
  const query = `searchText=&offset=${offset}&limit=${limit}`;
  const reply = await expectReply<any>(getJson(teamsUrl(`/${urlPart(teamId)}/members/?${query}`)));
  return { items: readPeople(reply.teamMembers), totalCount: readCount(reply.teamMemberCount) };
}

export async function getRequestedMembers(teamId: number): Promise<TeamMember[]> {
  const query = `&teamMembershipStatus=${LearningTeam.MembershipStatus.MY_TEAMS}&memberStatus=${TeamMemberStatus.REQUESTED}`;
  const reply = await expectReply<any>(getJson(teamsUrl(`/${urlPart(teamId)}/members?${query}`)));
  return readPeople(reply.teamMembers);
}

export interface TeamTexts {
  teamName: string;
  teamDescription: string;
  /** The whole picture, as a `data:` URL. */
  teamImageUrl: string;
}

const createOnce = creatingOnce();

/** Creates a team, and returns its id. */
export const addTeam = ({ teamName, teamDescription, teamImageUrl }: TeamTexts): Promise<number> =>
  createOnce(
    teamName,
    async () => {
      const reply = await expectReply(
        postJson(teamUrl('addTeam'), {
          teamName,
          teamDescription,
          teamImageUrl,
          teamType: TeamTypes.TYPE1,
        }),
      );
      return readSaved<{ teamId: number }>(reply, 'teamId').teamId;
    },
    async () => {
      const { MY_TEAMS } = LearningTeam.MembershipStatus;
      const url = getTeamsUrl({ searchText: teamName, offset: 0, membershipStatus: MY_TEAMS });
      const { userId } = AppHelper.getAppUser();
      const { items } = await fetchTeams(url);
      return items.find(
        ({ name, description, teamOwnerId }) =>
          name === teamName && description === teamDescription && teamOwnerId === userId,
      )?.teamId;
    },
  );

export const updateTeam = (teamId: number, { teamName, teamDescription, teamImageUrl }: TeamTexts) =>
  expectYes(postJson(teamUrl('updateTeam'), { teamId, teamName, teamDescription, teamImageUrl }));

/** Remembers saved texts: the server may still send the old ones, and the next change would restore them. */
export const rememberChangedTeam = (teamId: number, before: TeamTexts, saved: TeamTexts) =>
  rememberOwnWrite<TeamRecord>(placeOf(teamId), (held) => replaceOld(held, before as TeamRecord, saved));

export const deleteTeam = (teamId: number) => expectYes(getJson(teamUrl(`deleteTeam/${urlPart(teamId)}`)));

const addTeamMembers = (members: AddedMember[]) => sendCommand(teamUrl('addTeamMembers'), members);

export const inviteToTeam = (teamId: number, userIds: number[]) =>
  addTeamMembers(
    userIds.map((memberId) => ({
      teamId,
      memberId,
      memberStatus: TeamMemberStatus.INVITED,
      memberRole: TeamMemberRole.MEMBER,
    })),
  );

/** Asks the owner to let the signed-in user in. */
export const requestToJoin = (teamId: number) =>
  addTeamMembers([
    {
      teamId,
      memberId: AppHelper.getAppUser().userId,
      memberStatus: TeamMemberStatus.REQUESTED,
      memberRole: TeamMemberRole.MEMBER,
    },
  ]);

export const updateTeamMemberStatus = (teamId: number, memberId: number, memberStatus: number) =>
  sendCommand(teamUrl('updateTeamMemberStatus'), { teamId, memberId, memberStatus });

/** The reply "false" means that the person is still in the team. */
export const removeTeamMember = async (teamId: number, userId: number) =>
  throwIfRefused(
    parseJson(await sendCommandWithReply(teamUrl(`removeTeamMember/${urlPart(teamId)}/${urlPart(userId)}`))),
  );

async function hasLeftTeam(teamId: number): Promise<boolean> {
  const team = await nullIfGone(fetchTeamDetails(teamId));
  return !team?.memberDetails?.some(isInTeam);
}

/** Takes the signed-in user out of a team; false when they were out already. */
export async function leaveTeam(teamId: number): Promise<boolean> {
  const left = removeTeamMember(teamId, AppHelper.getAppUser().userId).then(() => true);
  return (await unlessDone(left, () => hasLeftTeam(teamId))) ?? false;
}

export interface FoundUser {
  userId: number;
  userName?: string;
  userFirstName?: string;
  userLastName?: string;
  profilePic?: string | null;
  /** One of `User.UserStatus`. */
  status?: number | string;
}

export async function searchUsers(searchString: string, pageNumber: number): Promise<Page<FoundUser>> {
  const { userDetails, totalUserCount } = await expectReply<any>(
    postJson(AppHelper.getApiUrl('api/user/searchUsers'), {
      excludeSelectedUsers: true,
      fetchAllUsers: false,
      fetchOnlyActiveUsers: true,
      fetchUserWithValidEmailIds: false,
      includeSkillScore: true,
      totalUserCount: 0,
      pagingInfo: { pageNumber, pageSize: USERS_ON_A_PAGE },
      restrictToMyUsers: false,
      totalReceivedUsersCount: 0,
      userIdsToExclude: [AppHelper.getAppUser().userId],
      searchString,
    }),
  );
  return { items: readPeople<FoundUser>(userDetails), totalCount: readCount(totalUserCount) };
}
