import { memo, type ReactNode } from 'react';
import { View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  isSharedValue,
  type SharedValue,
  useAnimatedStyle,
} from 'react-native-reanimated';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import {
  ACTIVE_CARD_SCALE,
  DIFFERENCE_BETWEEN_CARDS,
  NORMAL_SCALE,
  TOP_OFFSET_FOR_TIMER,
} from '../activityLayout';
import type { CardPlaces } from './cardPlaces';

export interface CardProps {
  index: number;
  /** The index of the card in view. */
  swiperIndex: number;
  totalNoOfCards: number;
  /** The carousel's scroll offset; a plain number leaves the card at its full width. */
  scrollY: SharedValue<number> | number;
  places: CardPlaces;
  isTopOffsetForTimerApplicable?: boolean;
  loadMinimal: boolean;
  loadMinimalSize: number;
  /** What the first card without content shows on either side. */
  loadMinimalLoader?: ReactNode;
  children: ReactNode;
}

/** Nobody sees this, but screen readers would skip a card that is entirely transparent. */
const UNSEEN = 0.02;

/**
 * A card narrows on its way out. Once it has left, it is invisible: otherwise, its shadow would still show
 * beside the current card.
 */
function useMotion({ scrollY, index, swiperIndex, places: { restOf } }: CardProps) {
  const isCurrent = index === swiperIndex;
  const [before, here, after] = [index - 1, index, index + 1].map((at) =>
    // There is no card before the first: take the same distance upwards, so that it narrows like the others.
    at < 0 ? -restOf(1) : restOf(at),
  );
  return useAnimatedStyle(() => {
    if (!isSharedValue<number>(scrollY)) return { opacity: 1, transform: [{ scaleX: ACTIVE_CARD_SCALE }] };
    const y = scrollY.get();
    const scaleX = interpolate(
      y,
      [before, here, after],
      [NORMAL_SCALE, ACTIVE_CARD_SCALE, NORMAL_SCALE],
      Extrapolation.CLAMP,
    );
    const opacity = interpolate(
      y,
      [before, before + DIFFERENCE_BETWEEN_CARDS, after - DIFFERENCE_BETWEEN_CARDS, after],
      [UNSEEN, 1, 1, UNSEEN],
      Extrapolation.CLAMP,
    );
    return { opacity: isCurrent ? 1 : opacity, transform: [{ scaleX }] };
  }, [scrollY, before, here, after, isCurrent]);
}

function ScaledPanel(props: CardProps) {
  const { index, isTopOffsetForTimerApplicable, children } = props;
  const motion = useMotion(props);
  const paddingTop = index > 0 && isTopOffsetForTimerApplicable ? TOP_OFFSET_FOR_TIMER : 0;
  return (
    <Animated.View
      testID="carousel-card"
      style={[CommonStyles.shadowView, styles.panel, { paddingTop }, motion]}
    >
      {children}
    </Animated.View>
  );
}

/** How far the card is beyond those with content: 0 if it has content itself. */
function distanceBeyond({ index, swiperIndex, totalNoOfCards, loadMinimal, loadMinimalSize }: CardProps) {
  if (!loadMinimal || totalNoOfCards <= loadMinimalSize) return 0;
  return Math.max(0, Math.abs(index - swiperIndex) - loadMinimalSize);
}

const isEmpty = (card: CardProps) => distanceBeyond(card) > 1;

function hasSamePlace(one: CardProps, other: CardProps) {
  const [place, next] = [one, other].map(({ places, index }) => places.cardOf(index));
  return place.marginTop === next.marginTop && place.height === next.height;
}

/**
 * One card of a carousel. Far from the card in view, it has no content. Only the first empty card on either
 * side shows a loader: hundreds of loaders would keep the device busy.
 */
export const Card = memo(
  function Card(props: CardProps) {
    const { index, places } = props;
    const distance = distanceBeyond(props);
    const { marginTop, height } = places.cardOf(index);
    return (
      <View
        style={[
          styles.slot,
          index === 0 && styles.firstSlot,
          { height: marginTop + height, paddingTop: marginTop },
        ]}
      >
        {distance === 0 ? (
          <ScaledPanel {...props} />
        ) : (
          <View style={[styles.panel, styles.far]}>
            {distance === 1 &&
              (props.loadMinimalLoader ?? (
                <AppText type={TextType.SEMIBOLD}>{CurrentLanguage.Language.common.loadingCard}</AppText>
              ))}
          </View>
        )}
      </View>
    );
  },
  (before, now) => isEmpty(before) && isEmpty(now) && hasSamePlace(before, now),
);

const styles = AppStyleSheet.create({
  // In a browser, scrolling stops where a slot touches the upper edge.
  slot: { scrollSnapAlign: 'start', scrollSnapStop: 'always' } as object,
  firstSlot: { scrollMarginTop: 10 } as object,
  panel: { flex: 1, borderRadius: 5, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  far: { alignItems: 'center', justifyContent: 'center', transform: [{ scaleX: NORMAL_SCALE }] },
});
