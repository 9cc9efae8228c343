import { useEffect, useMemo, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { hasReply } from '../../core/requests/failures';
import { showFailure } from '../../core/showFailure';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import type { ScreenProps } from '../../shell/registry';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useGone } from '../../ui/lists/useGone';
import { useLoad } from '../../ui/lists/useLoad';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { LearningTeam, type TeamMember } from './LearningTeam';
import { fetchTeamDetails, fetchTeamMembers, requestToJoin, updateTeamMemberStatus } from './requests';
import { isInTeam } from './teamRules';

type Params = NonNullable<ScreenProps<'TEAM_VIEW'>['route']['params']>;

const { ENROLLED, REQUESTED, UNENROLLED } = LearningTeam.TeamMemberStatus;

/** One team with its members, and the state of the signed-in user's membership. */
export function useTeam(params: Params) {
  const { teamId, isFromNotification = false } = params;
  const { userId } = AppHelper.getAppUser();
  // A list passes on the team's details. After a push notification, they have to be loaded.
  const details = useLoad({
    key: ['team', userId, teamId],
    load: () => fetchTeamDetails(teamId),
    isEnabled: isFromNotification,
  });
  const members = usePagedList<TeamMember>({
    key: ['teamMembers', userId, teamId],
    loadPage: ({ offset }) => fetchTeamMembers(teamId, offset),
    getId: (member) => member.userId ?? 0,
  });
  const error = details.error ?? members.error;
  useGone({ data: details.data, error });
  const [newStatus, setNewStatus] = useState<number | null>(null);
  const [countChange, setCountChange] = useState(0);
  const [isSending, setSending] = useState(false);

  const given = {
    teamDescription: params.description,
    teamImageUrl: params.teamImageUrl,
    teamType: params.teamType,
    isDisabled: params.isDisabled,
    teamCreatedBy: params.teamOwnerId,
    enrolledTeamMemberCount: params.teamMembersCount,
    memberDetails: params.memberDetails,
  };
  const record = isFromNotification ? details.data : given;
  // Other apps can fake a notification: the team's name comes from the server.
  const teamName = (isFromNotification && details.data?.teamName) || params.title;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the other params stay the same while the page is open
  const teamData = useMemo(
    () => new LearningTeam({ ...record, teamId, teamName, memberCollection: members.items }),
    [details.data, members.items, teamName],
  );

  const own = members.items.find((member) => member.userId === userId);

  const knownCount = (teamData.enrolledTeamMemberCount ?? 0) + countChange;
  const listedCount = members.items.filter(isInTeam).length;
  // A list that isn't whole doesn't show who has left. Servers may hide members from outsiders, so somebody
  // who joins on this page may still have a short list.
  const wasInTeam = teamData.memberDetails.every(isInTeam);
  const isWhole = !members.hasMore && wasInTeam && own !== undefined && isInTeam(own);
  /** How many people have joined since the lists of teams were loaded; below zero if more have left. */
  const newCount = record && (isWhole || listedCount > knownCount) ? listedCount - knownCount : 0;
  useEffect(() => {
    if (newCount !== 0) fireRefreshEvents('changedTeams');
  }, [newCount]);

  /** Counts changes of the user's own status and requests for it: overtaken replies are ignored. */
  const statusNews = useRef(0);
  const changeStatus = (status: number) => {
    statusNews.current += 1;
    setNewStatus(status);
  };
  /** Loads the user's own status: the owner may have removed them, answered them, or withdrawn an invitation. */
  const askForOwnStatus = async () => {
    statusNews.current += 1;
    const asked = statusNews.current;
    const answer = await fetchTeamDetails(teamId).catch(() => null);
    if (!answer) return null;
    const status = answer.memberDetails?.[0]?.memberStatus ?? UNENROLLED;
    if (asked === statusNews.current) setNewStatus(status);
    return status;
  };

  const refresh = () => {
    void askForOwnStatus();
    void members.refresh();
  };
  const refreshInPlace = () => {
    void askForOwnStatus();
    return members.refreshInPlace();
  };
  // The push notification may say that the user was invited or accepted again.
  useOnNotification('TEAM_VIEW', refreshInPlace);
  useRefreshEvents(['teams:answered', 'refreshOutdated'], refreshInPlace);

  const changeMembers = (change: (team: LearningTeam) => void) =>
    members.setItems((memberCollection) => {
      const team = new LearningTeam({ memberCollection });
      change(team);
      return team.memberCollection;
    });

  const forgetMember = (removedId: number) => {
    const removed = members.items.find((member) => member.userId === removedId);
    changeMembers((team) => team.removeTeamMember(removedId));
    if (removed?.memberStatus === ENROLLED) setCountChange((count) => count - 1);
  };
  useAppEvent('chat:teamLeft', async (leftId) => {
    if (leftId === Number(teamId) && (await askForOwnStatus()) === UNENROLLED) forgetMember(userId);
  });

  /** Sends a change; resolves to whether it has worked. Callers change the page only then. */
  const send = async (request: Promise<unknown>) => {
    setSending(true);
    try {
      await request;
      return true;
    } catch (failure) {
      showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
      // The server may have made the change although the reply was lost. Reload, as a second try would fail.
      void members.refreshInPlace();
      if (hasReply(failure)) await askForOwnStatus();
      return false;
    } finally {
      setSending(false);
    }
  };

  return {
    teamData,
    members,
    loadingState: isFromNotification && !details.data ? details.loadingState : members.loadingState,
    error,
    retry: () => {
      if (isFromNotification && !details.data) void details.retry();
      if (members.loadingState === LoadingState.OFFLINE_NOT_AVAILABLE) void members.retry();
    },
    myStatus: newStatus ?? own?.memberStatus ?? teamData.memberDetails[0]?.memberStatus ?? UNENROLLED,
    teamCount: knownCount + newCount,
    isSending,
    refresh,
    refreshInPlace,

    /** All members, including those who aren't listed yet. */
    fetchEverybody: async () =>
      members.hasMore ? (await fetchTeamMembers(teamId, 0, members.totalCount)).items : members.items,

    async requestOwnerToJoin() {
      if (!(await send(requestToJoin(teamId)))) return;
      changeMembers((team) => team.setCurrentUserStatus(REQUESTED, userId));
      changeStatus(REQUESTED);
      fireRefreshEvents('changedTeams');
    },

    async updateMemberStatus(memberId: number, memberStatus: number) {
      if (!(await send(updateTeamMemberStatus(teamId, memberId, memberStatus)))) return false;
      changeMembers((team) => team.setCurrentUserStatus(memberStatus, memberId));
      if (memberStatus === ENROLLED) {
        setCountChange((count) => count + 1);
        // Once the whole list is loaded, members are counted in it. It lacks people who asked to join later.
        const isListed = members.items.some((member) => member.userId === memberId);
        if (!isListed && !members.hasMore) void members.refreshInPlace();
      }
      if (memberId === userId) {
        changeStatus(memberStatus);
        if (memberStatus === ENROLLED) fireRefreshEvents('joinedOrLeftTeam');
      }
      fireRefreshEvents('changedTeams');
      return true;
    },

    onRemoveUser(removedId: number) {
      forgetMember(removedId);
      fireRefreshEvents('changedTeams');
    },
  };
}
