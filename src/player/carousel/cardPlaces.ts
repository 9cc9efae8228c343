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
  /** Includes the insets, like the window's height. */
  carouselHeight: number;
  /** The height that the device's bars cover. */
  insets: { top: number; bottom: number };
  headerOffset?: number;
  footerOffset?: number;
  /** An additional gap above every card but the first. */
  cardVisibilityArea?: number;
  /** Makes every card lower by this height. */
  toReduceCardHeight?: number;
}

/** The places of a carousel's cards, and the scroll offsets at which it stops. */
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

  // A card's scroll offset is the end of the card before it, where its own gap begins.
  const first = pitch - toReduceCardHeight;
  const step = first + cardVisibilityArea;
  return {
    cardOf,
    /** The scroll distance from the first card to the second. `step` is the distance between all others. */
    first,
    step,
    /** The scroll offset at which a card stops. */
    restOf: (index: number) => (index <= 0 ? 0 : first + (index - 1) * step),
    /** Space below the last card, so that it can scroll up to its place like the others. */
    roomBelow: count > 1 ? footerOffset + toReduceCardHeight + DIFFERENCE_BETWEEN_CARDS : 0,
  };
}

export type CardPlaces = ReturnType<typeof cardPlaces>;

/** The card whose scroll offset is nearest. */
export function nearestCard(offset: number, first: number, step: number): number {
  'worklet';
  if (offset < first / 2) return 0;
  return 1 + Math.max(0, Math.round((offset - first) / step));
}
