import { useEffect, useState } from 'react';
import { AUTO_QUALITY, canChooseQuality, type StreamQuality } from '../../media/players/streamQuality';
import { fetchAdaptiveStreams } from './requests';

/** A stream that ends with pictures this small is not worth a choice. */
const SMALLEST = 360;

/** The qualities that a film can be watched in, asked for once it plays; null until they are known. */
export function useStreams(url: string, isVideoLoaded: boolean) {
  const [streams, setStreams] = useState<StreamQuality[] | null>(null);
  useEffect(() => {
    if (!isVideoLoaded || !canChooseQuality(url)) return;
    let isCurrent = true;
    fetchAdaptiveStreams(url)
      // The player adapts by itself all the same.
      .catch(() => [])
      .then((found) => isCurrent && setStreams([AUTO_QUALITY, ...found]));
    return () => {
      isCurrent = false;
    };
  }, [url, isVideoLoaded]);
  const canShowAdaptiveStreamingControls =
    streams !== null && (streams.at(-1)?.value ?? SMALLEST) >= SMALLEST;
  return { availableAdaptiveStreams: streams ?? [AUTO_QUALITY], canShowAdaptiveStreamingControls };
}
