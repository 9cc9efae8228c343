import { useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ScreenProps } from '../../shell/registry';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import { AppCheckBox } from '../../ui/CheckBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { LoadingState } from '../../ui/lists/LoadingState';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useLoadOn } from '../../ui/lists/useLoadOn';
import { usePagedList } from '../../ui/lists/usePagedList';
import { SearchInputView } from '../../ui/SearchInputView';
import { useStableCallback } from '../../ui/useStableCallback';
import { fetchSearchUsers, type ListedUser, type UserFieldFilter, type UserSearch } from './requests';
import { UserFieldFilterBar } from './UserFieldFilterBar';
import { UserSelectionRow } from './UserSelectionRow';
import { useUserSelection } from './useUserSelection';

/** About as many rows as fit into a large window; with fewer, another page is loaded. */
const ENOUGH_ROWS = 15;

const keyOf = ({ userId }: ListedUser) => String(userId);
const Separator = () => <View style={styles.separator} />;
const placeholder = () => (
  <PlaceholderWidget widgetKey={PlaceholderWidgetKeys.NOTIFICATION} numberOfItems={12} horizontal={false} />
);

/** The organisation's people, or those of a caller: to pick one, to pick many, or only to read. */
export function UsersSelectionListView({ navigation, route }: ScreenProps<'USER_SELECTION_LIST'>) {
  const {
    multiUserSelection = false,
    restrictToMyUsers,
    customUsersList = {},
    ...params
  } = route.params ?? {};
  const { apiUrl, apiParams, filterUsersList, disableUserOnPress } = customUsersList;
  const [searchText, setSearchText] = useState('');
  const [userFieldFilters, setUserFieldFilters] = useState<UserFieldFilter[]>([]);
  const search: UserSearch = { searchString: searchText, userFieldFilters, restrictToMyUsers, apiParams };

  const list = usePagedList<ListedUser>({
    key: ['userSelection', AppHelper.getAppUser().userId, apiUrl, search],
    loadPage: ({ page }) => fetchSearchUsers(search, page, apiUrl),
    getId: keyOf,
  });
  const users: ListedUser[] = filterUsersList ? filterUsersList(list.items, customUsersList) : list.items;
  const isLoadingOn = useLoadOn(list, users.length < Math.min(ENOUGH_ROWS, list.totalCount ?? 0));

  const totalUserCount = list.totalCount ?? 0;
  const selection = useUserSelection({
    selectedUsers: params.selectedUsers ?? [],
    maxCount: params.maxCountForUserSelection,
    search,
    users,
    totalCount: totalUserCount,
  });

  const onSearchChange = (text = '') => {
    if (text === searchText) return;
    selection.leaveSearch();
    setSearchText(text);
  };
  const onFilterApply = (filters: UserFieldFilter[]) => {
    selection.leaveSearch();
    setUserFieldFilters(filters);
  };
  const userItemOnPress = useStableCallback((user: ListedUser) => {
    if (multiUserSelection) selection.toggle(user);
    else params.onUserSelection?.(user, navigation);
  });
  const onPressAddUsers = () =>
    selection.submit((userIds) => params.getSelectedUsers?.(userIds, navigation, customUsersList));

  const { chat, filter } = CurrentLanguage.Language;
  const draw = ({ item }: { item: ListedUser }) => (
    <UserSelectionRow
      userData={item}
      isMultiUserSelection={multiUserSelection}
      isSelected={selection.isUserSelected(item)}
      updateSelectedUserCollection={disableUserOnPress ? undefined : userItemOnPress}
      extraInfoRenderer={customUsersList.extraInfoRenderer}
      hideSecondaryInfo={customUsersList.hideSecondaryInfo}
    />
  );
  const nobody = () => {
    if (isLoadingOn) return placeholder();
    if (list.hasNextPageFailed) return <LoadFailureView retry={list.retryNextPage} />;
    return (
      <AppEmptyDataView
        isSVG
        icon={SvgAssets.usersEmptyVIEW}
        width={60}
        height={60}
        text={chat.emptyView.noUsersFoundText}
      />
    );
  };
  const people = () => {
    if (selection.isSelectingAll) return placeholder();
    if (users.length === 0) return nobody();
    return (
      <>
        {multiUserSelection && (
          <AppCheckBox
            isChecked={selection.isAllSelected}
            onPress={selection.onPressSelectAll}
            checkBoxColor={CurrentTheme.Theme.ACCENTCOLOR}
            showAnimation={false}
            rightText={`${filter.selectAll} (${totalUserCount})`}
            rightTextType={TextType.SEMIBOLD}
            style={styles.all}
            testID="select-all"
          />
        )}
        <List
          areRowsReused
          {...list}
          items={users}
          extraData={selection.selectedUserIds}
          keyExtractor={keyOf}
          renderItem={draw}
          onEndReachedThreshold={0.5}
          ItemSeparatorComponent={Separator}
        />
      </>
    );
  };

  const hasSelection = selection.selectedUserIds.length > 0;
  const isFirstLoad = list.loadingState === LoadingState.FETCHING;
  return (
    <View style={styles.screen}>
      <SearchInputView
        value={searchText}
        placeholderText={chat.searchUser}
        showLoadingMask
        onSubmit={onSearchChange}
        onClear={() => onSearchChange()}
        containerStyle={styles.search}
        testID="user-search"
      />
      <View style={styles.people}>
        <DataFetchAndDisplayPattern
          {...list}
          showFetchingMessage={placeholder}
          showEmptyData={nobody}
          showData={people}
        />
      </View>
      {multiUserSelection && (
        <AppButton
          buttonNeutral
          type={ButtonTypes.SUCCESS}
          title={chat.addUsers}
          textType={TextType.BOLD}
          disabled={!hasSelection || isFirstLoad || selection.isSelectingAll}
          onPress={onPressAddUsers}
          containerStyle={styles.add}
          testID="add-users"
        />
      )}
      <UserFieldFilterBar filterCount={userFieldFilters.length} onFilterApply={onFilterApply} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.WHITE },
  search: { height: 45, marginHorizontal: 16, marginVertical: 12, borderRadius: 8 },
  people: { flex: 1 },
  all: { paddingHorizontal: 16, paddingVertical: 10 },
  separator: { height: 1, marginStart: 16, backgroundColor: Theme.LIGHTGREY },
  add: { height: 46, borderRadius: 0 },
});
