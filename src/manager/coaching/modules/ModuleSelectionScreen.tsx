import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { LearningContentFilter } from '../../../search/learningContent/LearningContentFilter';
import type { ScreenProps } from '../../../shell/registry';
import { AppButton } from '../../../ui/AppButton';
import { BottomBar } from '../../../ui/BottomBar';
import { gridColumns } from '../../../ui/cards/gridColumns';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import { SortOptionsPopup } from '../../../ui/filters/SortOptionsPopup';
import { getSelectedFacetsFromFilters } from '../../../ui/filters/searchFacets';
import { LEARNING_CONTENT_SORT_KEYS } from '../../../ui/filters/sortKeys';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { usePagedList } from '../../../ui/lists/usePagedList';
import { findModules, type ModuleQuery } from './findModules';
import { ModuleGrid, NoModuleFound } from './ModuleGrid';
import { ModuleSelectionPreview } from './ModuleSelectionPreview';
import { ModuleToPick } from './ModuleToPick';
import { isPicked, moduleIdOf, type PickedModule, without } from './pickedModules';

const unfiltered = { contentFilters: [], moduleFilters: [] };

const atFirst: ModuleQuery = {
  ...unfiltered,
  searchText: '',
  sortBy: LEARNING_CONTENT_SORT_KEYS.RELEVANCE,
  sortDirection: 'asc',
};

/** Here a coach searches for modules and picks some. A new search keeps what is picked. */
export function ModuleSelectionScreen({ navigation, route }: ScreenProps<'MODULE_SELECTION_SCREEN'>) {
  const { modulesList = [], setModulesList, isNewSearchEnabled = false } = route.params ?? {};
  const [selection, setSelection] = useState<PickedModule[]>(modulesList);
  const [query, setQuery] = useState(atFirst);
  // Each card keeps its own mark. A new `start` makes new cards, which show what is picked now.
  const [start, setStart] = useState(0);
  const preview = useRef<ModalBoxHandle>(null);
  const sorts = useRef<ModalBoxHandle>(null);
  const hasCategories = useRef(false);

  const found = usePagedList<PickedModule>({
    key: ['modulesToCoach', isNewSearchEnabled, query, start],
    loadPage: async ({ offset }) => {
      const page = await findModules(query, offset, isNewSearchEnabled);
      if (!hasCategories.current) {
        hasCategories.current = true;
        navigation.setParams({ filterCategories: page.categories });
      }
      return page;
    },
    getId: moduleIdOf,
  });

  const ask = (change: Partial<ModuleQuery>) => setQuery((before) => ({ ...before, ...change }));
  const restart = () => setStart((before) => before + 1);
  const filter = (change: Pick<ModuleQuery, 'contentFilters' | 'moduleFilters'>) => {
    ask(change);
    restart();
  };
  const { coach, common, module } = CurrentLanguage.Language;
  const setUpHeader = useEffectEvent(() =>
    navigation.setParams({
      title: fillTerms(coach.creation.addModule),
      enableSearch: true,
      placeholderText: fillTerms(module.searchModule),
      onSubmit: (searchText: string) => ask({ searchText }),
      clearSearch: () => ask({ searchText: '' }),
      enableFilter: true,
      onFilterApply: (categories: FilterCategory[]) =>
        filter({
          contentFilters: LearningContentFilter.getFilteredContent(categories).learningContentFilters,
          moduleFilters: getSelectedFacetsFromFilters(categories),
        }),
      onFilterReset: () => filter(unfiltered),
      onClickSortIcon: () => sorts.current?.open(),
    }),
  );
  useEffect(() => setUpHeader(), []);

  const toggle = (entry: PickedModule) =>
    setSelection((before) => (isPicked(before, entry) ? without(before, entry) : [...before, entry]));

  const page = (content: ReactNode) => (
    <View style={styles.screen}>
      <View style={styles.results}>{content}</View>
      <BottomBar isBare isLast style={styles.buttons}>
        <AppButton
          buttonNeutral
          title={common.preview}
          onPress={() => selection.length > 0 && preview.current?.open()}
          touchableStyle={styles.button}
          containerStyle={styles.preview}
          textStyle={styles.previewText}
          testID="modules-preview"
        />
        <AppButton
          buttonNeutral
          title={`${fillTerms(coach.creation.addSelectedModules)}(${selection.length})`}
          onPress={() => {
            setModulesList?.(selection);
            navigation.goBack();
          }}
          touchableStyle={styles.button}
          testID="modules-add"
        />
      </BottomBar>
      <ModuleSelectionPreview
        forwardedRef={preview}
        selection={selection}
        navigation={navigation}
        onRemove={toggle}
        onClose={(hasChanged) => {
          preview.current?.close();
          if (hasChanged) restart();
        }}
      />
      <SortOptionsPopup
        ref={sorts}
        sortPosition="top"
        animationDuration={0}
        options={LearningContentFilter.getSortOptions()}
        sortBy={query.sortBy}
        onSelect={(sortBy: string) => ask({ sortBy, sortDirection: undefined })}
      />
    </View>
  );
  return (
    <DataFetchAndDisplayPattern
      loadingState={found.loadingState}
      retry={found.retry}
      showFetchingMessage={() => (
        <PlaceholderWidget
          widgetKey={PlaceholderWidgetKeys.EXPLORE_SEARCH_VIEW}
          horizontal={false}
          numberOfItems={gridColumns() === 3 ? 18 : 8}
          numberOfColumns={gridColumns()}
        />
      )}
      showEmptyData={() => page(<NoModuleFound />)}
      showData={() =>
        page(
          <ModuleGrid
            {...found}
            refresh={undefined}
            renderItem={({ item }) => (
              <ModuleToPick
                entry={item}
                navigation={navigation}
                isPicked={isPicked(selection, item)}
                onPress={() => toggle(item)}
              />
            )}
          />,
        )
      }
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  results: { flex: 1 },
  buttons: {
    flexDirection: 'row',
    gap: 12,
    padding: 16,
    borderTopWidth: 1,
    borderColor: Theme.BORDER4,
    backgroundColor: Theme.WHITE,
  },
  button: { flex: 1 },
  preview: {
    borderWidth: 1,
    borderColor: '#E5E5E5',
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  previewText: { color: Theme.PRIMARYCOLOR },
});
