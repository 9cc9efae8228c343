import { useEffect, useEffectEvent, useState } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { MySkillsWidgetRoleTile } from '../assessments/MySkillsWidgetRoleTile';
import { SkillAssessmentProgressCard } from '../assessments/SkillAssessmentProgressCard';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { changeSkill, chooseForStrip, withProgress } from './mySkillRules';
import { getPersonalizedSkillsForLearners } from './requests';
import { SkillCardStrip } from './SkillCardStrip';
import { useManagerAssigned } from './useManagerAssigned';

/** The dashboard's row with the learner's first skills, below their role and their pending assessments. */
export function MySkillsStrip({ navigation, isEmpty, onRendered, logInfo }: MySkillsListProps) {
  const { isLXPProEnabled, isShowRoleTileInMySkills, isLXPGrowthEnabled, isDisableSkillAssessments } =
    ApplicationSettingsHelper;
  const hasRole = Boolean(isLXPProEnabled && isShowRoleTileInMySkills);
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const load = useLoad({
    key: ['mySkills', 'strip', hasRole],
    load: async () => {
      startTrackLoadingTime();
      const { skills, roleDetails, serviceUrl } = await getPersonalizedSkillsForLearners(hasRole);
      if (logInfo) endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return { skills: await withProgress(chooseForStrip(skills)), roleDetails };
    },
    isEmpty: ({ skills }) => skills.length === 0,
  });
  const isManagerAssigned = useManagerAssigned();
  const [isPushed, setPushed] = useState(false);

  const { data, refresh, setData } = load;
  const report = useEffectEvent((hasNone: boolean) => isEmpty?.(hasNone));
  useEffect(() => {
    if (data) report(data.skills.length === 0);
  }, [data]);

  useRefreshEvents(['viewEnrolledSkills', 'refreshSkillList', 'updateSkillProgress'], refresh);

  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => <LoadingCards horizontal />}
      showOfflineNotAvailableMessage={() => <FailedCards horizontal retry={load.retry} />}
      showEmptyData={() => null}
      showData={() => (
        <>
          {hasRole && data?.roleDetails?.role && (
            <MySkillsWidgetRoleTile roleDetails={data.roleDetails} navigation={navigation} />
          )}
          {isLXPGrowthEnabled && !isDisableSkillAssessments && (
            <SkillAssessmentProgressCard navigation={navigation} onAppear={() => setPushed(true)} />
          )}
          <SkillCardStrip
            navigation={navigation}
            skills={data?.skills ?? []}
            isManagerAssigned={isManagerAssigned}
            isPushed={isPushed}
            onRendered={onRendered}
            change={(skillId, changes) => {
              setData((held) => ({
                ...held,
                skills: chooseForStrip(changeSkill(held.skills, skillId, changes)),
              }));
              // A reload that started before this change would undo it: load again.
              if (load.isRefreshing) void refresh();
            }}
          />
        </>
      )}
    />
  );
}
