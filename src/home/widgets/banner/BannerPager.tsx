import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  AccessibilityInfo,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { deviceInfo } from '../../../platform/device';
import { inertWhen } from '../../../ui/inertWhen';
import { motionDuration } from '../../../ui/motion';
import { PagerDots } from '../../../ui/pager/PagerDots';
import { useInView } from '../../../ui/useInView';
import { useNoClickAfterDrag } from '../../../ui/useNoClickAfterDrag';

interface BannerPagerProps {
  count: number;
  renderPage: (index: number) => ReactNode;
  /** How many seconds a page stays. */
  timeout: number;
}

/** How far a press has to move to become a drag, in points. */
const DRAG_START = 6;

/** In browsers, a tap also moves the focus to the banner; on phones, only keys do. */
const isReachedByKeys = (target: unknown) => (target as Partial<Element>).matches?.(':focus-visible') ?? true;

/**
 * Platforms disagree on where a right-to-left row begins, so the row itself always runs from left to right.
 */
const withDirection = (direction: 'ltr' | 'rtl'): { style?: ViewStyle } =>
  deviceInfo.isBrowser ? ({ dir: direction } as object) : { style: { direction } };

/**
 * Runs only while the banner is in view. A component of its own, so that the pager doesn't re-render when
 * that changes.
 */
function Timer({ seconds, onEnd }: { seconds: number; onEnd: () => void }) {
  const isInView = useInView();
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    if (!isInView) return;
    const timer = setInterval(() => end(), seconds * 1000);
    return () => clearInterval(timer);
  }, [isInView, seconds]);
  return null;
}

/**
 * Pages that turn by themselves until the reader turns one or reaches them by keys, and that can be swiped in
 * a circle. For the circle, there is a copy of the last page before the first one, and a copy of the first
 * page after the last one; a pager that stops on a copy jumps to the original. It needs no gesture library,
 * so the home opens without loading one.
 */
export function BannerPager({ count, renderPage, timeout }: BannerPagerProps) {
  const pager = useRef<ComponentRef<typeof View>>(null);
  useNoClickAfterDrag(pager, DRAG_START);
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const window = useWindowDimensions();
  const [width, setWidth] = useState(window.width);
  const [current, setCurrent] = useState(0);
  const [isHeld, setHeld] = useState(false);
  /** Once the reader has taken over, the pages stay, so that people can read in peace. */
  const [isStopped, setStopped] = useState(false);
  /** The page to which the pager has last moved by itself, and whether that movement has begun. */
  const ownMove = useRef({ page: 0, hasBegun: false });

  const isRTL = LocalesHelper.isRTL();
  const copies = count > 1 ? 1 : 0;
  const slots = Array.from({ length: count + 2 * copies }, (_, slot) => (slot - copies + count) % count);
  if (isRTL) slots.reverse();
  /** `page` counts in reading direction; -1 and `count` are the copies. */
  const offsetOf = (page: number) => width * (isRTL ? count - 1 - page + copies : page + copies);
  const show = (page: number, animated: boolean) => {
    ownMove.current = { page: page % count, hasBegun: false };
    scroller.current?.scrollTo({ x: offsetOf(page), animated });
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: keeps the page when the width changes
  useEffect(() => show(current, false), [width]);

  const turn = async () => {
    // For people who asked for less motion, the pages don't turn by themselves.
    if (motionDuration(1) === 0) return;
    // Don't turn while VoiceOver may be reading a page, either: it would lose its place.
    if (PlatformHelper.isIosApp() && (await AccessibilityInfo.isScreenReaderEnabled().catch(() => false)))
      return;
    show(current + 1, true);
  };

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // A new window width moves the row before its pages have the new width, too.
    if (Math.abs(nativeEvent.layoutMeasurement.width - width) > 1) return;
    const { x } = nativeEvent.contentOffset;
    const slot = Math.round(x / width);
    const page = slots[slot];
    if (page === undefined) return;
    setCurrent(page);
    const isAtRest = Math.abs(x - slot * width) < 1;
    const move = ownMove.current;
    if (!isAtRest || page === move.page) move.hasBegun = true;
    // Before a movement begins, the row may still report the place that it leaves.
    if (!isAtRest || !move.hasBegun) return;
    if (page !== move.page) setStopped(true);
    if (Math.abs(x - offsetOf(page)) > 1) show(page, false);
  };

  const isNear = (page: number) => {
    const distance = Math.abs(page - current);
    return Math.min(distance, count - distance) <= 1;
  };
  // GREY4 is light, so that the dot of the current page stands out.
  const { GREY4, INFO } = CurrentTheme.Theme;
  return (
    <View
      ref={pager}
      onLayout={({ nativeEvent }) => nativeEvent.layout.width > 0 && setWidth(nativeEvent.layout.width)}
      onTouchStart={() => setHeld(true)}
      onTouchEnd={() => setHeld(false)}
      onTouchCancel={() => setHeld(false)}
      onFocus={({ target }) => isReachedByKeys(target) && setStopped(true)}
      style={styles.pager}
    >
      {/* The key restarts the timer for each page. */}
      {copies > 0 && !isHeld && !isStopped && (
        <Timer key={`${current} ${width}`} seconds={timeout} onEnd={() => void turn()} />
      )}
      <View {...withDirection('ltr')}>
        <ScrollView
          ref={scroller}
          horizontal
          pagingEnabled
          scrollEnabled={copies > 0}
          contentOffset={{ x: offsetOf(0), y: 0 }}
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={follow}
          onMomentumScrollEnd={follow}
        >
          {slots.map((page, slot) => {
            const isCopy = copies > 0 && (slot === 0 || slot === slots.length - 1);
            const isAside = isCopy || page !== current;
            return (
              <View key={slot} {...inertWhen(isAside)} style={{ width }}>
                <View {...withDirection(isRTL ? 'rtl' : 'ltr')}>{isNear(page) && renderPage(page)}</View>
              </View>
            );
          })}
        </ScrollView>
      </View>
      <PagerDots
        index={current}
        total={count}
        isHorizontal
        dot={<View style={[styles.dot, { backgroundColor: GREY4 }]} />}
        activeDot={<View style={[styles.dot, { backgroundColor: INFO }]} />}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  pager: { flex: 1 },
  dot: { width: 7, height: 7, marginTop: 3, marginHorizontal: 3, marginBottom: -25, borderRadius: 4 },
});
