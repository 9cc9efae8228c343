import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Utilities } from '../../core/utilities/Utilities';
import type { MediaOptions, PickedFile } from '../../platform/pickers';
import { AppText } from '../../ui/AppText';
import { AppModalBox } from '../../ui/dialogs/AppModalBox';
import { LoadingMask } from '../../ui/LoadingMask';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { openStream, startFilm, takePhoto } from './browserMedia';

interface BrowserCameraProps {
  options: MediaOptions;
  /** Called with the photo or video, or with null when the user cancels. */
  onEnd: (file: PickedFile | null) => void;
  onError: (error: unknown) => void;
}

/** Takes one photo or video in a browser, like the camera screen of a phone. */
export function BrowserCamera({ options, onEnd, onError }: BrowserCameraProps) {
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

  const { common } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  return (
    <AppModalBox
      startOpen
      backButtonClose
      swipeToClose={false}
      backdropPressToClose={false}
      onClosed={() => onEnd(null)}
      style={styles.screen}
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
        <LoadingMask color={Theme.WHITE} style={styles.waiting} />
      )}
      <View style={styles.controls}>
        {isVideo && (
          <AppText accessibilityRole="timer" style={styles.time}>
            {Utilities.formatToTimeString((seconds ?? 0) * 1000)}
          </AppText>
        )}
        <Touchable
          onPress={press}
          disabled={!hasPicture}
          testID="browser-camera-shutter"
          accessibilityLabel={isRecording ? common.doneText : isVideo ? common.videoText : common.cameraText}
          style={styles.shutter}
        >
          <View style={[styles.button, isVideo && styles.record, isRecording && styles.stop]} />
        </Touchable>
      </View>
      <Touchable onPress={() => onEnd(null)} accessibilityLabel={common.closeText} style={styles.close}>
        <AppImage fontIcon renderOnlyIcon source={ImageAssets.cancelSVG} size={20} tintColor={Theme.WHITE} />
      </Touchable>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: {
    width: '100%',
    height: '100%',
    borderRadius: 0,
    overflow: 'hidden',
    backgroundColor: Theme.BLACK,
  },
  waiting: { backgroundColor: 'transparent' },
  controls: {
    position: 'absolute',
    bottom: 0,
    width: '100%',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 16,
    // A dark strip keeps the white controls visible on a white picture.
    backgroundColor: Theme.SCAN_BACKGROUND,
  },
  time: { color: Theme.WHITE, fontVariant: ['tabular-nums'] },
  shutter: {
    width: 72,
    height: 72,
    borderRadius: 36,
    borderWidth: 4,
    borderColor: Theme.WHITE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  button: { width: 56, height: 56, borderRadius: 28, backgroundColor: Theme.WHITE },
  record: { backgroundColor: Theme.ALERT },
  stop: { width: 28, height: 28, borderRadius: 6 },
  close: {
    position: 'absolute',
    top: 10,
    end: 10,
    width: 50,
    height: 50,
    borderRadius: 25,
    backgroundColor: Theme.SCAN_BACKGROUND,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
