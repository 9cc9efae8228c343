import { type Account, accountById } from '../data/accounts.ts';
import { cover } from '../data/covers.ts';
import { type Member, MemberStatus, memberOf, type Team, TeamType, teams } from '../data/teams.ts';
import { teamInvitation, teamJoinRequest, teamWelcome } from '../noticeTexts.ts';
import { badRequest, file, notAllowed, notFound, route } from '../router.ts';
import { newId } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';
import { notify } from './notifications.ts';

const { INVITED, ENROLLED, REJECTED, REQUESTED } = MemberStatus;
const OWN_TEAMS = 1;
const Role = { OWNER: 0, MEMBER: 1 } as const;

const pictureTypes: Record<string, string> = {
  svg: 'image/svg+xml',
  png: 'image/png',
  gif: 'image/gif',
  webp: 'image/webp',
};

const teamsFor = ({ dbPointer }: Account) => (dbPointer === 'Nordwind' ? teams.now : []);

function findTeam(teamId: unknown, me: Account): Team {
  const team = teamsFor(me).find((one) => one.teamId === Number(teamId));
  if (!team) throw notFound('This team');
  return team;
}

/** Only owners change their teams, and nobody changes those of the organisation. */
function findOwnTeam(teamId: unknown, me: Account): Team {
  const team = findTeam(teamId, me);
  if (team.ownerId !== me.userId || team.teamType === TeamType.ORGANISATION) throw notAllowed();
  return team;
}

const isEnrolled = ({ status }: Member) => status === ENROLLED;
const roleIn = (team: Team, userId: number) => (team.ownerId === userId ? Role.OWNER : Role.MEMBER);

export function pictureUrl({ teamId, picture, pictureNumber }: Team): string | null {
  if (!picture) return null;
  const extension = typeof picture === 'string' ? 'svg' : picture.extension;
  return `{origin}/assets/teams/${teamId}-${pictureNumber}.${extension}`;
}

function teamRecord(team: Team, me: Account) {
  const { teamId, teamName, teamDescription, teamType, isDisabled, members } = team;
  const own = memberOf(team, me.userId);
  return {
    teamId,
    teamName,
    teamDescription,
    teamType,
    isDisabled,
    teamImageUrl: pictureUrl(team),
    teamCreatedBy: team.ownerId,
    enrolledTeamMemberCount: members.filter(isEnrolled).length,
    memberDetails: own
      ? [{ userId: me.userId, memberStatus: own.status, memberRole: roleIn(team, me.userId) }]
      : [],
  };
}

function memberRecord(team: Team, { userId, status, note }: Member) {
  const person = accountById(userId)!;
  return {
    userId,
    userName: person.userName,
    userFullName: `${person.firstName} ${person.lastName}`,
    profilePic: userRecord(person).userImage,
    memberStatus: status,
    memberRole: roleIn(team, userId),
    metadata_0: note ?? '',
  };
}

function pageOf<Row>(rows: Row[], query: URLSearchParams): Row[] {
  const offset = Number(query.get('offset') ?? 0);
  const limit = Number(query.get('limit') ?? rows.length);
  if (!(offset >= 0 && limit >= 0)) throw badRequest('Which page?');
  return rows.slice(offset, offset + limit);
}

const holds = (text: string, query: URLSearchParams) =>
  text.toLowerCase().includes((query.get('searchText') ?? '').trim().toLowerCase());

/** Members and people with an open invitation see the team among their own. */
const belongsTo = (team: Team, { userId }: Account) =>
  ([ENROLLED, INVITED] as (number | undefined)[]).includes(memberOf(team, userId)?.status);

export const ownTeamsOf = (me: Account) => teamsFor(me).filter((team) => belongsTo(team, me));

function readTexts(body: Record<string, any>) {
  const teamName = String(body.teamName ?? '');
  const teamDescription = String(body.teamDescription ?? '');
  if (!teamName.trim() || !teamDescription.trim()) throw badRequest('A team has a name and a description.');
  return { teamName, teamDescription };
}

/** Pictures come as "data:image/jpg;base64,…". */
function readPicture(value: unknown): Team['picture'] {
  if (!value) return null;
  const [, extension, content] = /^data:image\/(\w+);base64,(.+)$/.exec(String(value)) ?? [];
  if (!content) throw badRequest('This is no picture.');
  return { extension, content: Buffer.from(content, 'base64') };
}

/** Owners invite people; everybody else can only ask to join. */
function addMember(record: Record<string, any>, me: Account) {
  const { memberStatus } = record;
  const memberId = Number(record.memberId);
  const team = memberStatus === INVITED ? findOwnTeam(record.teamId, me) : findTeam(record.teamId, me);
  const isAsking = memberStatus === REQUESTED && memberId === me.userId;
  if (record.memberRole !== Role.MEMBER || (memberStatus !== INVITED && !isAsking)) throw notAllowed();
  if (team.isDisabled) throw badRequest('This team is disabled.');
  const person = accountById(memberId);
  if (person?.dbPointer !== me.dbPointer) throw notFound('This person');
  const known = memberOf(team, memberId);
  if (known && known.status !== REJECTED) return;
  if (known) known.status = memberStatus;
  else team.members.push({ userId: memberId, status: memberStatus });
  if (isAsking) notify(accountById(team.ownerId)!, teamJoinRequest(team, memberId));
  else notify(person, teamInvitation(team));
}

/** Owners answer requests to join; people who were invited answer their invitation. */
function answer({ teamId, memberId, memberStatus }: Record<string, any>, me: Account) {
  const team = findTeam(teamId, me);
  const member = memberOf(team, Number(memberId));
  const isOwn = member?.status === INVITED && member.userId === me.userId;
  const isForOwner = member?.status === REQUESTED && team.ownerId === me.userId;
  if (!member || !(isOwn || isForOwner) || ![ENROLLED, REJECTED].includes(memberStatus)) throw notAllowed();
  member.status = memberStatus;
  if (isForOwner && memberStatus === ENROLLED) notify(accountById(member.userId)!, teamWelcome(team));
}

/** Learning teams, their members, invitations and requests to join. */
export const teamRoutes = [
  memberRoute('GET', '/main/api/teams', ({ query }, me) => {
    const isOwnList = Number(query.get('teamMembershipStatus')) === OWN_TEAMS;
    const found = teamsFor(me).filter(
      (team) => belongsTo(team, me) === isOwnList && holds(team.teamName, query),
    );
    return { teams: pageOf(found, query).map((team) => teamRecord(team, me)), totalTeamCount: found.length };
  }),
  memberRoute('GET', '/main/api/teams/:id', ({ params }, me) => teamRecord(findTeam(params.id, me), me)),
  memberRoute('GET', '/main/api/teams/:id/members', ({ params, query }, me) => {
    const team = findTeam(params.id, me);
    const status = Number(query.get('memberStatus') ?? 0);
    if (status === REQUESTED && team.ownerId !== me.userId) throw notAllowed();
    const found = team.members
      .filter((one) => isEnrolled(one) || one.userId === me.userId || team.ownerId === me.userId)
      .filter((one) => status === 0 || one.status === status)
      .map((one) => memberRecord(team, one))
      .filter(({ userFullName }) => holds(userFullName, query));
    return { teamMembers: pageOf(found, query), teamMemberCount: found.length };
  }),

  memberRoute('POST', '/main/api/team/addTeam', ({ body }, me) => {
    const team: Team = {
      ...readTexts(body),
      teamId: newId(),
      ownerId: me.userId,
      teamType: TeamType.OWN,
      isDisabled: false,
      picture: readPicture(body.teamImageUrl),
      pictureNumber: 0,
      members: [{ userId: me.userId, status: ENROLLED }],
    };
    teams.now.unshift(team);
    return team.teamId;
  }),
  memberRoute('POST', '/main/api/team/updateTeam', ({ body }, me) => {
    const team = findOwnTeam(body.teamId, me);
    const picture = readPicture(body.teamImageUrl);
    Object.assign(team, readTexts(body), { picture, pictureNumber: team.pictureNumber + 1 });
    return true;
  }),
  memberRoute('GET', '/main/api/team/deleteTeam/:id', ({ params }, me) => {
    teams.now.splice(teams.now.indexOf(findOwnTeam(params.id, me)), 1);
    return true;
  }),
  memberRoute('POST', '/main/api/team/addTeamMembers', ({ body }, me) => {
    const records: Record<string, any>[] = Array.isArray(body) ? body : [];
    if (records.length === 0) throw badRequest('Who?');
    for (const record of records) addMember(record, me);
    return true;
  }),
  memberRoute('POST', '/main/api/team/updateTeamMemberStatus', ({ body }, me) => {
    answer(body, me);
    return true;
  }),
  memberRoute('GET', '/main/api/team/removeTeamMember/:teamId/:userId', ({ params }, me) => {
    const userId = Number(params.userId);
    const team = userId === me.userId ? findTeam(params.teamId, me) : findOwnTeam(params.teamId, me);
    const member = memberOf(team, userId);
    // A team without its owner would belong to nobody.
    if (!member || userId === team.ownerId) throw notAllowed();
    team.members.splice(team.members.indexOf(member), 1);
    return true;
  }),

  // Names such as "3-0.svg" begin with the team's id.
  route('GET', '/assets/teams/:name', ({ params }) => {
    const team = teams.now.find(({ teamId }) => teamId === Number.parseInt(params.name, 10));
    if (!team?.picture) throw notFound('This picture');
    const { picture, teamId } = team;
    if (typeof picture === 'string') return file(pictureTypes.svg, cover(picture, teamId));
    return file(pictureTypes[picture.extension] ?? 'image/jpeg', picture.content);
  }),
];
