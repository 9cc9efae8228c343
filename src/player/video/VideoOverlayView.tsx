import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { Animated, type GestureResponderEvent, StyleSheet, useWindowDimensions, View } from 'react-native';
import { monotonicTime } from '../../core/dates/measuredTime';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { takeLostFocus } from '../../ui/dialogs/returnFocus';
import { hasNativeDriver, motionDuration } from '../../ui/motion';
import { AppImage } from '../../ui/pictures/AppImage';
import { setInert } from '../../ui/setInert';
import { Touchable } from '../../ui/Touchable';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { VIDEO_ALL_CONTROLS } from './constants';
import { PlaybackControlsView } from './PlaybackControlsView';
import { SeekBarControlsView } from './SeekBarControlsView';
import type { Controls } from './useControls';
import type { VideoActivity } from './VideoActivity';
import type { VideoPlayback } from './VideoPlayback';

interface VideoOverlayViewProps {
  playback: VideoPlayback;
  activityDetails: VideoActivity;
  controls: Controls;
  isFullScreen: boolean;
  onFullScreenChange?: () => void;
}

type Side = 'start' | 'end' | null;

const DOUBLE_TAP = 300;
const JUMP_SHOWS = 600;
/** Keeps the seek bar above the activity's footer. */
const ABOVE_FOOTER = 66;

/** A key press has no position, so it counts as a press in the middle. */
function sideOf(event: GestureResponderEvent, width: number): Side {
  const { pageX } = event.nativeEvent ?? event;
  const part = pageX ? pageX / width : 0.5;
  if (part > 1 / 3 && part < 2 / 3) return null;
  return part < 0.5 === LocalesHelper.isRTL() ? 'end' : 'start';
}

/**
 * A tap shows or hides the controls. A double tap jumps: back on the side where text lines start, forward on
 * the other side.
 */
function useTaps({ playback, controls }: VideoOverlayViewProps) {
  const { width } = useWindowDimensions();
  const last = useRef<{ side: Side; time: number }>({ side: null, time: 0 });
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [jumped, setJumped] = useState<Side>(null);
  useEffect(() => () => clearTimeout(timer.current), []);

  const press = (event: GestureResponderEvent) => {
    const side = sideOf(event, width);
    const time = monotonicTime();
    const isDouble = side !== null && side === last.current.side && time - last.current.time < DOUBLE_TAP;
    last.current = { side, time };
    clearTimeout(timer.current);
    if (isDouble && playback.get().isVideoLoaded) {
      controls.show();
      if (side === 'start') playback.onVideoBackward();
      else playback.onVideoForward();
      setJumped(side);
      timer.current = setTimeout(() => setJumped(null), JUMP_SHOWS);
      return;
    }
    setJumped(null);
    if (!controls.isShown) controls.show();
    else if (side === null) controls.hide();
    // Wait: this may be the first half of a double tap.
    else timer.current = setTimeout(controls.hide, DOUBLE_TAP);
  };
  return { jumped, press };
}

/** The layer above a video. It handles taps and shows the controls. */
export function VideoOverlayView(props: VideoOverlayViewProps) {
  const { playback, controls } = props;
  const { isShown } = controls;
  const { isVideoLoaded, isError } = playback.useOnly('isVideoLoaded', 'isError', 'questionIdToShow');
  const hasQuestion = playback.questionToShow !== undefined;
  const area = useRef<ComponentRef<typeof View>>(null);
  // When a question closes, the keyboard's focus goes to the video.
  useEffect(() => {
    if (hasQuestion) return () => takeLostFocus(area.current);
  }, [hasQuestion]);
  const { bottom } = useInsets();
  const sidePadding = useSidePadding();
  const { jumped, press } = useTaps(props);
  const [overlayOpacity] = useState(() => new Animated.Value(isShown ? 1 : 0));
  useEffect(() => {
    const { SHOW_OVERLAY_DURATION, HIDE_OVERLAY_DURATION } = VIDEO_ALL_CONTROLS;
    const fading = Animated.timing(overlayOpacity, {
      toValue: isShown ? 1 : 0,
      duration: motionDuration(isShown ? SHOW_OVERLAY_DURATION : HIDE_OVERLAY_DURATION),
      useNativeDriver: hasNativeDriver,
    });
    fading.start();
    return () => fading.stop();
  }, [isShown, overlayOpacity]);

  const { video } = CurrentLanguage.Language;
  return (
    <>
      <Touchable
        ref={area}
        noFeedback
        onPress={press}
        accessibilityLabel={isShown ? video.hideControls : video.showControls}
        testID="video-area"
        style={StyleSheet.absoluteFill}
      />
      <Animated.View
        ref={(element) => {
          setInert(element, !isShown);
        }}
        importantForAccessibility={isShown ? 'auto' : 'no-hide-descendants'}
        accessibilityElementsHidden={!isShown}
        style={[styles.layer, !isShown && styles.untouchable, { opacity: overlayOpacity }]}
      >
        <PlaybackControlsView
          playback={playback}
          isFullScreen={props.isFullScreen}
          onFullScreenChange={props.onFullScreenChange}
          onAnyUserAction={controls.show}
        />
        {isVideoLoaded && !isError && (
          <View style={[styles.seekBar, { bottom: bottom + ABOVE_FOOTER }, sidePadding]}>
            <SeekBarControlsView
              playback={playback}
              activityDetails={props.activityDetails}
              onSeekBarGrabbed={controls.hold}
            />
          </View>
        )}
      </Animated.View>
      {jumped && (
        <View style={[styles.jump, jumped === 'start' ? styles.atStart : styles.atEnd]}>
          <AppImage
            fontIcon
            renderOnlyIcon
            directionSense
            source={jumped === 'start' ? ImageAssets.audioBackward : ImageAssets.audioForward}
            size={32}
            tintColor={CurrentTheme.Theme.WHITE}
          />
          <AppText type={TextType.SBOLD} accessibilityLiveRegion="polite" style={styles.jumpText}>
            {jumped === 'start' ? video.backTen : video.forwardTen}
          </AppText>
        </View>
      )}
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    backgroundColor: ColorHelper(Theme.BLACK).alpha(0.5).css(),
    pointerEvents: 'box-none',
  },
  untouchable: { pointerEvents: 'none' },
  seekBar: { position: 'absolute', start: 0, end: 0 },
  jump: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: '33%',
    gap: 6,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  atStart: { start: 0 },
  atEnd: { end: 0 },
  jumpText: { color: Theme.WHITE, textAlign: 'center' },
});
