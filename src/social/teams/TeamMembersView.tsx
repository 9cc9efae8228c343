import { useContext, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showSnackbar } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailure, showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import {
  navigateToScreen,
  openOverOwnScreen,
  replaceCurrentScreenWithScreen,
} from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { FloatingAppButton } from '../../ui/FloatingAppButton';
import { List } from '../../ui/lists/List';
import { useLoadOn } from '../../ui/lists/useLoadOn';
import { LearningTeam, type TeamMember } from './LearningTeam';
import { MemberButton, MemberRow, MemberSeparator } from './MemberRow';
import { removeFromChat } from './removeFromChat';
import { removeTeamMember } from './requests';
import { TeamCard } from './TeamCard';
import { TeamsContext } from './TeamsContext';
import { listMembers } from './teamRules';

/** About as many rows as fit into a large window; with fewer, another page is loaded. */
const ENOUGH_ROWS = 15;

const keyOf = ({ userId }: TeamMember) => String(userId);

/** The team's card and its members. Owners invite and remove people here. */
export function TeamMembersView({ navigation }: ScreenProps) {
  const context = useContext(TeamsContext);
  const { teamData, teamId, isOwner, canUpdateTeam, onUpdate } = context;
  const { teamOwnerId, memberDetails } = teamData;
  const { userId: ownId } = AppHelper.getAppUser();
  const [removedId, setRemovedId] = useState<number | null>(null);
  const { common, team } = CurrentLanguage.Language;
  const members = listMembers(teamData.memberCollection as TeamMember[], isOwner);
  useLoadOn({ ...context, loadNextPage: context.changeOffset }, members.length < ENOUGH_ROWS);

  const deleteUser = async (userId: number) => {
    setRemovedId(userId);
    try {
      await removeTeamMember(teamId, userId);
      void removeFromChat(teamId, userId);
      context.onRemoveUser(userId);
      showSnackbar({
        text: team.alert.userRemovedSuccessfully,
        backgroundColor: CurrentTheme.Theme.SUCCESS,
      });
    } catch {
      showFailureBriefly(team.alert.userRemovingFailed);
      // The server may have removed the member although the reply was lost: a second try would fail.
      context.refreshMembersInPlace();
    }
    setRemovedId(null);
  };
  const confirmRemoval = ({ userId = 0, userFullName = '' }: TeamMember) =>
    AppAlert.show({
      title: team.alert.removeConfirmation,
      message: fillTerms(team.alert.removeAlertForUser, { user: userFullName.trim() }),
      positiveText: common.noText,
      negativeText: common.yesText,
      onNegative: () => void deleteUser(userId),
    });

  const showsStatus = isOwner && memberDetails[0]?.memberStatus === LearningTeam.TeamMemberStatus.ENROLLED;
  const statusOf = (member: TeamMember) => {
    if (showsStatus) return teamData.getStatusForMember(member);
    return member.userId === teamOwnerId ? team.owner : '';
  };
  const openProfile = ({ userId = 0, userFullName, profilePic }: TeamMember) =>
    navigateToScreen(navigation, RouteNames.LEADERBOARD_USERS_PROFILE_VIEW, {
      userId,
      userFullName,
      userImage: profilePic ?? undefined,
    });
  const renderRow = ({ item }: { item: TeamMember }) => (
    <MemberRow
      member={item}
      suffix={item.userId === ownId ? `- (${team.youText})` : ''}
      details={statusOf(item)}
      onPress={ApplicationSettingsHelper.canShowUserDetails ? () => openProfile(item) : undefined}
    >
      {ownId === teamOwnerId && item.userId !== ownId && (
        <MemberButton
          icon={ImageAssets.cancelSVG}
          tint={CurrentTheme.Theme.ALERT}
          label={`${common.removeText} ${item.userFullName ?? ''}`}
          disabled={removedId === item.userId}
          onPress={() => confirmRemoval(item)}
          testID={`remove-member-${item.userId}`}
        />
      )}
    </MemberRow>
  );

  const canChange = isOwner && canUpdateTeam;
  const openEditor = () =>
    replaceCurrentScreenWithScreen(navigation, RouteNames.ADD_TEAM_VIEW, {
      teamData,
      onUpdate: () => onUpdate?.(),
    });
  const openPicker = async () => {
    // The picker leaves out whoever belongs to the team, including those who aren't listed yet.
    const memberCollection = await noticeIfSlow(context.fetchEverybody()).catch(() => null);
    if (!navigation.isFocused()) return;
    if (!memberCollection) {
      showFailure(common.alert.somethingWentWrong);
      return;
    }
    openOverOwnScreen(navigation, RouteNames.ADD_TEAM_MEMBERS_SCREEN, {
      teamData: Object.assign(new LearningTeam(), teamData, { memberCollection }),
      onChangeMembers: context.refreshMembersInPlace,
    });
  };

  return (
    <View style={styles.page}>
      <List
        items={members}
        keyExtractor={keyOf}
        renderItem={renderRow}
        extraData={[removedId, context.teamCount]}
        loadNextPage={context.changeOffset}
        isLoadingNextPage={context.isPaginationLoading}
        hasNextPageFailed={context.hasNextPageFailed}
        retryNextPage={context.retryNextPage}
        refresh={context.refreshMembers}
        isRefreshing={context.isRefreshing}
        onEndReachedThreshold={0.5}
        ListHeaderComponent={<TeamCard onEdit={canChange ? openEditor : undefined} />}
        ItemSeparatorComponent={MemberSeparator}
        contentContainerStyle={styles.content}
      />
      {canChange && (
        <FloatingAppButton
          fontIcon
          source={ImageAssets.addSVG}
          size={22}
          onPress={() => void openPicker()}
          accessibilityLabel={team.addMembers}
          testID="add-members"
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  content: { paddingBottom: 80 },
});
