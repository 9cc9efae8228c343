import { type ReactNode, use } from 'react';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { CoachingSkillsPlaceholder } from './CoachingSkillsPlaceholder';
import { PerformanceCoachingContext } from './PerformanceCoachingContext';

/** Shows its content once the reportee's skills have loaded. Without any, the coach can still add some. */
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
