import {
  CARD_VISIBILITY_AREA,
  DIFFERENCE_BETWEEN_CARDS,
  FIRST_ITEM_PADDING,
  FOOTER_OFFSET,
  HEADER_OFFSET,
  LAST_ITEM_PADDING,
} from '../activityLayout';

export interface CardSizes {
  totalNoOfCards: number;
  /** As the window's height: with the insets. */
  carouselHeight: number;
  /** What the device covers above and below. */
  insets: { top: number; bottom: number };
  headerOffset?: number;
  footerOffset?: number;
  /** A further gap above every card but the first. */
  cardVisibilityArea?: number;
  /** Taken off every card. */
  toReduceCardHeight?: number;
}

/** Where the cards of a carousel lie, and where it rests. */
export function cardPlaces(sizes: CardSizes) {
  const { totalNoOfCards: count, carouselHeight, insets } = sizes;
  const { headerOffset = HEADER_OFFSET, footerOffset = FOOTER_OFFSET } = sizes;
  const { cardVisibilityArea = CARD_VISIBILITY_AREA, toReduceCardHeight = 0 } = sizes;
  const pitch = carouselHeight - cardVisibilityArea - DIFFERENCE_BETWEEN_CARDS - insets.top - insets.bottom;
  const gap = DIFFERENCE_BETWEEN_CARDS + cardVisibilityArea;

  const cardOf = (index: number) => {
    const isFirst = index === 0;
    const isLast = index === count - 1;
    const height =
      pitch -
      (isFirst ? FIRST_ITEM_PADDING + headerOffset : LAST_ITEM_PADDING) -
      (isLast ? footerOffset : 0) -
      toReduceCardHeight;
    return { marginTop: isFirst ? headerOffset : gap, height: Math.max(height, 0) };
  };

  // Where the first card ends the second one's gap begins, and so on.
  const first = pitch - toReduceCardHeight;
  const step = first + cardVisibilityArea;
  return {
    cardOf,
    /** The scroll offsets of the first step and of all others. */
    first,
    step,
    /** The scroll offset at which a card rests. */
    restOf: (index: number) => (index <= 0 ? 0 : first + (index - 1) * step),
    /** Room below the last card, so that it can come to rest like the others. */
    roomBelow: count > 1 ? footerOffset + toReduceCardHeight + DIFFERENCE_BETWEEN_CARDS : 0,
  };
}

export type CardPlaces = ReturnType<typeof cardPlaces>;

/** The card whose resting place is nearest. */
export function nearestCard(offset: number, first: number, step: number): number {
  'worklet';
  if (offset < first / 2) return 0;
  return 1 + Math.max(0, Math.round((offset - first) / step));
}
