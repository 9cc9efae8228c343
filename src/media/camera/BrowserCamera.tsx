import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { PickedFile } from '../../platform/pickers';
import { takeTurn } from '../../platform/playTurns';
import { LoadingMask } from '../../ui/LoadingMask';
import { openStream, startFilm, takePhoto } from './browserMedia';
import { CameraScreen, type OwnCameraProps } from './CameraScreen';

/** Takes one photo or video in a browser, like the camera screen of a phone. */
export function BrowserCamera({ options, onEnd, onError }: OwnCameraProps) {
  const isVideo = options.mediaType === 'video';
  const video = useRef<HTMLVideoElement>(null);
  const [stream, setStream] = useState<MediaStream | null>(null);
  /** The camera's stream opens before it delivers a picture; until then the shutter is disabled. */
  const [hasPicture, setHasPicture] = useState(false);
  const [seconds, setSeconds] = useState<number | null>(null);
  const endFilm = useRef<(() => Promise<PickedFile>) | null>(null);
  const isTaken = useRef(false);

  const fail = useEffectEvent(onError);
  const open = useEffectEvent(() => openStream(options));
  useEffect(() => {
    let opened: MediaStream | null = null;
    let isMounted = true;
    const close = () => {
      for (const track of opened?.getTracks() ?? []) track.stop();
    };
    open().then(
      (answer) => {
        opened = answer;
        if (isMounted) setStream(answer);
        else close();
      },
      (error) => isMounted && fail(error),
    );
    return () => {
      isMounted = false;
      close();
    };
  }, []);
  useEffect(() => {
    if (video.current) video.current.srcObject = stream;
  }, [stream]);

  const take = (picture: () => Promise<PickedFile>) => {
    if (isTaken.current) return;
    isTaken.current = true;
    picture().then(onEnd, onError);
  };
  const press = () => {
    if (!stream || !video.current) return;
    const element = video.current;
    if (!isVideo) take(() => takePhoto(element, options));
    else if (endFilm.current) take(endFilm.current);
    else {
      takeTurn();
      endFilm.current = startFilm(stream);
      setSeconds(0);
    }
  };

  const isRecording = seconds !== null;
  const tick = useEffectEvent(() => {
    const next = (seconds ?? 0) + 1;
    setSeconds(next);
    if (options.durationLimit && next >= options.durationLimit) press();
  });
  useEffect(() => {
    if (!isRecording) return;
    const timer = setInterval(() => tick(), 1000);
    return () => clearInterval(timer);
  }, [isRecording]);

  return (
    <CameraScreen
      isVideo={isVideo}
      seconds={seconds}
      isReady={hasPicture}
      onShutter={press}
      onClose={() => onEnd(null)}
    >
      {stream ? (
        <video
          ref={video}
          autoPlay
          playsInline
          muted
          onLoadedData={() => setHasPicture(true)}
          style={{ width: '100%', height: '100%', objectFit: 'cover' }}
        />
      ) : (
        <LoadingMask color={CurrentTheme.Theme.WHITE} style={styles.waiting} />
      )}
    </CameraScreen>
  );
}

const styles = AppStyleSheet.create({ waiting: { backgroundColor: 'transparent' } });
