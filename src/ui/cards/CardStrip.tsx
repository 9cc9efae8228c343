import { type ComponentRef, type ReactElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, StyleProp, ViewStyle } from 'react-native';
import { cardRow } from '../lists/cardRow';
import { RowScroll } from '../lists/RowScroll';
import { scrollToFirstCard } from '../lists/rowOffset';

/** Lets the parent scroll a strip back to its first card. */
export interface StripHandle {
  scrollToIndex(to: { index: 0; animated?: boolean }): void;
}

interface CardStripProps {
  cards: ReactElement[];
  contentStyle?: StyleProp<ViewStyle>;
  /** Called with the handle when the strip appears, and with null when it goes. */
  onRendered?: (rendered: { listRef: StripHandle | null }) => void;
}

const FIRST_CARDS = 3;

/** A row of cards to scroll through. The first ones are rendered before the rest. */
export function CardStrip({ cards, contentStyle, onRendered }: CardStripProps) {
  const [isWhole, setWhole] = useState(cards.length <= FIRST_CARDS);
  useEffect(() => {
    const frame = requestAnimationFrame(() => setWhole(true));
    return () => cancelAnimationFrame(frame);
  }, []);

  const view = useRef<ComponentRef<typeof ScrollView>>(null);
  const report = useEffectEvent((listRef: StripHandle | null) => onRendered?.({ listRef }));
  useEffect(() => {
    const listRef: StripHandle = {
      scrollToIndex: ({ animated }) => scrollToFirstCard(view.current, animated),
    };
    report(listRef);
    return () => report(null);
  }, []);

  return (
    <RowScroll ref={view} {...cardRow} contentContainerStyle={contentStyle}>
      {isWhole ? cards : cards.slice(0, FIRST_CARDS)}
    </RowScroll>
  );
}
