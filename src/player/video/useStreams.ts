import { useEffect, useState } from 'react';
import { AUTO_QUALITY, canChooseQuality, type StreamQuality } from '../../media/players/streamQuality';
import { fetchAdaptiveStreams } from './requests';

/** The learner can choose a quality only if the last one in the playlist is at least this high, in pixels. */
const MIN_HEIGHT = 360;

/** Loads the video's qualities once it plays, and returns whether the learner can choose one. */
export function useStreams(url: string, isVideoLoaded: boolean) {
  const [streams, setStreams] = useState<StreamQuality[] | null>(null);
  useEffect(() => {
    if (!isVideoLoaded || !canChooseQuality(url)) return;
    let isCurrent = true;
    fetchAdaptiveStreams(url)
      // Without this list the player still adapts the quality by itself.
      .catch(() => [])
      .then((found) => isCurrent && setStreams([AUTO_QUALITY, ...found]));
    return () => {
      isCurrent = false;
    };
  }, [url, isVideoLoaded]);
  const canShowAdaptiveStreamingControls =
    streams !== null && (streams.at(-1)?.value ?? MIN_HEIGHT) >= MIN_HEIGHT;
  return { availableAdaptiveStreams: streams ?? [AUTO_QUALITY], canShowAdaptiveStreamingControls };
}
