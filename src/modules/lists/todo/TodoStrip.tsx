import { useEffect } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import type { Navigation } from '../../../core/Navigation';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys } from '../../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { FailedCards } from '../../../ui/cards/CardPlaceholders';
import { CardStrip, type StripHandle } from '../../../ui/cards/CardStrip';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { useLoad } from '../../../ui/lists/useLoad';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { ModuleDetailsRow } from '../../cards/ModuleDetailsRow';
import { openTodoModule } from './openTodoModule';
import { type CustomTodo, fetchTodoListByModuleType } from './requests';
import { TodoEmptyView } from './TodoEmptyView';

const MAX_IN_STRIP = 7;

export interface TodoStripProps extends CustomTodo {
  navigation: Navigation;
  /** Called with the number of modules to do, and with the handle of the strip. */
  onRendered?: (rendered: { count?: number; listRef?: StripHandle | null }) => void;
}

/** The first modules that the learner has to finish, for the dashboard. */
export function TodoStrip(props: TodoStripProps) {
  const { navigation, onRendered, customtodo, hasCustomTodo, customTodoSkills } = props;
  const custom = { customtodo, hasCustomTodo, customTodoSkills };
  const load = useLoad({
    key: ['todoStrip', AppHelper.getAppUser().userId, custom],
    load: () =>
      fetchTodoListByModuleType({
        limit: MAX_IN_STRIP,
        offset: 0,
        sortBy: ApplicationSettingsHelper.getDefaultMyTodoSortBy,
        orderBy: ApplicationSettingsHelper.getDefaultMyTodoSortOrder,
        ...custom,
      }),
    isEmpty: ({ pendingModules }) => pendingModules.length === 0,
  });
  useRefreshEvents(['refreshTodo', 'removeUnEnrolledModule'], load.refresh);

  const count = load.data?.totalCount;
  // biome-ignore lint/correctness/useExhaustiveDependencies: reports each new count once
  useEffect(() => {
    if (count !== undefined) onRendered?.({ count });
  }, [count]);

  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} horizontal />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal retry={load.retry} />}
      showEmptyData={() => <TodoEmptyView />}
      showData={() => (
        <CardStrip
          contentStyle={styles.strip}
          onRendered={onRendered}
          cards={(load.data?.pendingModules ?? []).map((module) => (
            <ModuleDetailsRow
              key={module.moduleId}
              rowData={module}
              showDueInfo
              showUnEnrollButton={module.canShowUnenroll()}
              fromDashboard
              onPress={() => openTodoModule(module, navigation)}
            />
          ))}
        />
      )}
    />
  );
}

const styles = AppStyleSheet.create({ strip: { gap: 13, paddingTop: 5, paddingHorizontal: 16 } });
