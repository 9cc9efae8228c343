import { useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { containsText } from '../../core/lib/containsText';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { User } from '../../models/user/User';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import type { ScreenProps } from '../../shell/registry';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useLoadOn } from '../../ui/lists/useLoadOn';
import { usePagedList } from '../../ui/lists/usePagedList';
import { SearchInputView } from '../../ui/SearchInputView';
import { LearningTeam } from './LearningTeam';
import { MemberSeparator } from './MemberRow';
import { fullNameOf, type TeamItem, TeamRow, UserRow } from './PickerRow';
import { type FoundUser, inviteToTeam, searchUsers } from './requests';

/** About as many rows as fit into a large window; with fewer, another page is loaded. */
const ENOUGH_ROWS = 12;

type Item = FoundUser | TeamItem;

const isTeam = (item: Item): item is TeamItem => 'itemId' in item;
const keyOf = (item: Item) => (isTeam(item) ? `team_${item.itemId}` : String(item.userId));

const knownStatus: string[] = Object.values(User.UserStatus);
const hasKnownStatus = ({ status }: FoundUser) => knownStatus.includes(String(status));

const { REJECTED, UNENROLLED } = LearningTeam.TeamMemberStatus;
const isOut = (memberStatus?: number) => memberStatus === REJECTED || memberStatus === UNENROLLED;

/** Everybody in the team or invited to it. People who declined, were refused or left can be invited again. */
const memberIdsOf = (team: LearningTeam | null | undefined) =>
  [...(team?.userList ?? []), ...(team?.memberCollection ?? [])]
    .filter((member) => !('memberStatus' in member && isOut(member.memberStatus)))
    .map((member) => ('memberId' in member ? member.memberId : member.userId));

const matches = (searchText: string) => (item: Item) => {
  const texts = isTeam(item) ? [item.name] : [item.userName ?? '', fullNameOf(item)];
  return texts.some((text) => containsText(text, searchText));
};

const toggled = (ids: number[], id: number) =>
  ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id];

/** Chooses people for a team, or people and teams for a message. */
export function AddTeamMemberView({ navigation, route }: ScreenProps<'ADD_TEAM_MEMBERS_SCREEN'>) {
  const { teamData, onChangeMembers, onSuccess, teams = [], title } = route.params ?? {};
  const [searchText, setSearchText] = useState('');
  const [userIds, setUserIds] = useState<number[]>([]);
  const [teamIds, setTeamIds] = useState<number[]>([]);
  const [isSending, setSending] = useState(false);
  const { common, team } = CurrentLanguage.Language;

  // A message to one person would begin a private chat.
  const isForTeamsOnly = onSuccess !== undefined && ApplicationSettingsHelper.disablePrivateChat;
  const list = usePagedList<FoundUser>({
    key: ['teamPicker', AppHelper.getAppUser().userId, searchText, isForTeamsOnly],
    loadPage: async ({ page }) => (isForTeamsOnly ? [] : searchUsers(searchText, page)),
    getId: ({ userId }) => userId,
  });
  const memberIds = memberIdsOf(teamData);
  const collection: Item[] = [
    ...list.items.filter((user) => hasKnownStatus(user) && !memberIds.includes(user.userId)),
    ...teams,
  ].filter(matches(searchText));
  const isLoadingOn = useLoadOn(list, collection.length < ENOUGH_ROWS);

  const saveMembers = async () => {
    if (onSuccess) {
      onSuccess(userIds, teamIds);
      navigation.goBack();
      return;
    }
    setSending(true);
    try {
      await inviteToTeam(teamData?.teamId ?? 0, userIds);
    } catch {
      showFailure(common.alert.somethingWentWrong);
      setSending(false);
      // The server may have invited them although the reply was lost: the team's page then lists them.
      onChangeMembers?.();
      return;
    }
    onChangeMembers?.();
    closeOwnScreen(navigation);
  };

  const renderUser = ({ item }: { item: Item }) =>
    isTeam(item) ? (
      <TeamRow
        userData={item}
        isSelected={teamIds.includes(item.itemId)}
        updateSelectedUserCollection={() => setTeamIds((ids) => toggled(ids, item.itemId))}
      />
    ) : (
      <UserRow
        userData={item}
        isSelected={userIds.includes(item.userId)}
        updateSelectedUserCollection={() => setUserIds((ids) => toggled(ids, item.userId))}
      />
    );
  const showFetchingMessage = () => (
    <PlaceholderWidget widgetKey={PlaceholderWidgetKeys.NOTIFICATION} numberOfItems={12} horizontal={false} />
  );
  const showData = () => {
    if (collection.length === 0) {
      if (isLoadingOn) return showFetchingMessage();
      if (list.hasNextPageFailed) return <LoadFailureView retry={list.retryNextPage} />;
      return (
        <AppEmptyDataView
          isSVG
          icon={SvgAssets.usersEmptyVIEW}
          width={60}
          height={60}
          text={team.emptyView.teamMemberEmptyView}
        />
      );
    }
    return (
      <List
        {...list}
        refresh={undefined}
        items={collection}
        extraData={[userIds, teamIds]}
        keyExtractor={keyOf}
        renderItem={renderUser}
        onEndReachedThreshold={0.7}
        ItemSeparatorComponent={MemberSeparator}
        ListHeaderComponent={
          <AppText type={TextType.BOLD} style={styles.heading}>
            {common.allMembers}
          </AppText>
        }
        style={styles.list}
        contentContainerStyle={styles.content}
      />
    );
  };

  const count = userIds.length;
  const buttonTitle = title || count === 1 ? team.sendInvite : team.sendInvite_n;
  return (
    <View style={styles.page}>
      <SearchInputView
        value={searchText}
        placeholderText={fillTerms(team.searchUserName)}
        onSubmit={setSearchText}
        onClear={() => setSearchText('')}
        showLoadingMask
        containerStyle={styles.search}
        testID="search-members"
      />
      <DataFetchAndDisplayPattern
        {...list}
        refresh={undefined}
        showFetchingMessage={showFetchingMessage}
        showData={showData}
        showEmptyData={showData}
      />
      <BottomBar isBare isLast>
        <AppButton
          buttonNeutral
          title={fillTerms(buttonTitle, { count })}
          type={ButtonTypes.SUCCESS}
          textType={TextType.SEMIBOLD}
          onPress={() => void saveMembers()}
          disabled={isSending || count + teamIds.length === 0}
          showSpinner={isSending}
          containerStyle={styles.send}
          touchableStyle={styles.sendArea}
          testID="send-invites"
        />
      </BottomBar>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  search: { height: 44, marginHorizontal: 12, marginVertical: 10, borderRadius: 8 },
  list: { backgroundColor: Theme.WHITE },
  heading: { paddingHorizontal: 16, paddingVertical: 8 },
  content: { paddingBottom: 12 },
  send: { minHeight: 46, borderRadius: 0, elevation: 0, shadowOpacity: 0 },
  sendArea: { borderRadius: 0 },
});
