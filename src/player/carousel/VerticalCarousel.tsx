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
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { useInsets } from '../../media/useInsets';
import { deviceInfo } from '../../platform/device';
import { LoadingMask } from '../../ui/LoadingMask';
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
import { useWheelTurns } from './useWheelTurns';

export interface VerticalCarouselHandle {
  /** To the card with this index. */
  scrollBy(index: number, animated?: boolean): void;
}

export interface VerticalCarouselProps
  extends Pick<CardSizes, 'headerOffset' | 'footerOffset' | 'cardVisibilityArea' | 'toReduceCardHeight'> {
  ref?: Ref<VerticalCarouselHandle>;
  /** One card each. */
  children?: ReactNode;
  defaultIndex?: number;
  /** Another card has come to rest. */
  onCardChanged?: (index: number) => void;
  /** Each time the carousel has moved on by more than a little. */
  onScroll?: (report: [offset: number, direction: ScrollDirection]) => void;
  scrollEnabled?: boolean;
  /** Nobody gets further by hand, however quickly they swipe; `scrollBy` does. */
  lastInReach?: number;
  canShowThumb?: boolean;
  /** Shows it once at the start, for cards that don't say themselves that there are more. */
  introducesCards?: boolean;
  /** With the device's insets; without it, the room that there is. */
  carouselHeight?: number;
  /** Leaves room for a timer at the top of every card but the first. */
  isTopOffsetForTimerApplicable?: boolean;
  /** Only cards near the current one have content. */
  loadMinimal?: boolean;
  /** How many on each side of it. */
  loadMinimalSize?: number;
  loadMinimalLoader?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
}

/** Rounded to the device's pixels, the scrolling may stop a little beside a card's place. */
const TOLERANCE = 2;

/** Nearly full-height cards, one below the other, through which one moves card by card. */
export function VerticalCarousel(props: VerticalCarouselProps) {
  const { defaultIndex = 0, scrollEnabled = true, canShowThumb = true, loadMinimal = true } = props;
  const { introducesCards = false } = props;
  const cards = Children.toArray(props.children);
  const count = cards.length;
  const insets = useInsets();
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

  /** Where it is on its way to. */
  const target = useRef(index);
  const scrollTo = (card: number, animated: boolean) => {
    target.current = Math.min(Math.max(card, 0), Math.max(count - 1, 0));
    scroller.current?.scrollTo({ y: restOf(target.current), animated });
  };
  const newest = useRef({ props, index, scrollTo });
  useEffect(() => {
    newest.current = { props, index, scrollTo };
  });
  useImperativeHandle(
    props.ref,
    () => ({ scrollBy: (card, animated = true) => newest.current.scrollTo(card, animated) }),
    [],
  );

  // A turned device has cards of another height: the current one stays in view.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the places matter, not who scrolls there
  useLayoutEffect(() => {
    // Nobody has scrolled: there is nothing to report.
    reportedY.set(restOf(index));
    scrollTo(index, false);
  }, [first, step]);
  // A browser leaves a swipe wherever it is once nobody may scroll any more.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only the lock matters, not who scrolls there
  useEffect(() => {
    if (deviceInfo.isBrowser && !scrollEnabled) scrollTo(target.current, true);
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
    newest.current.props.onScroll?.([offset, direction]);
    thumb.current?.showThumb();
  };
  const settle = (card: number) => {
    const { lastInReach = card } = newest.current.props;
    if (card > lastInReach && card !== target.current) {
      newest.current.scrollTo(lastInReach, true);
      return;
    }
    target.current = card;
    setIndex(card);
    newest.current.props.onCardChanged?.(card);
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
  // What the cards hold may change with anything that draws them anew.
  useEffect(() => {
    if (deviceInfo.isBrowser) reachCards(area.current as unknown as HTMLElement | null);
  });
  const moveTo = (card: number, animated: boolean) =>
    scrollTo(Math.min(card, props.lastInReach ?? card), animated);
  useWheelTurns(area, (step) => {
    if (scrollEnabled) moveTo(target.current + step, true);
  });

  // Behind another screen there is no room at all, and the place has to be kept.
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    layout.height > 0 && setRoom(layout.height);
  return (
    <View
      style={[
        styles.frame,
        {
          paddingTop: insets.top,
          paddingBottom: insets.bottom,
          paddingLeft: insets.left,
          paddingRight: insets.right,
        },
      ]}
    >
      <View ref={area} style={styles.area} onLayout={measure}>
        <Animated.ScrollView
          ref={scroller}
          onScroll={handleScroll}
          onContentSizeChange={finishPlacing}
          scrollEventThrottle={16}
          scrollEnabled={scrollEnabled}
          snapToOffsets={cards.map((_, card) => restOf(card))}
          disableIntervalMomentum
          decelerationRate="fast"
          bounces={false}
          overScrollMode="never"
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          testID="carousel-scroller"
          style={[styles.scroller, scrollEnabled && styles.snapping]}
          contentContainerStyle={[styles.list, props.contentContainerStyle]}
        >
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
          <View style={{ height: places.roomBelow }} />
        </Animated.ScrollView>
        {hasThumb && (
          <ScrollThumbView
            ref={thumb}
            index={index}
            totalNoOfCards={count}
            scrollY={scrollY}
            lastOffset={restOf(last)}
            areaHeight={room ?? screen.height}
            // Without steps in between: the thumb itself shows the way.
            onScrollThumbMoving={([offset]) => moveTo(nearestCard(offset, first, step), false)}
            onScrollThumbRelease={([offset]) => moveTo(nearestCard(offset, first, step), false)}
          />
        )}
        {!isPlaced && (
          <View style={styles.loader}>
            <LoadingMask />
          </View>
        )}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  frame: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  area: { flex: 1, overflow: 'hidden', backgroundColor: Theme.WHITE },
  scroller: { flex: 1 },
  // A browser's page keys go from card to card wherever cards snap, also where nobody may scroll.
  snapping: { scrollSnapType: 'y mandatory' } as object,
  list: {
    paddingTop: DIFFERENCE_BETWEEN_CARDS,
    paddingHorizontal: CAROUSEL_HORIZONTAL_PADDING,
    backgroundColor: Theme.WHITE,
  },
  loader: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.WHITE,
  },
});
