import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { ClearPage, usePageInsets } from '../../ui/bottomPadding';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { CreatorListItem } from './CreatorListItem';
import { CreatorProfileDetails } from './CreatorProfileDetails';
import { defaultFilters } from './defaultFilters';
import { type CreatorDetails, getCreatorsList, withFollowing } from './requests';
import { useFollowing } from './useFollowing';

const PAGE_SIZE = 10;

const statusesIn = ([connections]: FilterCategory[]): number[] =>
  connections.options.filter(({ isSelected }) => isSelected).map(({ value }) => value);

/** The people who create modules. Learners can follow them and open their profiles. */
export function CreatorSpotlight({ navigation }: ScreenProps<'CREATOR_SPOTLIGHT'>) {
  const [categories, setCategories] = useState(defaultFilters);
  const [selected, setSelected] = useState<CreatorDetails | null>(null);
  const filters = useRef<ModalBoxHandle>(null);
  const profile = useRef<ModalBoxHandle>(null);
  const isFocused = useIsFocused();
  const screen = useWindowDimensions();
  const { bottom } = usePageInsets();

  const followingStatus = statusesIn(categories);
  /** Whom the learner has followed or unfollowed: the server's filtered list no longer has them. */
  const changed = useRef(new Set<number>());
  const list = usePagedList<CreatorDetails>({
    key: ['creators', followingStatus],
    getId: ({ userId }) => userId,
    loadPage: async ({ offset: count }) => {
      const offset = followingStatus.length === 1 ? Math.max(0, count - changed.current.size) : count;
      const { data, isTruncated } = await getCreatorsList({ offset, fetchCount: PAGE_SIZE, followingStatus });
      if (count === 0) changed.current.clear();
      return { items: data, hasMore: isTruncated };
    },
  });
  useRefreshEvents(['creatorsEconomy:refresh'], list.refreshInPlace);

  const { isFollowInProgress, follow } = useFollowing((userId, wasFollowing) => {
    if (!changed.current.delete(userId)) changed.current.add(userId);
    const update = (creator: CreatorDetails) =>
      creator.userId === userId ? withFollowing(creator, !wasFollowing) : creator;
    list.setItems((creators) => creators.map(update));
    setSelected((creator) => creator && update(creator));
  });

  // The profile closes when a module is opened from it, and opens again when the learner comes back.
  const isProfileOpen = selected !== null && isFocused;
  useEffect(() => {
    if (isProfileOpen) profile.current?.open();
    else profile.current?.close();
  }, [isProfileOpen]);

  const openModule = (moduleId: number) => {
    profile.current?.close();
    navigateToScreen(navigation, RouteNames.MODULE_DETAILS_VIEW, {
      moduleData: { moduleId },
      isFromNotification: true,
    });
  };

  const { creatorEconomy, module } = CurrentLanguage.Language;
  return (
    <ClearPage style={[styles.page, { paddingBottom: bottom }]}>
      <View style={styles.list}>
        <DataFetchAndDisplayPattern
          {...list}
          showFetchingMessage={() => <LoadingMask size={IndicatorSize.SMALL} />}
          showEmptyData={() => (
            <AppEmptyDataView
              text={followingStatus.length > 0 ? creatorEconomy.noResultsFound : fillTerms(module.noRequests)}
            />
          )}
          showData={() => (
            <List
              {...list}
              onEndReachedThreshold={0.7}
              keyExtractor={({ userId }) => String(userId)}
              contentContainerStyle={styles.rows}
              renderItem={({ item }) => (
                <CreatorListItem creator={item} onPress={setSelected} followOnPress={follow} />
              )}
            />
          )}
        />
      </View>
      <FilterSortButton
        showSort={false}
        filterCount={followingStatus.length}
        onPressFilterButton={() => filters.current?.open()}
      />
      <AppTwoLevelFilters
        forwardedRef={filters}
        categories={categories}
        multiSelectOptionEnabled
        canChangeExternally
        isClearAllEnabled={followingStatus.length > 0}
        levelOneStyle={{ height: FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
        onApply={(chosen) => {
          filters.current?.close();
          setCategories(chosen);
        }}
        onReset={() => setCategories(defaultFilters())}
        onCancel={() => filters.current?.close()}
      />
      <AppModalBox
        ref={profile}
        position="bottom"
        backButtonClose
        backdropColor={CurrentTheme.Theme.BLACK}
        onClose={() => {
          if (isFocused) setSelected(null);
        }}
        style={[styles.profile, { height: screen.height * 0.88 }]}
      >
        {selected && (
          <CreatorProfileDetails
            key={selected.userId}
            creator={selected}
            setCreatorDetails={(details) =>
              // The reply may come after the profile was closed.
              setSelected((held) =>
                held?.userId === selected.userId ? { ...details, userId: held.userId } : held,
              )
            }
            followOnPress={follow}
            isFollowInProgress={isFollowInProgress}
            closeButtonOnPress={() => setSelected(null)}
            moduleOnPress={openModule}
          />
        )}
      </AppModalBox>
    </ClearPage>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  list: { flex: 1 },
  rows: { paddingBottom: 16 },
  profile: { maxWidth: 640, overflow: 'hidden', backgroundColor: Theme.BACKGROUNDCOLOR },
});
