import { ActivityLoader } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useFreeOrientation } from '../../useFreeOrientation';
import { getInteractiveActivityDetails } from '../requests';
import { PackagePlayer } from './PackagePlayer';

/** Plays packaged content: SCORM and xAPI packages, and animated presentations. */
export function InteractiveActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  return (
    <ActivityLoader player={props} load={getInteractiveActivityDetails}>
      {(open) => <PackagePlayer {...props} {...open} key={open.details.analyticsId} />}
    </ActivityLoader>
  );
}
