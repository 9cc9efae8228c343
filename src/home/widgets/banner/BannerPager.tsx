import { type ComponentRef, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { LocalesHelper } from '../../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { PagerDots } from '../../../media/PagerDots';
import { useInView } from '../../../media/useInView';
import { deviceInfo } from '../../../platform/device';
import { motionDuration } from '../../../ui/motion';
import { outOfReach } from '../../../ui/outOfReach';
import { useNoClickAfterDrag } from '../../../ui/useNoClickAfterDrag';

interface BannerPagerProps {
  count: number;
  renderPage: (index: number) => ReactNode;
  /** Seconds that a page stays. */
  timeout: number;
}

/** Where a press becomes a drag. */
const DRAG_START = 6;

/** A tap leaves the focus on the banner, too, which would stop it for good. */
const isReachedByKeys = (target: unknown) =>
  (target as Partial<Element>).matches?.(':focus-visible') ?? false;

/** Platforms disagree on where a row from right to left begins. So the row always runs from the left. */
const withDirection = (direction: 'ltr' | 'rtl'): { style?: ViewStyle } =>
  deviceInfo.isBrowser ? ({ dir: direction } as object) : { style: { direction } };

/** Runs only in view. The pager itself would draw all its pages anew whenever that changes. */
function Timer({ seconds, onEnd }: { seconds: number; onEnd: () => void }) {
  const isInView = useInView();
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    if (!isInView) return;
    const timer = setTimeout(() => end(), seconds * 1000);
    return () => clearTimeout(timer);
  }, [isInView, seconds]);
  return null;
}

/**
 * Pages that turn by themselves, once through, and follow the finger round and round: before the first stands a copy of the last, after the last one
 * of the first, and whoever arrives at a copy is moved to the page itself. It needs no gesture library, so the
 * home opens without one.
 */
export function BannerPager({ count, renderPage, timeout }: BannerPagerProps) {
  const pager = useRef<ComponentRef<typeof View>>(null);
  useNoClickAfterDrag(pager, DRAG_START);
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const window = useWindowDimensions();
  const [width, setWidth] = useState(window.width);
  const [current, setCurrent] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const [hasFocus, setFocus] = useState(false);
  /** Who has seen them all reads on in peace. */
  const turns = useRef(0);

  const isRTL = LocalesHelper.isRTL();
  const copies = count > 1 ? 1 : 0;
  const slots = Array.from({ length: count + 2 * copies }, (_, slot) => (slot - copies + count) % count);
  if (isRTL) slots.reverse();
  /** Counted in reading direction; -1 and `count` are the copies. */
  const offsetOf = (page: number) => width * (isRTL ? count - 1 - page + copies : page + copies);
  const show = (page: number, animated: boolean) =>
    scroller.current?.scrollTo({ x: offsetOf(page), animated });

  // biome-ignore lint/correctness/useExhaustiveDependencies: another width keeps the page
  useEffect(() => show(current, false), [width]);

  const turn = () => {
    // People who asked for less motion turn the pages themselves.
    if (turns.current >= count || motionDuration(1) === 0) return;
    turns.current++;
    show(current + 1, true);
  };

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { x } = nativeEvent.contentOffset;
    const slot = Math.round(x / width);
    const page = slots[slot];
    if (page === undefined) return;
    setCurrent(page);
    const isAtRest = Math.abs(x - slot * width) < 1;
    if (isAtRest && x !== offsetOf(page) && Math.abs(x - offsetOf(page)) > 1) show(page, false);
  };

  const isNear = (page: number) => {
    const distance = Math.abs(page - current);
    return Math.min(distance, count - distance) <= 1;
  };
  // Light, so that the dot of the page in front stands out.
  const { GREY4, INFO } = CurrentTheme.Theme;
  return (
    <View
      ref={pager}
      onLayout={({ nativeEvent }) => nativeEvent.layout.width > 0 && setWidth(nativeEvent.layout.width)}
      onTouchStart={() => setHeld(true)}
      onTouchEnd={() => setHeld(false)}
      onTouchCancel={() => setHeld(false)}
      onFocus={({ target }) => setFocus(isReachedByKeys(target))}
      onBlur={() => setFocus(false)}
      style={styles.pager}
    >
      {/* Each page stays for the whole time. A page that turned away would take the keyboard's focus along. */}
      {copies > 0 && !isHeld && !hasFocus && (
        <Timer key={`${current} ${width}`} seconds={timeout} onEnd={turn} />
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
              <View key={slot} {...outOfReach(isAside)} style={{ width }}>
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
