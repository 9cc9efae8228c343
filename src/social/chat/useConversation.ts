import { useEffect, useMemo, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import type { ScreenProps } from '../../shell/registry';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import type { ChatTeam, ChatUser, Conversation } from './chatTypes';
import { findConversation, toChatTeam, toConversation } from './conversationRecords';
import { fetchChatCollection, fetchFormerMembers } from './requests';

/** The people that the conversation itself names, in case the caller's list lacks them. */
function peopleOf({ itemId, isTeam, name, userName, members = [] }: Conversation): ChatUser[] {
  if (!isTeam) return [{ userId: itemId, userFullName: name, userName }];
  return members.map((member) => ({
    userId: member.memberId ?? 0,
    userFullName: member.userFullName ?? member.name,
    userName: member.userName,
  }));
}

/** Everybody one may write to, and the other person of this conversation, who may have left since. */
async function fetchCollectionFor({ itemId, isTeam }: Conversation) {
  const { usersList, teams } = await fetchChatCollection();
  const isListed = isTeam || usersList.some(({ userId }) => Number(userId) === itemId);
  const others = isListed ? [] : await fetchFormerMembers([String(itemId)]);
  return { usersList: [...usersList, ...others], teams };
}

/**
 * The open conversation, with the people and teams that the caller passes on. A notification passes only ids,
 * as other apps can fake it: who is in the conversation, its name and its picture come from the server.
 */
export function useConversation({ navigation, route }: ScreenProps<'CHAT_WINDOW'>) {
  const { params } = route;
  const given = useMemo(() => toConversation(params?.conversation), [params?.conversation]);
  const { itemId, isTeam } = given;
  const isNeeded = params?.isPushNotification === true;
  // A notification may lead to an open chat: the chat stays as it is while the lists load, even offline.
  const [passed, setPassed] = useState(isNeeded ? undefined : params);
  if (!isNeeded && passed !== params) setPassed(params);
  const load = useLoad({
    key: ['chatCollection', AppHelper.getAppUser().userId, isTeam, itemId],
    load: () => fetchCollectionFor(given),
    isEnabled: isNeeded,
  });
  // Somebody may have joined the team since the last notification.
  useOnNotification('CHAT_WINDOW', load.refresh);
  const loaded = isNeeded ? load.data : undefined;
  const opened = passed?.conversation;
  const known = useMemo(() => {
    const found = loaded && findConversation(itemId, isTeam, loaded);
    const before = opened && toConversation(opened);
    // Not every server lists the teams' pictures.
    return found?.name ? { ...found, profilePic: found.profilePic ?? before?.profilePic } : (before ?? found);
  }, [itemId, isTeam, loaded, opened]);
  const conversation = known ?? given;
  // The header shows the parameters, which each tapped notification replaces.
  useEffect(() => {
    if (isNeeded && known && params.conversation !== known) navigation.setParams({ conversation: known });
  }, [navigation, isNeeded, known, params?.conversation]);

  const users: ChatUser[] | undefined = loaded?.usersList ?? passed?.userList;
  const teams: Partial<ChatTeam>[] | undefined = loaded?.teams ?? passed?.teams;
  return {
    given,
    conversation,
    userList: useMemo(() => [...(users ?? []), ...peopleOf(conversation)], [users, conversation]),
    /** Undefined for callers that know no teams. */
    teams: useMemo(() => teams?.map(toChatTeam), [teams]),
    loadingState: passed || !isNeeded ? LoadingState.FETCHED_AND_AVAILABLE : load.loadingState,
    retry: load.retry,
  };
}
