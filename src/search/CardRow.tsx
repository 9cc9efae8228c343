import type { ReactNode } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView } from 'react-native';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { deviceInfo } from '../platform/device';
import { cardRow } from '../ui/lists/cardRow';

interface CardRowProps {
  children: ReactNode;
  onEndReached: () => void;
}

/**
 * Whether the end of the row is near. In right-to-left languages, phones measure the offset from the left,
 * but browsers from the start of the row.
 */
function isNearEnd({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) {
  const isCountedBack = LocalesHelper.isRTL() && !deviceInfo.isBrowser;
  const passed = Math.abs(contentOffset.x);
  const left = isCountedBack ? passed : contentSize.width - layoutMeasurement.width - passed;
  return left < layoutMeasurement.width / 2;
}

/** Search results in one row. Calls `onEndReached` when the learner has nearly scrolled to its end. */
export const CardRow = ({ children, onEndReached }: CardRowProps) => (
  <ScrollView
    horizontal
    {...cardRow}
    scrollEventThrottle={100}
    onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      if (isNearEnd(nativeEvent)) onEndReached();
    }}
  >
    {children}
  </ScrollView>
);
