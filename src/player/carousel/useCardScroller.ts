import { createContext, useContext, useMemo } from 'react';
import type { ScrollViewProps } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import { useLater } from '../../ui/useLater';
import { useLatest } from '../../ui/useLatest';

type CardScroller = Pick<ScrollViewProps, 'nestedScrollEnabled' | 'onScrollEndDrag'>;

export const CardScrollerContext = createContext<CardScroller>({ nestedScrollEnabled: true });

/**
 * Props for a scroll view within a card. On Android, a drag past its end also moves the carousel, even a
 * locked one, and the carousel isn't notified when the finger lets go.
 */
export const useCardScroller = () => useContext(CardScrollerContext);

/** A carousel that hasn't moved for this long has stopped. In milliseconds. */
const STANDSTILL = 100;

/** What a carousel gives to its cards. After a drag within a card, `onStopped` gets the carousel's offset. */
export function useCardScrollerOf(
  canScroll: boolean,
  scrollY: SharedValue<number>,
  onStopped: (offset: number) => void,
): CardScroller {
  const latest = useLatest(onStopped);
  const later = useLater();
  return useMemo(
    () => ({
      nestedScrollEnabled: canScroll,
      onScrollEndDrag: () => {
        const offset = scrollY.get();
        // After a flick, the carousel moves on and stops at a card by itself.
        later(() => scrollY.get() === offset && latest.current(offset), STANDSTILL);
      },
    }),
    [canScroll, scrollY],
  );
}
