import { readRecords } from '../../core/lib/readValues';
import type { ChatMember, ChatTeam, ChatUser, Conversation } from './chatTypes';

type Loose = Record<string, any>;

const toMember = (member: Loose): ChatMember => ({ ...member, memberId: member.memberId ?? member.userId });

/** Servers name a team by `teamId` here and `itemId` there, and its members by `userId` or `memberId`. */
export function toChatTeam(team: Loose): ChatTeam {
  const itemId = Number(team.itemId ?? team.teamId);
  const members = readRecords(team.members ?? team.memberCollection);
  return {
    ...team,
    itemId,
    teamId: itemId,
    name: team.name ?? team.teamName ?? '',
    profilePic: team.profilePic ?? team.teamImageUrl,
    members: members.map(toMember),
  };
}

/** Reads the conversation that a caller passes on, or the ids that a push notification names. */
export function toConversation(given: Loose | null | undefined): Conversation {
  const isTeam = Boolean(given?.isTeam);
  if (isTeam) return { ...toChatTeam(given!), isTeam };
  return { ...given, itemId: Number(given?.itemId), isTeam, name: given?.name ?? '' };
}

/** The conversation with its name, picture and members, as the server knows them; without a name if it doesn't. */
export function findConversation(
  itemId: number,
  isTeam: boolean,
  { usersList, teams }: { usersList: ChatUser[]; teams: ChatTeam[] },
): Conversation {
  const nameless = { itemId, isTeam, name: '' };
  if (isTeam) return { ...nameless, ...teams.find((team) => team.itemId === itemId) };
  const person = usersList.find(({ userId }) => Number(userId) === itemId);
  const { userFullName: name = '', userName, profilePic } = person ?? {};
  return { ...nameless, name, userName, profilePic };
}
