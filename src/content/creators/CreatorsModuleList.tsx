import { type Ref, useImperativeHandle } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { CreatorModuleItem } from './CreatorModuleItem';
import { type CreatorDetails, type CreatorModule, getCreatorsModules } from './requests';

export interface CreatorsModuleListHandle {
  refresh(): void;
}

interface CreatorsModuleListProps {
  ref?: Ref<CreatorsModuleListHandle>;
  userId: number;
  /** Called with each loaded page, which also has the creator's current details. */
  setCreatorDetails: (details: CreatorDetails) => void;
  moduleOnPress: (moduleId: number) => void;
}

const PAGE_SIZE = 10;

/** The modules of one creator, two in a row. */
export function CreatorsModuleList(props: CreatorsModuleListProps) {
  const { ref, userId, setCreatorDetails, moduleOnPress } = props;
  const list = usePagedList<CreatorModule>({
    key: ['creatorModules', userId],
    getId: ({ moduleId }) => moduleId,
    loadPage: async ({ offset }) => {
      const { creatorDetails, data, isTruncated } = await getCreatorsModules({
        userId,
        offset,
        fetchCount: PAGE_SIZE,
      });
      if (creatorDetails) setCreatorDetails(creatorDetails);
      return { items: data, hasMore: isTruncated };
    },
  });
  const { refreshInPlace } = list;
  useImperativeHandle(ref, () => ({ refresh: () => void refreshInPlace() }), [refreshInPlace]);
  return (
    <View style={styles.list}>
      <DataFetchAndDisplayPattern
        {...list}
        refresh={undefined}
        showFetchingMessage={() => <LoadingMask size={IndicatorSize.SMALL} />}
        showEmptyData={() => (
          <AppEmptyDataView text={fillTerms(CurrentLanguage.Language.module.noRequests)} />
        )}
        showData={() => (
          <List
            {...list}
            refresh={undefined}
            numColumns={2}
            onEndReachedThreshold={0.7}
            keyExtractor={({ moduleId }) => String(moduleId)}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={styles.grid}
            renderItem={({ item }) => (
              <View style={styles.cell}>
                <CreatorModuleItem item={item} moduleOnPress={moduleOnPress} />
              </View>
            )}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  grid: { padding: 10 },
  cell: { padding: 6 },
});
