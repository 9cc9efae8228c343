import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { ArtifactsSearchResultItem } from '../../modules/cards/ArtifactsSearchResultItem';
import { LoadingMask } from '../../ui/LoadingMask';
import { cardRow } from '../../ui/lists/cardRow';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { ArtifactsAPIHelper } from './ArtifactsAPIHelper';

interface RelatedArtifactsViewProps {
  artifact: ArtifactModule;
  navigation: Navigation;
  defaultArtifactCount: number;
}

const CARD_HEIGHT = 280;
const CARD_WIDTH = 207;
const nothing = () => null;

/** A row of similar items. Hidden if there are none or if they can't be loaded. */
export function RelatedArtifactsView(props: RelatedArtifactsViewProps) {
  const { artifact, navigation, defaultArtifactCount } = props;
  const row = useRef<ListRef<ArtifactModule>>(null);
  const list = usePagedList<ArtifactModule>({
    key: ['similarArtifacts', artifact.moduleId],
    pageSize: defaultArtifactCount,
    getId: ({ moduleId }) => moduleId,
    loadPage: async ({ offset }) => {
      const { results } = await ArtifactsAPIHelper.getSimilarArtifact({
        moduleId: artifact.moduleId,
        skip: offset,
        defaultArtifactCount,
      });
      return results.map((record) => new ArtifactModule(record));
    },
  });
  const { loadingRelated, relatedTitle } = CurrentLanguage.Language.artifact;
  if (list.hasNextPageFailed) return null;
  return (
    <DataFetchAndDisplayPattern
      loadingState={list.loadingState}
      showFetchingMessage={() => <LoadingMask text={loadingRelated} style={styles.loading} />}
      showEmptyData={nothing}
      showOfflineNotAvailableMessage={nothing}
      showData={() => (
        <View style={styles.block}>
          <DashboardWidgetHeaderView
            title={relatedTitle}
            showCount={false}
            showRightSideButton={false}
            containerStyle={styles.header}
            onTitlePress={() => row.current?.scrollToOffset({ offset: 0, animated: true })}
          />
          <View style={styles.row}>
            <List
              ref={row}
              horizontal
              items={list.items}
              loadNextPage={list.loadNextPage}
              isLoadingNextPage={list.isLoadingNextPage}
              onEndReachedThreshold={0.7}
              {...cardRow}
              keyExtractor={({ moduleId }) => String(moduleId)}
              contentContainerStyle={styles.cards}
              renderItem={({ item }) => (
                <ArtifactsSearchResultItem
                  artifactItem={item}
                  itemHeight={CARD_HEIGHT}
                  navigation={navigation}
                  viewSource={ArtifactModule.ViewSource.RELATED}
                  containerStyle={styles.card}
                />
              )}
            />
          </View>
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  loading: { flex: 0, height: 120 },
  block: { gap: 8 },
  header: { minHeight: 30 },
  row: { height: CARD_HEIGHT + 16 },
  cards: { paddingHorizontal: 10, paddingBottom: 16 },
  card: { width: CARD_WIDTH, marginHorizontal: 6 },
});
