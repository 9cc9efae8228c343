import { useEffect, useEffectEvent } from 'react';
import { useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { BackButton } from '../instructions/BackButton';
import type { AssessedSkill } from '../records';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { highestLevel } from '../state/assessmentState';
import { LevelRocket } from './LevelRocket';
import { RocketAnalogy } from './RocketAnalogy';
import { previewMessage } from './rocketMessages';
import { START_DELAY, useLadderPath, useLadderSize } from './useLadder';

/** Shows where the learner stands before an assessment. */
export function RocketPreview({ skillData }: { skillData: AssessedSkill }) {
  const { currentProficiencyLevel, targetProficiencyLevel, proficiencyScaleLevels } = skillData;
  const { leave } = useAssessmentStore();
  const { rowHeight } = useLadderSize(highestLevel(skillData));
  const path = useLadderPath();
  const lift = useSharedValue(0);
  const level = currentProficiencyLevel ?? 0;

  const climb = useEffectEvent(() => {
    if (level <= 0) return;
    lift.set(withDelay(START_DELAY, withTiming(level * rowHeight, { duration: level * 1000 })));
    path.fill({ filledThirds: 3 * level, litCircles: level + 1 }, START_DELAY);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again when the screen turns, as heights change
  useEffect(() => climb(), [rowHeight]);

  return (
    <RocketAnalogy
      message={previewMessage()}
      headerStyle={styles.message}
      backButton={<BackButton onPress={leave} buttonStyles={styles.back} />}
      proficiencyLevels={{
        current: currentProficiencyLevel,
        target: targetProficiencyLevel,
        careerTarget: null,
      }}
      proficiencyScaleLevels={proficiencyScaleLevels}
      path={path}
    >
      <LevelRocket lift={lift} />
    </RocketAnalogy>
  );
}

const styles = AppStyleSheet.create({
  back: { marginTop: 5, marginStart: 10 },
  message: { marginEnd: 48 },
});
