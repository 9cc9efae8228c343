import { useEffect, useEffectEvent } from 'react';
import { View } from 'react-native';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { CardStrip } from '../../ui/cards/CardStrip';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { ContentCollectionItem } from './ContentCollectionItem';
import type { ContentCollectionListViewProps } from './ContentCollectionListView';
import { openCollection } from './openCollection';
import { searchCollection } from './requests';

const COUNT = 5;
const HEIGHT = 280;

/** The dashboard's row with the collections that suit the learner best. */
export function CollectionStrip({
  navigation,
  isEmpty,
  onRendered,
  listContainer,
  logInfo,
}: ContentCollectionListViewProps) {
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const load = useLoad({
    key: ['contentCollectionStrip'],
    load: async () => {
      startTrackLoadingTime();
      const { items } = await searchCollection({
        searchText: '',
        offset: 0,
        fetchCount: COUNT,
        orderBy: 'recommendation',
        orderByType: 'desc',
        filters: [{}],
      });
      if (logInfo) endTrackLoadingTime({ ...logInfo });
      return items;
    },
  });
  useRefreshEvents(['refreshContentCollection'], load.refresh);
  const hasNone = load.data?.length === 0;
  const report = useEffectEvent(() => isEmpty?.(true));
  useEffect(() => {
    if (hasNone) report();
  }, [hasNone]);
  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => <LoadingCards horizontal height={HEIGHT} />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal height={HEIGHT} retry={load.retry} />}
      showEmptyData={() => null}
      showData={() => (
        <View style={listContainer}>
          <CardStrip
            contentStyle={widgetStripStyle}
            onRendered={onRendered}
            cards={load.data!.map((collection) => (
              <ContentCollectionItem
                key={collection.id}
                horizontal
                rowData={collection}
                onPress={() => openCollection(collection, navigation)}
              />
            ))}
          />
        </View>
      )}
    />
  );
}
