import { type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, {
  cancelAnimation,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { motionDuration } from '../../ui/motion';
import { useLater } from '../../ui/useLater';
import {
  BOTTOM_MARGIN_SCROLL_BAR,
  DELAY_ANIMATION_DURATION,
  HIDE_THUMB_PAGE_DURATION,
  THUMB_INITIAL_TRANSLATE_X,
  THUMB_SHOW_DURATION,
  THUMB_SIZE,
  THUMB_TRANSLATE_X,
  TOP_MARGIN_SCROLL_BAR,
} from '../activityLayout';

export interface ScrollThumbHandle {
  /** The thumb hides after some seconds, unless `autoHide` is false. */
  showThumb(autoHide?: boolean): void;
  /** Shows the thumb with the number of cards for a few seconds. */
  introduce(): void;
}

type Report = (place: [offset: number]) => void;

interface ScrollThumbViewProps {
  ref?: Ref<ScrollThumbHandle>;
  /** The index of the card in view. */
  index: number;
  totalNoOfCards: number;
  scrollY: SharedValue<number>;
  /** The scroll offset of the last card. */
  lastOffset: number;
  areaHeight: number;
  // These get the scroll offset that belongs to the thumb's position.
  onScrollThumbActive?: Report;
  onScrollThumbMoving?: Report;
  onScrollThumbRelease?: Report;
}

const LABEL_FADE = 150;
/**
 * The device's "reduce motion" would skip these animations with their delays, and the thumb would vanish at
 * once. `motionDuration` shortens only the movement.
 */
const NEVER_REDUCE = ReduceMotion.Never;
const during = (duration: number) => ({ duration: motionDuration(duration), reduceMotion: NEVER_REDUCE });

/** A thumb that shows the number of the current card. Dragging it scrolls quickly through many cards. */
export function ScrollThumbView(props: ScrollThumbViewProps) {
  const { index, totalNoOfCards, scrollY, lastOffset, areaHeight } = props;
  const track = Math.max(areaHeight - TOP_MARGIN_SCROLL_BAR - BOTTOM_MARGIN_SCROLL_BAR - THUMB_SIZE, 1);
  // The thumb hides beyond the right edge, in languages written from right to left beyond the left one.
  const direction = LocalesHelper.isRTL() ? -1 : 1;
  const translationX = useSharedValue(THUMB_TRANSLATE_X);
  const translationY = useSharedValue(0);
  const startY = useSharedValue(0);
  const pageNumberOpacity = useSharedValue(0);
  const isScrollThumbActive = useSharedValue(false);
  const [isThumbShown, setIsThumbShown] = useState(false);

  const hide = () => setIsThumbShown(false);
  const showThumb = (autoHide = true) => {
    setIsThumbShown(true);
    cancelAnimation(translationX);
    cancelAnimation(pageNumberOpacity);
    const slideIn = withTiming(THUMB_INITIAL_TRANSLATE_X, during(THUMB_SHOW_DURATION));
    const leaving = during(HIDE_THUMB_PAGE_DURATION);
    if (!autoHide) {
      translationX.set(slideIn);
      pageNumberOpacity.set(withTiming(1, during(LABEL_FADE)));
      return;
    }
    const slideOut = withTiming(THUMB_TRANSLATE_X, leaving, (isFinished) => {
      'worklet';
      if (isFinished) scheduleOnRN(hide);
    });
    translationX.set(
      withSequence(NEVER_REDUCE, slideIn, withDelay(DELAY_ANIMATION_DURATION, slideOut, NEVER_REDUCE)),
    );
    pageNumberOpacity.set(withDelay(DELAY_ANIMATION_DURATION, withTiming(0, leaving), NEVER_REDUCE));
  };
  const later = useLater();
  const showUnlessDragged = (autoHide?: boolean) => {
    // While the thumb is dragged it is visible anyway, and must not hide.
    if (!isScrollThumbActive.get()) showThumb(autoHide);
  };
  useImperativeHandle(props.ref, () => ({
    showThumb: showUnlessDragged,
    introduce() {
      showUnlessDragged(false);
      later(showUnlessDragged, LABEL_FADE);
    },
  }));

  const offsetOf = (y: number) => {
    'worklet';
    return (y / track) * lastOffset;
  };
  const begin = (offset: number) => {
    showThumb(false);
    props.onScrollThumbActive?.([offset]);
  };
  const move = (offset: number) => props.onScrollThumbMoving?.([offset]);
  const end = (offset: number, isCanceled: boolean) => {
    if (!isCanceled) props.onScrollThumbRelease?.([offset]);
    showThumb(true);
  };
  const drag = usePanGesture({
    maxPointers: 1,
    onActivate: () => {
      'worklet';
      isScrollThumbActive.set(true);
      const y = lastOffset > 0 ? (scrollY.get() / lastOffset) * track : 0;
      startY.set(y);
      translationY.set(y);
      scheduleOnRN(begin, offsetOf(y));
    },
    onUpdate: (event) => {
      'worklet';
      const y = Math.min(Math.max(startY.get() + event.translationY, 0), track);
      translationY.set(y);
      scheduleOnRN(move, offsetOf(y));
    },
    onDeactivate: (event) => {
      'worklet';
      isScrollThumbActive.set(false);
      scheduleOnRN(end, offsetOf(translationY.get()), event.canceled);
    },
  });

  const place = useAnimatedStyle(() => {
    const y = lastOffset > 0 ? (scrollY.get() / lastOffset) * track : 0;
    return {
      transform: [
        { translateX: translationX.get() * direction },
        { translateY: isScrollThumbActive.get() ? translationY.get() : Math.min(Math.max(y, 0), track) },
      ],
    };
  }, [translationX, translationY, scrollY, isScrollThumbActive, lastOffset, track, direction]);
  const labelStyle = useAnimatedStyle(() => ({ opacity: pageNumberOpacity.get() }), [pageNumberOpacity]);

  return (
    <Animated.View style={[styles.track, place, !isThumbShown && styles.untouchable]}>
      <Animated.View style={[styles.label, labelStyle]}>
        <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={styles.labelText}>
          {`${index + 1} / ${totalNoOfCards}`}
        </AppText>
      </Animated.View>
      <GestureDetector gesture={drag} touchAction="none">
        <Animated.View style={styles.thumb} testID="carousel-thumb">
          <AppText type={TextType.SSEMIBOLD} allowFontScaling={false} style={styles.number}>
            {index + 1}
          </AppText>
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  track: {
    position: 'absolute',
    top: TOP_MARGIN_SCROLL_BAR,
    end: 0,
    zIndex: 3,
    flexDirection: 'row',
    alignItems: 'center',
    height: THUMB_SIZE,
    pointerEvents: 'auto',
  },
  untouchable: { pointerEvents: 'none' },
  label: {
    marginEnd: 10,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: Theme.BLACK80,
    pointerEvents: 'none',
  },
  labelText: { color: Theme.WHITE, writingDirection: 'ltr' },
  thumb: {
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopStartRadius: THUMB_SIZE / 2,
    borderBottomStartRadius: THUMB_SIZE / 2,
    backgroundColor: Theme.PRIMARYCOLOR,
    ...StyleSheet.flatten({ userSelect: 'none' as const }),
  },
  number: { color: Theme.WHITE },
});
