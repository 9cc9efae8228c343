import { useEffect, useEffectEvent, useMemo } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { type BuzzPostType, BuzzTypesTabNames } from '../../models/buzz/postTypes';
import type { ScreenProps } from '../../shell/registry';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { BuzzDataHelper } from '../BuzzDataHelper';
import { allowedTabsOf, namesOf } from './buzzTabs';
import { MultiTypeBuzzNavigator } from './MultiTypeBuzzNavigator';
import { MultiTypeBuzzTabContext } from './MultiTypeBuzzTabContext';

const hasNoFeed = (types: BuzzPostType[]) => allowedTabsOf(types).length === 0;

/** The social feed of organisations that tell posts, ideas and articles apart. */
export function MultiTypeBuzzTabItem({ navigation, route }: ScreenProps) {
  const { data, ...load } = useLoad({
    key: ['buzzPostTypes'],
    load: BuzzDataHelper.getBuzzPostTypes,
    isEmpty: hasNoFeed,
  });
  // Set when the user wants to see the post that they have just written.
  const canScrollToTop = route.params?.canScrollToTop === true && data !== undefined;
  const showNewPost = useEffectEvent(() => {
    navigation.setParams({ canScrollToTop: false });
    navigation.navigate(route.name, { screen: BuzzTypesTabNames.NORMAL, params: { canScrollToTop: true } });
  });
  useEffect(() => {
    if (canScrollToTop) showNewPost();
  }, [canScrollToTop]);

  const names = useMemo(() => namesOf(data ?? []), [data]);
  const { fetchingView, emptyView } = CurrentLanguage.Language.buzz;
  return (
    <DataFetchAndDisplayPattern
      {...load}
      error={undefined}
      showFetchingMessage={() => <LoadingMask text={fillTerms(fetchingView.loadingBuzz)} />}
      showEmptyData={() => <AppEmptyDataView text={fillTerms(emptyView.noBuzzText)} />}
      showData={() => (
        <MultiTypeBuzzTabContext.Provider value={names}>
          <MultiTypeBuzzNavigator allowedTabs={allowedTabsOf(data ?? [])} />
        </MultiTypeBuzzTabContext.Provider>
      )}
    />
  );
}
