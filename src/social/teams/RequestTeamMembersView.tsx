import { useContext, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useLatest } from '../../ui/useLatest';
import { LearningTeam, type TeamMember } from './LearningTeam';
import { MemberButton, MemberRow, MemberSeparator } from './MemberRow';
import { getRequestedMembers } from './requests';
import { TeamsContext } from './TeamsContext';

const { ENROLLED, REJECTED } = LearningTeam.TeamMemberStatus;

const keyOf = ({ userId }: TeamMember) => String(userId);

/** The people who ask to join a team, for its owner to accept or reject. */
export function RequestTeamMembersView() {
  const { teamId, updateMemberStatus } = useContext(TeamsContext);
  const load = useLoad({
    key: ['teamRequests', AppHelper.getAppUser().userId, teamId],
    load: () => getRequestedMembers(teamId),
  });
  useOnNotification('TEAM_VIEW', load.refresh);
  useRefreshEvents(['refreshOutdated'], load.refresh);
  const latest = useLatest(load);
  /** People whose answer is being sent. */
  const [answeredIds, setAnsweredIds] = useState<number[]>([]);
  const { common, team } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const requests = (load.data ?? []).filter(({ userId = 0 }) => !answeredIds.includes(userId));

  const answer = async (answeredId: number, memberStatus: number) => {
    setAnsweredIds((ids) => [...ids, answeredId]);
    const isTaken = await updateMemberStatus(answeredId, memberStatus);
    if (isTaken) load.setData((people) => people.filter(({ userId }) => userId !== answeredId));
    // The server may have this answer although the reply was lost, or one from another device. Until that is
    // known, the request stays hidden: otherwise, it might come back only for a moment.
    if (!isTaken) await load.refresh();
    // Not hidden for good: people who were refused may ask again.
    setAnsweredIds((ids) => ids.filter((userId) => userId !== answeredId));
    // A reload that is under way may be from before the answer.
    if (isTaken && latest.current.isRefreshing) void load.refresh();
  };
  const confirmRejection = (userId: number) =>
    AppAlert.show({
      title: team.rejectUserConfirmation,
      positiveText: common.noText,
      negativeText: common.yesText,
      onNegative: () => void answer(userId, REJECTED),
    });

  const renderRow = ({ item }: { item: TeamMember }) => {
    const { userId = 0, userFullName = '' } = item;
    return (
      <MemberRow member={item} details={item.metadata_0} detailLines={3}>
        <MemberButton
          icon={ImageAssets.tickSVG}
          tint={Theme.SUCCESS}
          label={`${team.acceptInvite} ${userFullName}`}
          onPress={() => void answer(userId, ENROLLED)}
          testID={`approve-${userId}`}
        />
        <MemberButton
          icon={ImageAssets.cancelSVG}
          tint={Theme.ALERT}
          label={`${team.rejectInvite} ${userFullName}`}
          onPress={() => confirmRejection(userId)}
          testID={`reject-${userId}`}
        />
      </MemberRow>
    );
  };
  const showEmptyData = () => (
    <AppEmptyDataView
      isSVG
      icon={SvgAssets.noRequestsReceived}
      width={EMPTY_VIEW_SVG_WIDTH}
      height={EMPTY_VIEW_SVG_HEIGHT}
      text={team.emptyView.noRequestsReceived}
    />
  );
  const showData = () =>
    requests.length === 0 ? (
      showEmptyData()
    ) : (
      <List
        items={requests}
        keyExtractor={keyOf}
        renderItem={renderRow}
        refresh={load.refresh}
        isRefreshing={load.isRefreshing}
        ItemSeparatorComponent={MemberSeparator}
      />
    );
  return <DataFetchAndDisplayPattern {...load} showData={showData} showEmptyData={showEmptyData} />;
}
