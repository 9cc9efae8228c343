import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { isolated } from '../../core/languages/fillTerms';
import { readList, readRecord } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { getConversationId, isPrivate, otherUserOf } from './chatTree';
import type { ChatTeam, ChatUser, Conversation, Membership, MessageRecord } from './chatTypes';

/** A conversation in the list. */
export interface ChatRow extends Conversation {
  conversationId: string;
  isHighlighted: boolean;
  isPinned: boolean;
  lastMessage?: MessageRecord;
}

const ENROLLED = 2;
const OWNER = '0';

const isEnrolledIn = ({ memberDetails }: ChatTeam) => Number(memberDetails?.[0]?.memberStatus) === ENROLLED;

/**
 * Not every list says what somebody is in a team; those that do also name people with an open invitation. Owners
 * belong to their team whatever their status.
 */
export const belongsToTeam = ({ memberStatus, memberRole }: Membership) =>
  memberStatus == null || Number(memberStatus) === ENROLLED || String(memberRole) === OWNER;

/** A conversation for each private id whose person is in `users`, and for each team the user belongs to. */
export function toConversations(
  conversationIds: string[],
  users: ChatUser[],
  teams: ChatTeam[],
): (Conversation & { conversationId: string })[] {
  const ids = new Map(conversationIds.filter(isPrivate).map((id) => [String(otherUserOf(id)), id]));
  const rows = new Map<string, Conversation & { conversationId: string }>();
  for (const { userId, userFullName, userName, profilePic } of users) {
    const conversationId = ids.get(String(userId));
    if (!conversationId) continue;
    rows.set(conversationId, {
      isTeam: false,
      itemId: Number(userId),
      name: userFullName ?? '',
      userName,
      profilePic,
      conversationId,
      members: [],
    });
  }
  for (const team of teams.filter(isEnrolledIn)) {
    const conversationId = getConversationId(team.itemId, true);
    rows.set(conversationId, { ...team, isTeam: true, userName: team.name, conversationId });
  }
  return [...rows.values()];
}

/** The ids of conversations that the organisation keeps at the top of everybody's list. */
export function highlightedIds(): Set<string> {
  const { teamIds, userIds } = readRecord(ApplicationSettingsHelper.getDefaultHighlightedChatConversations);
  return new Set([
    ...readList(teamIds).map((id) => getConversationId(id, true)),
    ...readList(userIds).map((id) => getConversationId(id, false)),
  ]);
}

/** Highlighted ones first, then those that the user pinned, then by the last message. */
export function sortChats(rows: ChatRow[]): ChatRow[] {
  const order = (left: ChatRow, right: ChatRow) =>
    Number(left.isHighlighted) - Number(right.isHighlighted) ||
    Number(left.isPinned) - Number(right.isPinned) ||
    (left.lastMessage?.sentOn ?? -1) - (right.lastMessage?.sentOn ?? -1);
  return [...rows].sort(order).reverse();
}

export const isOwnMessage = ({ sentBy }: MessageRecord) => sentBy === AppHelper.getAppUser().userId;

export const isReadByMe = (message: MessageRecord) =>
  isOwnMessage(message) ||
  Object.values(message.readBy ?? {}).some(({ userId }) => userId === AppHelper.getAppUser().userId);

/** What a message says, or what kind of attachment it is. */
export function describeContent(type = '', text = ''): string {
  const { chat, common } = CurrentLanguage.Language;
  const kinds: Record<string, string> = {
    image: chat.photo,
    video: common.videoText,
    audio: common.audioText,
  };
  return Object.hasOwn(kinds, type) ? kinds[type] : text.trim();
}

/** The last message in one line. */
export function getLastMessage(message: MessageRecord, isTeam: boolean, users: ChatUser[]): string {
  const { chat } = CurrentLanguage.Language;
  const text = isolated(describeContent(message.type, message.messageText));
  if (isOwnMessage(message)) return `${chat.lastSender}: ${text}`;
  if (!isTeam) return text;
  const sender = users.find(({ userId }) => Number(userId) === message.sentBy);
  return `${sender?.userFullName ?? chat.unknownSender}: ${text}`;
}
