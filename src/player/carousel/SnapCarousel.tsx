import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { setInert } from '../../ui/setInert';
import { useNoClickAfterDrag } from '../../ui/useNoClickAfterDrag';
import { usePageWidth } from '../../ui/usePageWidth';

interface SnapCarouselProps {
  /** The page in the middle. When it changes, the carousel moves there. */
  index: number;
  /** A React key for each page. */
  keys: readonly string[];
  renderPage: (index: number) => ReactNode;
  pageWidth: number;
  canSwipe?: boolean;
  /** A swipe has chosen another page, which is still moving into place. */
  onSnapToItem?: (index: number) => void;
  /** A page has stopped in the middle, after a swipe or a new `index`. */
  onSettled?: (index: number) => void;
}

const MOVE = { duration: 300, easing: Easing.out(Easing.cubic) };
const SWIPE_START = 10;
/** A swipe faster than this turns the page even if it is short. In points a second. */
const FLICK = 400;
const RESISTANCE = 0.3;
/** Only this many pages on each side have content. */
const REACH = 2;

/** Pages side by side, narrower than the screen, so that their neighbours can be seen. */
export function SnapCarousel(props: SnapCarouselProps) {
  const { index, keys, pageWidth, canSwipe = true, onSnapToItem } = props;
  const margin = (usePageWidth() - pageWidth) / 2;
  const direction = LocalesHelper.isRTL() ? -1 : 1;
  const last = Math.max(keys.length - 1, 0);
  const position = useSharedValue(index);
  const target = useSharedValue(index);
  const area = useRef<ComponentRef<typeof View>>(null);
  useNoClickAfterDrag(area, SWIPE_START);

  const settle = (page: number) => props.onSettled?.(page);
  const snap = (page: number) => onSnapToItem?.(page);

  const follow = useEffectEvent(() => {
    if (target.get() === index) return;
    // Far pages are empty, so start the movement one page before the new one.
    const step = Math.sign(index - position.get());
    if (Math.abs(index - position.get()) > REACH) position.set(index - step);
    target.set(index);
    position.set(withTiming(index, MOVE, (isThere) => isThere && scheduleOnRN(settle, index)));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when another page is wanted
  useEffect(() => follow(), [index]);

  const gesture = usePanGesture({
    enabled: canSwipe && keys.length > 1,
    maxPointers: 1,
    activeOffsetX: [-SWIPE_START, SWIPE_START],
    failOffsetY: [-SWIPE_START, SWIPE_START],
    onUpdate: ({ translationX }) => {
      'worklet';
      const start = target.get();
      const next = start - (translationX * direction) / pageWidth;
      const within = Math.min(Math.max(next, 0, start - 1), last, start + 1);
      position.set(within + (next - within) * RESISTANCE);
    },
    onDeactivate: ({ translationX, velocityX }) => {
      'worklet';
      const start = target.get();
      const isFlick = Math.abs(velocityX) > FLICK && velocityX * translationX > 0;
      const isFar = Math.abs(translationX) > pageWidth / 2;
      const step = isFlick || isFar ? -Math.sign(translationX) * direction : 0;
      const next = Math.min(Math.max(start + step, 0), last);
      target.set(next);
      position.set(withTiming(next, MOVE, (isThere) => isThere && scheduleOnRN(settle, next)));
      if (next !== start) scheduleOnRN(snap, next);
    },
  });

  const place = useAnimatedStyle(
    () => ({ transform: [{ translateX: -position.get() * pageWidth * direction }] }),
    [position, pageWidth, direction],
  );
  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View ref={area} style={styles.window}>
        <Animated.View style={[styles.strip, { marginStart: margin, width: keys.length * pageWidth }, place]}>
          {keys.map((key, at) => (
            <View
              key={key}
              ref={(element) => {
                setInert(element, at !== index);
              }}
              accessibilityElementsHidden={at !== index}
              importantForAccessibility={at === index ? 'auto' : 'no-hide-descendants'}
              style={[{ width: pageWidth }, at !== index && styles.neighbour]}
            >
              {Math.abs(at - index) <= REACH && props.renderPage(at)}
            </View>
          ))}
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = AppStyleSheet.create({
  window: { flex: 1, alignSelf: 'stretch', overflow: 'hidden' },
  strip: { flex: 1, flexDirection: 'row' },
  neighbour: { pointerEvents: 'none' },
});
