import { useCallback } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { DashboardWidgetKeys } from '../../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { usePagedList } from '../../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { ModuleDetailsRow } from '../../cards/ModuleDetailsRow';
import { openTodoModule } from './openTodoModule';
import { fetchTodoListByModuleType, type TodoReply } from './requests';
import { useTodoContext } from './TodoContext';
import { TodoEmptyView } from './TodoEmptyView';
import { findTypeWithModules, type TodoType, todoTypes } from './todoCounts';

const PAGE_SIZE = 15;

const idOf = ({ moduleId }: LearnerModule) => moduleId;
const keyOf = (module: LearnerModule) => String(module.moduleId);

export const TodoPlaceholder = () => (
  <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} horizontal={false} numberOfItems={6} />
);

interface TodoTabScreenProps {
  type: TodoType;
  /** Opens the tab of another module type. */
  showType: (moduleType: number) => void;
}

/** The modules of one type that the learner still has to finish. */
export function TodoTabScreen({ type, showType }: TodoTabScreenProps) {
  const { state, dispatch, navigation, custom, mayMoveOn } = useTodoContext();
  const { sortBy, orderBy, searchText, selectedFilterSections, selectedFiltersCount, filterRound } = state;
  const { moduleType } = type;
  const question = { sortBy, orderBy, searchText, selectedFilterSections, moduleType, ...custom };

  const takeReply = (reply: TodoReply, totalCount: number | undefined) => {
    dispatch({ type: 'SET_FILTERS_APPLICABLE', filtersApplicable: reply.filtersApplicable });
    const counts = Object.fromEntries(todoTypes.map(({ count }) => [count, reply[count]])) as any;
    dispatch({ type: 'SET_MODULE_TYPE_COUNT', counts });
    const filled = totalCount === 0 && mayMoveOn.current ? findTypeWithModules(reply) : undefined;
    mayMoveOn.current = false;
    if (filled) showType(filled);
  };
  const list = usePagedList({
    key: ['todo', AppHelper.getAppUser().userId, question, filterRound],
    pageSize: PAGE_SIZE,
    getId: idOf,
    // Because `signal` is used here, a newer search or filter aborts this request.
    loadPage: async ({ offset, signal }) => {
      const reply = await fetchTodoListByModuleType({ ...question, limit: PAGE_SIZE, offset });
      const totalCount = selectedFiltersCount > 0 ? reply.filteredCount : reply[type.count];
      if (!signal.aborted) takeReply(reply, totalCount);
      return { items: reply.pendingModules, totalCount };
    },
  });
  useRefreshEvents(['refreshTodo', 'removeUnEnrolledModule'], list.refreshInPlace);

  const drawRow = useCallback(
    ({ item }: { item: LearnerModule }) => (
      <ModuleDetailsRow
        rowData={item}
        showDueInfo
        showUnEnrollButton={item.canShowUnenroll()}
        fromToDoList
        onPress={() => openTodoModule(item, navigation)}
      />
    ),
    [navigation],
  );
  return (
    <DataFetchAndDisplayPattern
      {...list}
      error={undefined}
      showFetchingMessage={() => <TodoPlaceholder />}
      showEmptyData={() => <TodoEmptyView isNarrowed={searchText !== '' || selectedFiltersCount > 0} />}
      showData={() => (
        <List
          {...list}
          keyExtractor={keyOf}
          renderItem={drawRow}
          onEndReachedThreshold={0.7}
          nextPageText={CurrentLanguage.Language.module.fetchingView.toListLoading}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.content}
        />
      )}
    />
  );
}

const styles = AppStyleSheet.create({ content: { paddingVertical: 6 } });
