import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { logFailure } from '../../models/logFailure';
import type { SkillLearnerDetails } from '../learningProgress';

function hasReachedTarget({ learningMinutes }: SkillLearnerDetails): boolean {
  return Boolean(learningMinutes) && (learningMinutes?.completed || 0) >= (learningMinutes?.target || 1);
}

/** `isCelebrating` is true once, when the learner first opens a skill whose learning target is reached. */
export function useCelebration(skillId: number, skill: SkillLearnerDetails | null | undefined) {
  const isFocused = useIsFocused();
  const [isCelebrating, setCelebrating] = useState(false);
  useEffect(() => {
    const assessmentId = skill?.skillAssessmentDetails?.assessmentId;
    if (!isFocused || !skill || assessmentId == null || !hasReachedTarget(skill)) return;
    const key = `${StorageHelper.keys.keyIsCelebrationShown}-${skillId}-${assessmentId}`;
    StorageHelper.getItemPromise<boolean>(key).then(
      (wasShown) => {
        if (wasShown === true) return;
        setCelebrating(true);
        void StorageHelper.setItem(key, true);
      },
      // If storage fails, don't celebrate: otherwise it would happen on every visit.
      (failure) => logFailure('MySkillsDetailView', failure),
    );
  }, [isFocused, skillId, skill]);
  return { isCelebrating, endCelebration: () => setCelebrating(false) };
}
