import {
  Children,
  type ComponentRef,
  type ReactNode,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import {
  type LayoutChangeEvent,
  type StyleProp,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { isBrowserShortcut } from '../isBrowserShortcut';
import { InSwipedPage } from '../lists/RowScroll';
import { useBrowserEvent } from '../useBrowserEvent';
import { PageInView, useInView } from '../useInView';
import { useNoClickAfterDrag } from '../useNoClickAfterDrag';
import { useTouchAction } from '../useTouchAction';
import { PagerButtons } from './PagerButtons';
import { PagerDots, type PagerDotsProps } from './PagerDots';
import { SwipePage } from './SwipePage';
import { SWIPE_START, usePageTurning } from './usePageTurning';

export interface SwipePagerProps extends Omit<PagerDotsProps, 'index' | 'total' | 'isHorizontal'> {
  /** Each child is one page and fills the pager. */
  children?: ReactNode;
  horizontal?: boolean;
  /** After the last page comes the first one again, and before the first one the last. */
  loop?: boolean;
  /** The page shown first. */
  index?: number;
  onIndexChanged?: (index: number) => void;
  /** Shows dots, or what `renderPagination` returns. On by default. */
  showsPagination?: boolean;
  /** Draws something else in place of the dots. */
  renderPagination?: (index: number, total: number) => ReactNode;
  showsButtons?: boolean;
  prevButton?: ReactNode;
  nextButton?: ReactNode;
  /** Mounts only the current page and `loadMinimalSize` pages on each side of it. */
  loadMinimal?: boolean;
  loadMinimalSize?: number;
  /** Shown in place of a page that is not mounted. */
  loadMinimalLoader?: ReactNode;
  bounces?: boolean;
  autoplay?: boolean;
  /** Seconds. */
  autoplayTimeout?: number;
  /**
   * For viewers that fill the screen: in a browser, the pager focuses itself, so that the arrow keys turn
   * pages without a click first.
   */
  takesFocus?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/**
 * Trackpads keep sending wheel events after a swipe. Only after a pause this long, in milliseconds, does the
 * wheel turn another page.
 */
const WHEEL_REST = 150;

/** Keeps every drag from the views around. */
const dragHolder = {
  onStartShouldSetResponderCapture: () => true,
  onResponderTerminationRequest: () => false,
};

/** Shows its children as pages, one at a time. */
export function SwipePager({
  children,
  horizontal = true,
  loop = false,
  index: first = 0,
  onIndexChanged,
  loadMinimal = false,
  loadMinimalSize = 1,
  bounces = true,
  autoplay = false,
  autoplayTimeout = 5,
  showsPagination = true,
  ...props
}: SwipePagerProps) {
  const pages = Children.toArray(children);
  const count = pages.length;
  const screen = useWindowDimensions();
  // Before the first layout, use the window's size: it keeps the other pages out of sight.
  const [size, setSize] = useState<{ width: number; height: number } | null>(null);
  const { width, height } = size ?? screen;
  const direction = horizontal && LocalesHelper.isRTL() ? -1 : 1;
  const length = horizontal ? width : height;
  const area = useRef<ComponentRef<typeof View>>(null);
  // In browsers a mouse drag ends with a click, which would pause a video on the page.
  useNoClickAfterDrag(area, SWIPE_START);
  const { index, position, gesture, isHeld, turnBy } = usePageTurning({
    count,
    first,
    isHorizontal: horizontal,
    direction,
    length,
    isLooping: loop,
    bounces,
    onTurned: onIndexChanged,
  });

  const isInView = useInView();
  const isPlaying = autoplay && isInView && !isHeld;
  const goOn = useEffectEvent(() => turnBy(1));
  // biome-ignore lint/correctness/useExhaustiveDependencies: restarts for each page
  useEffect(() => {
    if (!isPlaying) return;
    const timer = setTimeout(() => goOn(), autoplayTimeout * 1000);
    return () => clearTimeout(timer);
  }, [isPlaying, autoplayTimeout, index]);

  const lastWheel = useRef(0);
  // Otherwise the browser starts to drag the picture itself, and the page doesn't turn.
  useBrowserEvent(area, 'dragstart', (event) => event.preventDefault());
  useBrowserEvent(area, 'wheel', (event) => {
    const [along, across] = horizontal ? [event.deltaX, event.deltaY] : [event.deltaY, event.deltaX];
    if (event.defaultPrevented || event.ctrlKey || Math.abs(along) <= Math.abs(across)) return;
    const hasRested = event.timeStamp - lastWheel.current > WHEEL_REST;
    lastWheel.current = event.timeStamp;
    const hasTurned = hasRested && turnBy(Math.sign(along) * direction);
    // Beyond the first picture, a browser would go back to the page before.
    if (!hasRested || hasTurned || (horizontal && count > 1)) event.preventDefault();
  });

  const { takesFocus = false } = props;
  const scrolling = horizontal ? 'pan-y' : 'pan-x';
  // Nothing scrolls around a full-screen viewer: after a swipe down, a browser would reload the page.
  useTouchAction(area, count < 2 ? 'auto' : takesFocus ? 'none' : scrolling);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the focus goes with the page that was left
  useEffect(() => {
    const element = area.current as unknown as HTMLElement | null;
    if (!takesFocus || !isInView || !deviceInfo.isBrowser || !element) return;
    const focused = document.activeElement;
    if (!element.contains(focused) || focused?.closest('[inert]')) element.focus({ preventScroll: true });
  }, [takesFocus, isInView, index]);

  const [back, on] = horizontal ? ['ArrowLeft', 'ArrowRight'] : ['ArrowUp', 'ArrowDown'];
  const handleKey = (event: KeyboardEvent) => {
    if (isBrowserShortcut(event)) return;
    const step = (event.key === on ? 1 : event.key === back ? -1 : 0) * direction;
    if (event.defaultPrevented || step === 0 || !turnBy(step)) return;
    event.preventDefault();
  };

  // Otherwise, swiped tabs would turn along with the pager. Not on phones: there, nothing in the pager could
  // be tapped any more.
  const isInSwipedPage = useContext(InSwipedPage);
  const holdsDrags = deviceInfo.isBrowser && isInSwipedPage && horizontal && count > 1;

  const distanceTo = (page: number) => {
    const distance = Math.abs(page - index);
    return loop ? Math.min(distance, count - distance) : distance;
  };
  const reach = loadMinimal ? loadMinimalSize : count;

  return (
    <View style={[styles.pager, props.style]} testID={props.testID}>
      <GestureDetector gesture={gesture}>
        <View
          ref={area}
          style={[styles.pages, takesFocus && styles.quiet]}
          onLayout={({ nativeEvent }: LayoutChangeEvent) => setSize(nativeEvent.layout)}
          {...(count > 1 && ({ tabIndex: 0, onKeyDown: handleKey } as object))}
          {...(holdsDrags && dragHolder)}
        >
          {pages.map((page, at) =>
            // Only the first unmounted page on each side can come into view: others need no loader.
            distanceTo(at) > reach + 1 ? null : (
              <SwipePage
                key={at}
                index={at}
                loopLength={loop ? count : 0}
                position={position}
                isHorizontal={horizontal}
                length={length * direction}
                isCurrent={at === index}
              >
                <PageInView value={isInView && at === index}>
                  {distanceTo(at) > reach ? props.loadMinimalLoader : page}
                </PageInView>
              </SwipePage>
            ),
          )}
        </View>
      </GestureDetector>
      {showsPagination &&
        (props.renderPagination ? (
          props.renderPagination(index, count)
        ) : (
          <PagerDots
            index={index}
            total={count}
            isHorizontal={horizontal}
            dotColor={props.dotColor ?? CurrentTheme.Theme.GREY4}
            activeDotColor={props.activeDotColor ?? CurrentTheme.Theme.ACCENTCOLOR}
            dot={props.dot}
            activeDot={props.activeDot}
            dotsBottom={props.dotsBottom}
          />
        ))}
      {props.showsButtons && (
        <PagerButtons
          onTurn={turnBy}
          hasPrevious={loop || index > 0}
          hasNext={loop || index < count - 1}
          previous={props.prevButton}
          next={props.nextButton}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  pager: { flex: 1, alignSelf: 'stretch' },
  pages: { flex: 1, overflow: 'hidden' },
  // No focus ring: the focused pager fills the whole screen.
  quiet: { outlineStyle: 'none' } as object,
});
