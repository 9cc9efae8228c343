import { ActivityLoader } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { useFreeOrientation } from '../useFreeOrientation';
import { AssignmentPlayer } from './AssignmentPlayer';
import { getAssignment } from './requests';

/** Questions that the learner answers in their own words and files, and that people evaluate. */
export function AssignmentActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  return (
    <ActivityLoader player={props} load={getAssignment} needsConnection>
      {(open) => <AssignmentPlayer {...props} {...open} key={open.details.startTime.date} />}
    </ActivityLoader>
  );
}
