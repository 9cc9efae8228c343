import { readRecords } from '../../core/lib/readValues';
import type { ChatMember, ChatTeam, Conversation } from './chatTypes';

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

/** Reads the conversation that a caller or a push notification passes on. */
export function toConversation(given: Loose | null | undefined): Conversation {
  const isTeam = Boolean(given?.isTeam);
  if (isTeam) return { ...toChatTeam(given!), isTeam };
  return { ...given, itemId: Number(given?.itemId), isTeam, name: given?.name ?? '' };
}
