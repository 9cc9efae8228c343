import { useEffect, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LiveClassHelper } from '../../live/LiveClassHelper';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { ModuleDetailsRow } from '../../modules/cards/ModuleDetailsRow';
import type { ScreenProps } from '../../shell/registry';
import { useLoad } from '../../ui/lists/useLoad';
import { OwnModuleList } from './OwnModuleList';
import { getMissedModules } from './requests';

const nothing = () => {};

/** True once the modules know whether the learner was there; they are on show before that. */
function useAttendance(modules: LearnerModule[] | undefined): boolean {
  const [known, setKnown] = useState<LearnerModule[]>();
  useEffect(() => {
    if (!modules) return;
    const classes = modules.filter((module) => module.isLiveModule());
    void LiveClassHelper.fetchLiveSessionDetails(classes, () => setKnown(modules));
  }, [modules]);
  return modules !== undefined && known === modules;
}

/** What the learner has missed, the latest first. A period comes as `fromTimePeriod` and `toTimePeriod`. */
export function MissedModuleView({ route }: ScreenProps<'MAXED_SINGLE_WIDGET_VIEW'>) {
  const { fromTimePeriod, toTimePeriod } = route.params ?? {};
  const load = useLoad({
    key: ['missedModules', AppHelper.getAppUser().userId, fromTimePeriod, toTimePeriod],
    load: () => getMissedModules({ fromTimePeriod, toTimePeriod }),
  });
  const isAttendanceKnown = useAttendance(load.data);
  return (
    <OwnModuleList
      load={load}
      emptyText={CurrentLanguage.Language.module.emptyView.noMissedModulesText}
      extraData={isAttendanceKnown}
      renderRow={(module) => (
        <ModuleDetailsRow
          // The attendance is noted on the module itself.
          key={String(isAttendanceKnown)}
          rowData={module}
          showDueInfo={false}
          toIncludeSkillName
          fromCompletedModule={false}
          onPress={nothing}
        />
      )}
    />
  );
}
