import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { ModuleDetailsRow } from '../../modules/cards/ModuleDetailsRow';
import { navigateModuleItemToModule } from '../../shell/navigation/NavigationHelper';
import type { ScreenProps } from '../../shell/registry';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { OwnModuleList } from './OwnModuleList';
import { getEnrolledModules } from './requests';

/** The signed-in learner's enrolled modules, newest first; of a certain period, if one is given. */
export function LearnerAnalyticsViewOld({ navigation, route }: ScreenProps<'MAXED_SINGLE_WIDGET_VIEW'>) {
  const { fromTimePeriod, toTimePeriod } = route.params ?? {};
  const load = useLoad({
    key: ['enrolledModules', AppHelper.getAppUser().userId, fromTimePeriod, toTimePeriod],
    load: () => getEnrolledModules({ fromTimePeriod, toTimePeriod }),
  });
  useRefreshEvents(['refreshTodo'], load.refresh);
  return (
    <OwnModuleList
      load={load}
      emptyText={CurrentLanguage.Language.module.emptyView.noLearnerAnalyticsText}
      renderRow={(module) => (
        <ModuleDetailsRow
          rowData={module}
          showDueInfo
          toIncludeSkillName
          hideModuleInfo
          onPress={() => navigateModuleItemToModule(module, navigation)}
        />
      )}
    />
  );
}
