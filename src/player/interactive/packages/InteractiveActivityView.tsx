import { ActivityLoader } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { useFreeOrientation } from '../../useFreeOrientation';
import { getInteractiveActivityDetails } from '../requests';
import { PackagePlayer } from './PackagePlayer';

/** Packaged content: SCORM and xAPI packages, animated presentations. */
export function InteractiveActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  return (
    <ActivityLoader player={props} load={getInteractiveActivityDetails}>
      {(open) => <PackagePlayer {...props} {...open} key={open.details.analyticsId} />}
    </ActivityLoader>
  );
}
