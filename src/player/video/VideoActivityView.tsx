import { useState } from 'react';
import { AUTO_QUALITY } from '../../media/players/streamQuality';
import { ActivityLoader } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { useFreeOrientation } from '../useFreeOrientation';
import { OpenVideo, type ViewingChoice } from './OpenVideo';
import { normalSpeed } from './playbackSpeeds';
import { getVideoActivityDetails } from './requests';

/** A video or audio file in the app's own player. */
export function VideoActivityView(props: ActivityPlayerProps) {
  useFreeOrientation();
  const [choice, setChoice] = useState<ViewingChoice>(() => ({
    speed: normalSpeed(),
    quality: AUTO_QUALITY,
    hasSeenEnd: false,
  }));
  return (
    <ActivityLoader player={props} load={getVideoActivityDetails}>
      {(open) => (
        <OpenVideo
          {...props}
          {...open}
          key={open.details.analyticsId}
          choice={choice}
          onChoose={(change) => setChoice((old) => ({ ...old, ...change }))}
        />
      )}
    </ActivityLoader>
  );
}
