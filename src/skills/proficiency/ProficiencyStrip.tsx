import { useEffect, useEffectEvent } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { CardStrip } from '../../ui/cards/CardStrip';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import type { MySkillsListProps } from '../MySkillsModulesWidget';
import { MySkillProficiencyRowItem } from './MySkillProficiencyRowItem';
import { MySkillRoleScore } from './MySkillRoleScore';
import { getPersonalizedSkillsForLearners } from './requests';
import { chooseForStrip } from './skillOrder';
import { useProficiencyAssessments } from './useProficiencyAssessments';

/** The dashboard's row with the learner's first skills, below the score for their role. */
export function ProficiencyStrip({ navigation, isEmpty, onRendered, logInfo }: MySkillsListProps) {
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const load = useLoad({
    key: ['mySkills', 'proficiencyStrip'],
    load: async () => {
      startTrackLoadingTime();
      const { skills, serviceUrl } = await getPersonalizedSkillsForLearners();
      if (logInfo) endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return chooseForStrip(skills);
    },
  });
  const { data, refresh } = load;
  const report = useEffectEvent((hasNone: boolean) => isEmpty?.(hasNone));
  useEffect(() => {
    if (data) report(data.length === 0);
  }, [data]);

  useRefreshEvents(['viewEnrolledSkills', 'refreshSkillList'], refresh);
  const { createSkillAssesment, openSkill } = useProficiencyAssessments(navigation);

  return (
    <>
      {ApplicationSettingsHelper.isRoleReadinessCardEnabled && <MySkillRoleScore />}
      <DataFetchAndDisplayPattern
        {...load}
        refresh={undefined}
        showFetchingMessage={() => <LoadingCards horizontal />}
        showOfflineNotAvailableMessage={() => <FailedCards horizontal retry={load.retry} />}
        showEmptyData={() => null}
        showData={() => (
          <CardStrip
            contentStyle={widgetStripStyle}
            onRendered={onRendered}
            cards={(data ?? []).map((skill) => (
              <MySkillProficiencyRowItem
                key={skill.skillId}
                horizontal
                rowData={skill}
                onPress={openSkill}
                createSkillAssesment={createSkillAssesment}
              />
            ))}
          />
        )}
      />
    </>
  );
}
