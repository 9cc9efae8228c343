import {
  Children,
  type ComponentRef,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import {
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { deviceInfo } from '../../platform/device';
import { LoadingMask } from '../../ui/LoadingMask';
import { scrollsToTop } from '../../ui/lists/scrollsToTop';
import { useInsets } from '../../ui/useInsets';
import { useLatest } from '../../ui/useLatest';
import { useSidePadding } from '../../ui/useSidePadding';
import {
  CAROUSEL_HORIZONTAL_PADDING,
  DIFFERENCE_BETWEEN_CARDS,
  DIRECTION_OFFSET,
  SCROLL_DIRECTION,
  type ScrollDirection,
} from '../activityLayout';
import { Card } from './Card';
import { type CardSizes, cardPlaces, nearestCard } from './cardPlaces';
import { reachCards } from './reachCards';
import { type ScrollThumbHandle, ScrollThumbView } from './ScrollThumbView';
import { CardScrollerContext, useCardScrollerOf } from './useCardScroller';
import { useWheelTurns } from './useWheelTurns';

export interface VerticalCarouselHandle {
  /** Scrolls to the card with this index. */
  scrollBy(index: number, animated?: boolean): void;
}

export interface VerticalCarouselProps
  extends Pick<CardSizes, 'headerOffset' | 'footerOffset' | 'cardVisibilityArea' | 'toReduceCardHeight'> {
  ref?: Ref<VerticalCarouselHandle>;
  /** Each child becomes a card. */
  children?: ReactNode;
  defaultIndex?: number;
  /** Called when another card has stopped in view. */
  onCardChanged?: (index: number) => void;
  /** Called whenever the carousel has scrolled by more than `DIRECTION_OFFSET`. */
  onScroll?: (report: [offset: number, direction: ScrollDirection]) => void;
  scrollEnabled?: boolean;
  /** The last card that swipes, the wheel and the thumb can reach, however quick they are. `scrollBy` may go further. */
  lastInReach?: number;
  canShowThumb?: boolean;
  /** Shows the scroll thumb for a moment at the start, if nothing else shows that there are more cards. */
  introducesCards?: boolean;
  /** Includes the device's insets. Left out, the carousel takes the height that it gets. */
  carouselHeight?: number;
  /** Leaves room for a timer at the top of every card but the first. */
  isTopOffsetForTimerApplicable?: boolean;
  /** Only cards near the current one have content. */
  loadMinimal?: boolean;
  /** How many cards on each side of the current one have content. */
  loadMinimalSize?: number;
  loadMinimalLoader?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Offsets are rounded to device pixels, so scrolling may stop this far from a card's place. */
const TOLERANCE = 2;

/** Cards below each other, nearly as high as the screen. Each swipe moves to the next one. */
export function VerticalCarousel(props: VerticalCarouselProps) {
  const { defaultIndex = 0, scrollEnabled = true, canShowThumb = true, loadMinimal = true } = props;
  const { introducesCards = false } = props;
  const cards = Children.toArray(props.children);
  const count = cards.length;
  const insets = useInsets();
  const sidePadding = useSidePadding();
  const screen = useWindowDimensions();
  const [room, setRoom] = useState<number | null>(null);
  const places = cardPlaces({
    totalNoOfCards: count,
    carouselHeight:
      props.carouselHeight ?? (room === null ? screen.height : room + insets.top + insets.bottom),
    insets,
    headerOffset: props.headerOffset,
    footerOffset: props.footerOffset,
    cardVisibilityArea: props.cardVisibilityArea,
    toReduceCardHeight: props.toReduceCardHeight,
  });
  const { first, step, restOf } = places;

  const [index, setIndex] = useState(() => Math.min(Math.max(defaultIndex, 0), Math.max(count - 1, 0)));
  const [isPlaced, setIsPlaced] = useState(index === 0);
  const scroller = useRef<ComponentRef<typeof Animated.ScrollView>>(null);
  const thumb = useRef<ScrollThumbHandle>(null);
  const scrollY = useSharedValue(restOf(index));
  const reportedY = useSharedValue(restOf(index));
  const settledAt = useSharedValue(index);

  /** The card that the carousel is scrolling to. */
  const target = useRef(index);
  const scrollTo = (card: number, animated: boolean) => {
    target.current = Math.min(Math.max(card, 0), Math.max(count - 1, 0));
    scroller.current?.scrollTo({ y: restOf(target.current), animated });
  };
  const latest = useLatest({ props, index, scrollTo });
  useImperativeHandle(
    props.ref,
    () => ({ scrollBy: (card, animated = true) => latest.current.scrollTo(card, animated) }),
    [],
  );

  // Cards get another height when the device is turned. Scroll so that the current one stays in view.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when the cards' places change
  useLayoutEffect(() => {
    // Don't report this to `onScroll`: the learner hasn't scrolled.
    reportedY.set(restOf(index));
    scrollTo(index, false);
  }, [first, step]);
  // If scrolling gets locked during a swipe, finish the swipe: otherwise, the carousel would stay between two
  // cards. Not before a phone has jumped to the card that it opens with: the learner would see the way there.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when the lock changes
  useEffect(() => {
    if (!scrollEnabled && (isPlaced || deviceInfo.isBrowser)) scrollTo(target.current, true);
  }, [scrollEnabled]);
  const finishPlacing = () => {
    if (isPlaced) return;
    scrollTo(index, false);
    setIsPlaced(true);
  };

  const hasThumb = canShowThumb && count > 1;
  const isIntroduced = useRef(false);
  useEffect(() => {
    if (!introducesCards || !hasThumb || !isPlaced || isIntroduced.current) return;
    isIntroduced.current = true;
    thumb.current?.introduce();
  }, [introducesCards, hasThumb, isPlaced]);

  const report = (offset: number, direction: ScrollDirection) => {
    latest.current.props.onScroll?.([offset, direction]);
    thumb.current?.showThumb();
  };
  const settle = (card: number) => {
    const { lastInReach = card } = latest.current.props;
    if (card > lastInReach && card !== target.current) {
      latest.current.scrollTo(lastInReach, true);
      return;
    }
    target.current = card;
    setIndex(card);
    latest.current.props.onCardChanged?.(card);
  };
  const last = Math.max(count - 1, 0);
  const handleScroll = useAnimatedScrollHandler(
    {
      onScroll: ({ contentOffset: { y } }) => {
        scrollY.set(y);
        const travel = y - reportedY.get();
        if (Math.abs(travel) > DIRECTION_OFFSET) {
          reportedY.set(y);
          scheduleOnRN(report, y, travel > 0 ? SCROLL_DIRECTION.DOWN : SCROLL_DIRECTION.UP);
        }
        const card = Math.min(nearestCard(y, first, step), last);
        const rest = card === 0 ? 0 : first + (card - 1) * step;
        if (Math.abs(y - rest) > TOLERANCE || card === settledAt.get()) return;
        settledAt.set(card);
        scheduleOnRN(settle, card);
      },
    },
    [first, step, last],
  );

  const area = useRef<ComponentRef<typeof View>>(null);
  // Runs after every render, because the cards may have got or lost controls.
  useEffect(() => {
    if (deviceInfo.isBrowser) reachCards(area.current as unknown as HTMLElement | null);
  });
  const moveTo = (card: number, animated: boolean) =>
    scrollTo(Math.min(card, props.lastInReach ?? card), animated);
  const cardScroller = useCardScrollerOf(scrollEnabled, scrollY, (offset) => {
    const card = nearestCard(offset, first, step);
    if (Math.abs(offset - restOf(card)) > TOLERANCE) moveTo(card, true);
  });
  useWheelTurns(area, (step) => {
    if (scrollEnabled) moveTo(target.current + step, true);
  });

  // Behind another screen the height is 0. Ignore that, or the carousel would lose its place.
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    layout.height > 0 && setRoom(layout.height);
  return (
    <View
      style={[
        styles.frame,
        {
          paddingTop: insets.top,
          paddingBottom: insets.bottom,
          ...sidePadding,
        },
      ]}
    >
      <View ref={area} style={styles.area} onLayout={measure}>
        <Animated.ScrollView
          ref={scroller}
          onScroll={handleScroll}
          // A drag stops a scroll to another card, and may end at this card again.
          onScrollBeginDrag={() => {
            target.current = index;
          }}
          onContentSizeChange={finishPlacing}
          scrollEventThrottle={16}
          scrollEnabled={scrollEnabled}
          snapToOffsets={cards.map((_, card) => restOf(card))}
          disableIntervalMomentum
          // On iPhones, `disableIntervalMomentum` does nothing here: a hard flick would skip a card.
          decelerationRate={PlatformHelper.isiOS() ? 0 : 'fast'}
          bounces={false}
          overScrollMode="never"
          scrollsToTop={scrollsToTop()}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          testID="carousel-scroller"
          style={[styles.scroller, scrollEnabled && styles.snapping]}
          contentContainerStyle={[styles.list, props.contentContainerStyle]}
        >
          <CardScrollerContext value={cardScroller}>
            {cards.map((card, at) => (
              <Card
                key={at}
                index={at}
                swiperIndex={index}
                totalNoOfCards={count}
                scrollY={scrollY}
                places={places}
                isTopOffsetForTimerApplicable={props.isTopOffsetForTimerApplicable}
                loadMinimal={loadMinimal}
                loadMinimalSize={props.loadMinimalSize ?? 3}
                loadMinimalLoader={props.loadMinimalLoader}
              >
                {card}
              </Card>
            ))}
          </CardScrollerContext>
          <View style={{ height: places.roomBelow }} />
        </Animated.ScrollView>
        {hasThumb && (
          <ScrollThumbView
            ref={thumb}
            index={index}
            totalNoOfCards={count}
            scrollY={scrollY}
            lastOffset={restOf(last)}
            // Cards above a footer have their buttons there, which the thumb must not cover.
            areaHeight={(room ?? screen.height) - (props.footerOffset ?? 0)}
            // Don't animate: the cards have to keep up with the thumb.
            onScrollThumbMoving={([offset]) => moveTo(nearestCard(offset, first, step), false)}
            onScrollThumbRelease={([offset]) => moveTo(nearestCard(offset, first, step), false)}
          />
        )}
        {!isPlaced && <LoadingMask style={styles.loader} />}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  frame: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  area: { flex: 1, overflow: 'hidden', backgroundColor: Theme.WHITE },
  scroller: { flex: 1 },
  // Only where scrolling is allowed: with snapping, a browser's Page Up and Page Down keys would still move
  // the cards.
  snapping: { scrollSnapType: 'y mandatory' } as object,
  list: {
    paddingTop: DIFFERENCE_BETWEEN_CARDS,
    paddingHorizontal: CAROUSEL_HORIZONTAL_PADDING,
    backgroundColor: Theme.WHITE,
  },
  loader: { ...StyleSheet.absoluteFill, backgroundColor: Theme.WHITE },
});
