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

/** Adds to live classes whether the learner was there. True once that is known; the list doesn't wait. */
function useAttendance(modules: LearnerModule[] | undefined): boolean {
  const [known, setKnown] = useState<LearnerModule[]>();
  useEffect(() => {
    if (!modules) return;
    const classes = modules.filter((module) => module.isLiveModule());
    void LiveClassHelper.fetchLiveSessionDetails(classes, () => setKnown(modules));
  }, [modules]);
  return modules !== undefined && known === modules;
}

/** The modules that the signed-in learner has missed, latest first; of a certain period, if given. */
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
          // The attendance is written into the same module object: only a new key makes the row show it.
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
