import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import type { ChatUser } from '../chat/chatTypes';
import { LearningTeam, type TeamMember } from './LearningTeam';
import { RequestTeamMembersView } from './RequestTeamMembersView';
import { removeFromChat } from './removeFromChat';
import { leaveTeam } from './requests';
import { TeamActionBar } from './TeamActionBar';
import { TeamBuzzView } from './TeamBuzzView';
import { TeamMembersView } from './TeamMembersView';
import { TeamsContext } from './TeamsContext';
import { TeamsTabBar } from './TeamsTabBar';
import { TeamViewPlaceholderWidget } from './TeamViewPlaceholderWidget';
import { getTeamAction, isInTeam, isUpdatable } from './teamRules';
import { useTeam } from './useTeam';
import { useTeamFeed } from './useTeamFeed';

const Tabs = createMaterialTopTabNavigator();
const { ENROLLED, REJECTED } = LearningTeam.TeamMemberStatus;

/** One learning team: its members, its feed, and what the signed-in user can do in it. */
export function TeamView({ navigation, route }: ScreenProps<'TEAM_VIEW'>) {
  const params = route.params!;
  const { teamId, isTeamOwner = false, onUpdate } = params;
  const { userId } = AppHelper.getAppUser();
  const team = useTeam(params);
  const { teamData, members, teamCount } = team;
  const { name: title = '', teamType, memberDetails, teamImageUrl } = teamData;
  useEffect(() => {
    if (title !== params.title) navigation.setParams({ title });
  }, [navigation, title, params.title]);
  const hasFeed = Boolean(AppHelper.isBuzzAvailable());
  const { canPost, restorePermissions } = useTeamFeed(hasFeed);
  const { chat, common, team: texts, terms } = CurrentLanguage.Language;

  /** Reloads the lists of teams after a change. After a push notification, there is no `onUpdate`. */
  const notifyLists = onUpdate ?? (() => fireRefreshEvents('changedTeams'));
  const [isLeaving, setLeaving] = useState(false);
  const leaveTeamOnPress = async () => {
    setLeaving(true);
    try {
      if (!(await leaveTeam(teamId))) showFailure(fillTerms(chat.alert.noMember));
      void removeFromChat(teamId, userId);
    } catch {
      setLeaving(false);
      showFailure(common.alert.somethingWentWrong);
      // The user may have left the team although the reply was lost.
      notifyLists();
      return;
    }
    notifyLists();
    fireRefreshEvents('joinedOrLeftTeam');
    closeOwnScreen(navigation);
  };
  const openLeaveTeamConfirmationModal = () =>
    AppAlert.show({
      title: common.confirmationText,
      message: fillTerms(texts.leaveTeamConfirmation),
      positiveText: common.yesText,
      onPositive: () => void leaveTeamOnPress(),
      negativeText: common.noText,
      isCancelable: true,
    });
  const isOwnMembership = (member: TeamMember) =>
    member.userId === userId && member.memberStatus === ENROLLED;
  const isMember = isInTeam({ memberRole: memberDetails[0]?.memberRole, memberStatus: team.myStatus });
  const canLeave =
    !isTeamOwner && isMember && !isLeaving && Boolean(params.memberDetails?.some(isOwnMembership));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the button changes only with `canLeave`
  useEffect(() => {
    navigation.setParams({
      iconWithLabel: canLeave
        ? { icon: 'Exit-Icon', onPress: openLeaveTeamConfirmationModal, buttonTitle: common.leaveText }
        : undefined,
    });
  }, [canLeave]);

  const openEditor = () => {
    restorePermissions();
    navigateToScreen(navigation, RouteNames.CREATE_BUZZ_VIEW, {
      buzzCreatePreReq: {
        contextId: teamId,
        contextName: title,
        buzzPostShareType: BuzzPostItem.ShareTypes.SPECIFIC_TEAM,
      },
      showBuzzPostedMessage: true,
      hideSkillDropDown: true,
      showOnlyTeams: true,
    });
  };
  const navigateToChatWindow = async () => {
    // A message has to notify all members.
    const everybody = await noticeIfSlow(team.fetchEverybody()).catch(() => null);
    if (!navigation.isFocused()) return;
    if (!everybody) {
      showFailure(common.alert.somethingWentWrong);
      return;
    }
    navigateToScreen(navigation, RouteNames.CHAT_WINDOW, {
      conversation: {
        itemId: teamId,
        isTeam: true,
        name: title,
        profilePic: teamImageUrl,
        // People who were only invited, ask to join or have declined get no messages.
        members: everybody.filter(isInTeam).map((member) => ({
          memberId: member.userId,
          name: member.userFullName,
          profilePic: member.profilePic,
          userName: member.userName,
        })),
      },
      userList: everybody as ChatUser[],
      isPushNotification: false,
    });
  };

  const canChat = AppHelper.isChatAvailable() && !ApplicationSettingsHelper.disableTeamsChat;
  const canPostToTeam = AppHelper.isTeamsAvailable() && !AppHelper.isSkuskin() && canPost;
  const canUpdateTeam = params.canUpdateTeam || isUpdatable(teamType);
  const hasFeedTab = hasFeed && isMember && memberDetails[0]?.memberStatus === ENROLLED;

  // biome-ignore lint/correctness/useExhaustiveDependencies: the functions in it always use the newest state
  const context = useMemo(
    () => ({
      teamData,
      isOwner: isTeamOwner,
      canUpdateTeam,
      teamId,
      teamCount,
      hasMore: members.hasMore,
      hasNextPageFailed: members.hasNextPageFailed,
      isPaginationLoading: members.isLoadingNextPage,
      changeOffset: members.loadNextPage,
      retryNextPage: members.retryNextPage,
      refreshMembers: team.refresh,
      refreshMembersInPlace: team.refreshInPlace,
      fetchEverybody: team.fetchEverybody,
      isRefreshing: members.isRefreshing,
      onRemoveUser: team.onRemoveUser,
      updateMemberStatus: team.updateMemberStatus,
      onUpdate: notifyLists,
    }),
    [teamData, teamCount, canUpdateTeam, members],
  );

  const showData = () => (
    <TeamsContext value={context}>
      <Tabs.Navigator
        backBehavior="none"
        style={tabPagerStyle}
        {...swipedTabs}
        screenOptions={{ lazy: true, sceneStyle: styles.scene }}
        tabBar={(bar) => <TeamsTabBar {...bar} />}
      >
        <Tabs.Screen
          name={RouteNames.TEAM_MEMBERS_VIEW}
          component={TeamMembersView}
          options={{ title: common.infoText }}
        />
        {isTeamOwner && (
          <Tabs.Screen
            name={RouteNames.REQUEST_TEAM_MEMBERS_VIEW}
            component={RequestTeamMembersView}
            options={{ title: texts.requestReceived }}
          />
        )}
        {hasFeedTab && (
          <Tabs.Screen
            name={RouteNames.TEAM_BUZZ_VIEW}
            component={TeamBuzzView}
            options={{ title: fillTerms(terms.buzz) }}
          />
        )}
      </Tabs.Navigator>
      <TeamActionBar
        action={getTeamAction({
          memberRole: memberDetails[0]?.memberRole,
          memberStatus: team.myStatus,
          canUpdateTeam: params.canUpdateTeam ?? true,
        })}
        isSending={team.isSending}
        onAnswer={(isAccepted) => void team.updateMemberStatus(userId, isAccepted ? ENROLLED : REJECTED)}
        onAsk={() => void team.requestOwnerToJoin()}
        onPost={canPostToTeam ? openEditor : undefined}
        onChat={canChat ? () => void navigateToChatWindow() : undefined}
        isAlone={teamCount < 2}
      />
    </TeamsContext>
  );

  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        loadingState={team.loadingState}
        retry={team.retry}
        error={team.error}
        showFetchingMessage={() => <TeamViewPlaceholderWidget />}
        showData={showData}
        showEmptyData={showData}
      />
    </View>
  );
}

const ground = { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR };

const styles = AppStyleSheet.create({ page: { flex: 1, ...ground }, scene: ground });
