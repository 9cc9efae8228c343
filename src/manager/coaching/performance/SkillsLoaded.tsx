import { type ReactNode, use } from 'react';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { CoachingSkillsPlaceholder } from './CoachingSkillsPlaceholder';
import { PerformanceCoachingContext } from './PerformanceCoachingContext';

/** Its content once the reportee's skills are known; also without any there are some to add. */
export function SkillsLoaded({ children }: { children: ReactNode }) {
  const { skillLoadingState, retrySkills } = use(PerformanceCoachingContext);
  return (
    <DataFetchAndDisplayPattern
      loadingState={skillLoadingState}
      retry={retrySkills}
      showFetchingMessage={() => <CoachingSkillsPlaceholder />}
      showEmptyData={() => children}
      showData={() => children}
    />
  );
}
