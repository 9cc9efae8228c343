import { useEffect, useRef, useSyncExternalStore } from 'react';
import { useWindowDimensions } from 'react-native';
import { DeviceHelper } from '../../core/device/DeviceHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { pageFullScreen } from '../../platform/pageFullScreen';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { useBackPress } from '../../ui/useBackPress';
import { useInView } from '../../ui/useInView';
import type { VideoPlayback } from './VideoPlayback';

const { LANDSCAPE, PORTRAIT } = OrientationHelper.OrientationStates;
const TURN_TIME = 500;
/** Tablets and unfolded phones are at least this wide. People may hold them in landscape all the time. */
const LARGE = 600;
const ANDROID_16 = 36;

/** Ends the last lock to landscape, which outlives the player if another language opens. */
let endLock = () => {};

/**
 * On phones a video fills the screen in landscape, in browsers when the page is in full-screen mode. There is no
 * `change` where only people can turn the screen.
 */
export function useFullScreen({ onFullScreenChange, videoPlayer }: VideoPlayback) {
  const { width, height } = useWindowDimensions();
  const isPageOn = useSyncExternalStore(pageFullScreen.subscribe, pageFullScreen.isOn);
  const isFullScreen = pageFullScreen.isAvailable ? isPageOn : width > height;
  const isLarge = Math.min(width, height) >= LARGE;
  // Apps can't turn iPads or, since Android 16, any other large screens.
  const isTurnedByHand =
    !pageFullScreen.isAvailable &&
    (PlatformHelper.isiOS()
      ? PlatformHelper.isiPad()
      : isLarge && Number(PlatformHelper.version) >= ANDROID_16);
  const isAskedFor = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(
    () => () => {
      clearTimeout(timer.current);
      void pageFullScreen.exit();
      // Let tablets turn freely again. Phones go back to portrait when the activity closes.
      if (DeviceHelper.isTablet()) OrientationHelper.unlockOrientations();
    },
    [],
  );

  // While another screen covers the video, let it turn as the phone is held.
  const isInView = useInView();
  const wasInView = useRef(isInView);
  useEffect(() => {
    if (wasInView.current && !isInView) {
      isAskedFor.current = false;
      endLock();
    }
    wasInView.current = isInView;
  }, [isInView]);

  const change = async () => {
    clearTimeout(timer.current);
    onFullScreenChange();
    isAskedFor.current = !isFullScreen;
    if (isFullScreen) {
      await pageFullScreen.exit();
      timer.current = setTimeout(OrientationHelper.holdOrientation(PORTRAIT, false), TURN_TIME);
    } else {
      await pageFullScreen.enter(videoPlayer.current);
      endLock = OrientationHelper.holdOrientation(LANDSCAPE, false);
    }
  };
  useBackPress(() => {
    const canStaySideways = !pageFullScreen.isAvailable && isLarge;
    if (canStaySideways && !isAskedFor.current) return false;
    void change();
    return true;
  }, isFullScreen);
  return { isFullScreen, change: isTurnedByHand ? undefined : change };
}
