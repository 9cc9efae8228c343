import { useEffect } from 'react';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { OrientationHelper } from '../../../ui/OrientationHelper';
import { ActivityLoader } from '../../ActivityLoader';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { getYoutubeActivityDetails } from '../requests';
import { YoutubeVideo } from './YoutubeVideo';

/** A YouTube video that continues where the learner stopped. */
export function YoutubeActivityView(props: ActivityPlayerProps) {
  useEffect(() => {
    if (PlatformHelper.isAndroid()) {
      OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
    }
  }, []);
  return (
    <ActivityLoader player={props} load={getYoutubeActivityDetails} needsConnection leavesAtOnce>
      {(open) => <YoutubeVideo {...props} {...open} key={open.details.analyticsId} />}
    </ActivityLoader>
  );
}
