import { useRef, useState } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppDropdown } from '../../../ui/AppDropdown';
import { AppDropdownButton } from '../../../ui/AppDropdownButton';
import { CardsWidget } from '../../../ui/cards/CardsWidget';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { useLoad } from '../../../ui/lists/useLoad';
import { useTrackLoadingTime } from '../../../ui/lists/useTrackLoadingTime';
import { getCollectionFilters, getFilteredLearningList } from './collectionFilter';
import { GlitrunLearningWidgetItemView } from './GlitrunLearningWidgetItemView';
import { type CourseCollection, fetchGlitrunLearningList } from './requests';

interface CollectionTypeFilterProps {
  filters: { id: number; display: string }[];
  selectedId: number;
  onFilterChange: (id: number) => void;
}

function CollectionTypeFilter({ filters, selectedId, onFilterChange }: CollectionTypeFilterProps) {
  const list = useRef<ModalBoxHandle>(null);
  const selected = filters.find(({ id }) => id === selectedId);
  if (!selected) return null;
  return (
    <>
      <AppDropdownButton
        text={selected.display}
        onPress={() => list.current?.open()}
        canRenderGradient={false}
        arrowColor={CurrentTheme.Theme.NEUTRALCOLOR}
        containerStyle={styles.filter}
        innerContainerStyle={styles.filterBox}
        textStyle={styles.filterText}
      />
      <AppDropdown
        modalRef={list}
        data={filters}
        modalStyle={styles.list}
        onItemSelect={({ id }) => {
          onFilterChange(id);
          list.current?.close();
        }}
      />
    </>
  );
}

interface GlitrunLearningWidgetProps {
  navigation: Navigation;
  title?: string;
  logInfo?: Record<string, any>;
}

/** One client's collections of courses: those open to everybody and those picked for the learner. */
export function GlitrunLearningWidget({ navigation, title, logInfo }: GlitrunLearningWidgetProps) {
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const [selectedId, setSelectedId] = useState(0);
  const load = useLoad<CourseCollection[]>({
    key: ['courseCollections'],
    load: async () => {
      startTrackLoadingTime();
      const { collections, serviceUrl } = await fetchGlitrunLearningList();
      endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return collections;
    },
  });
  const collections = load.data ?? [];
  return (
    <CardsWidget
      title={title || CurrentLanguage.Language.module.glitrunLearningTitle}
      load={load}
      filter={
        <CollectionTypeFilter
          filters={getCollectionFilters(collections)}
          selectedId={selectedId}
          onFilterChange={setSelectedId}
        />
      }
      stripKey={selectedId}
      cards={getFilteredLearningList(collections, selectedId).map((collection) => (
        <GlitrunLearningWidgetItemView key={collection.id} learner={collection} navigation={navigation} />
      ))}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  filter: { width: 'auto', alignSelf: 'stretch', marginHorizontal: 20, marginTop: 8 },
  filterBox: { backgroundColor: Theme.WHITE, borderWidth: 1, borderColor: Theme.BORDER },
  filterText: { color: Theme.TEXTCOLOR },
  list: { maxHeight: '70%' },
});
