import { useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailure } from '../../core/showFailure';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { fetchSearchAllUsers, type ListedUser, type UserSearch } from './requests';

interface SelectionOptions {
  selectedUsers: number[];
  maxCount?: number;
  search: UserSearch;
  /** The people who are loaded, of `totalCount` that the search finds. */
  users: ListedUser[];
  totalCount: number;
}

/** Who is ticked in a list of people. A new search keeps the ticks, but switches "select all" off. */
export function useUserSelection({ selectedUsers, maxCount, search, users, totalCount }: SelectionOptions) {
  const [selectedUserIds, setSelectedUserIds] = useState(selectedUsers);
  const [isAllSelected, setAllSelected] = useState(false);
  const [isSelectingAll, setSelectingAll] = useState(false);
  const latest = useRef(0);

  const showMaximumLimitReachedAlert = () =>
    AppAlert.show({
      message: fillTerms(CurrentLanguage.Language.buzz.maxUsersConstrain, { count: maxCount }),
    });
  const isTooMany = (count: number) => maxCount !== undefined && count > maxCount;

  const selectAll = async () => {
    latest.current += 1;
    const asked = latest.current;
    let userIds = users.map(({ userId }) => userId);
    if (totalCount > userIds.length) {
      setSelectingAll(true);
      try {
        userIds = await fetchSearchAllUsers(search);
      } catch {
        if (asked !== latest.current) return;
        setSelectingAll(false);
        showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
        return;
      }
      if (asked !== latest.current) return;
      setSelectingAll(false);
    }
    setSelectedUserIds(userIds);
    setAllSelected(true);
  };

  return {
    selectedUserIds,
    isAllSelected,
    isSelectingAll,
    isUserSelected: ({ userId }: ListedUser) => selectedUserIds.includes(userId),
    /** Call this before the list shows other people. */
    leaveSearch() {
      latest.current += 1;
      setSelectingAll(false);
      setAllSelected(false);
    },
    onPressSelectAll() {
      if (isAllSelected) {
        setAllSelected(false);
        setSelectedUserIds([]);
      } else if (isTooMany(totalCount)) showMaximumLimitReachedAlert();
      else void selectAll();
    },
    toggle({ userId }: ListedUser) {
      setAllSelected(false);
      setSelectedUserIds((held) =>
        held.includes(userId) ? held.filter((one) => one !== userId) : [...held, userId],
      );
    },
    /** Passes the ticked people to `take`, unless there are too many. */
    submit(take: (userIds: number[]) => void) {
      if (isTooMany(selectedUserIds.length)) showMaximumLimitReachedAlert();
      else take(selectedUserIds);
    },
  };
}
