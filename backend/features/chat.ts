import { type Account, accountById, accounts } from '../data/accounts.ts';
import { MemberStatus, memberOf, teamNamesOf, teams } from '../data/teams.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { userRecord } from '../signInAnswer.ts';
import { pictureUrl } from './teams.ts';

const ACTIVE = 1;

const userOf = (person: Account) => ({
  userId: person.userId,
  userFullName: `${person.firstName} ${person.lastName}`,
  userName: person.userName,
  profilePic: userRecord(person).userImage,
});

const teamsOf = (me: Account) => (me.dbPointer === 'Nordwind' ? teamNamesOf(me) : []);

function teamConversation(teamId: number) {
  const team = teams.now.find((one) => one.teamId === teamId)!;
  const members = team.members.filter(
    ({ userId }) => memberOf(team, userId)?.status === MemberStatus.ENROLLED,
  );
  return {
    itemId: teamId,
    name: team.teamName,
    profilePic: pictureUrl(team),
    isDisabled: team.isDisabled,
    members: members.map(({ userId }) => {
      const { userFullName, ...rest } = userOf(accountById(userId)!);
      return { ...rest, name: userFullName, memberId: userId };
    }),
  };
}

/** What the chat asks for outside its database. */
export const chatRoutes = [
  memberRoute('GET', '/main/api/team/getChatClientConfig', (_, me) => ({
    teamIds: teamsOf(me).map(({ teamId }) => teamId),
  })),
  memberRoute('GET', '/main/api/team/getChatListForUser', (_, me) => ({
    usersList: accounts.now
      .filter(
        ({ dbPointer, userStatus, userId }) =>
          dbPointer === me.dbPointer && userStatus === ACTIVE && userId !== me.userId,
      )
      .map(userOf),
    teams: teamsOf(me).map(({ teamId }) => teamConversation(teamId)),
  })),
  memberRoute('POST', '/main/api/user/getListOfUsers', ({ body }, me) => {
    if (!Array.isArray(body)) throw badRequest('Whom?');
    return body
      .map((userId) => accountById(Number(userId)))
      .filter((person) => person?.dbPointer === me.dbPointer)
      .map((person) => userOf(person!));
  }),
  memberRoute('POST', '/main/api/user/sendPushNotification', ({ body }, me) => {
    if (body.senderId !== me.userId) throw notAllowed();
    if (!Array.isArray(body.userIds) || body.userIds.length === 0) throw badRequest('To whom?');
    return null;
  }),
];
