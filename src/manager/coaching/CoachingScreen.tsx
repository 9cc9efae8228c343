import type { ScreenProps } from '../../shell/registry';
import { CoachingCreationView } from './creation/CoachingCreationView';
import { PerformanceCoachingView } from './performance/PerformanceCoachingView';

/** Coaching about KPI results has a form of its own; all other coaching is about the person's skills. */
export function CoachingScreen(props: ScreenProps<'COACHING_CREATION_VIEW'>) {
  const { coachingId, metricType } = props.route.params ?? {};
  return coachingId || metricType ? (
    <CoachingCreationView {...props} />
  ) : (
    <PerformanceCoachingView {...props} />
  );
}
