import { useEffect, useState } from 'react';
import { type Clip, openClip } from '../../../media/players/openClip';

/** Loads a sound as soon as `isWanted` is true, and closes it when the component unmounts. */
export function useCardSound(url: string, isWanted: boolean) {
  const [clip, setClip] = useState<Clip | null>(null);
  const [hasFailed, setHasFailed] = useState(false);
  const [wasWanted, setWasWanted] = useState(isWanted);
  if (isWanted && !wasWanted) setWasWanted(true);

  useEffect(() => {
    if (!wasWanted) return;
    const calledOff = new AbortController();
    let opened: Clip | null = null;
    openClip({ url, isLocalFile: false, signal: calledOff.signal }).then(
      (loaded) => {
        opened = loaded;
        setClip(loaded);
      },
      () => setHasFailed(true),
    );
    return () => {
      calledOff.abort();
      opened?.close();
    };
  }, [url, wasWanted]);
  return { sound: clip?.sound, hasFailed };
}
