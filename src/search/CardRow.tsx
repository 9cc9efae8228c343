import type { ReactNode } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView } from 'react-native';
import { LocalesHelper } from '../core/languages/LocalesHelper';
import { deviceInfo } from '../platform/device';
import { cardRow } from '../ui/lists/cardRow';

interface CardRowProps {
  children: ReactNode;
  onEndReached: () => void;
}

/** What is still to come, in either direction: phones count from the left, browsers from where the row begins. */
function isNearEnd({ contentOffset, contentSize, layoutMeasurement }: NativeScrollEvent) {
  const isCountedBack = LocalesHelper.isRTL() && !deviceInfo.isBrowser;
  const passed = Math.abs(contentOffset.x);
  const left = isCountedBack ? passed : contentSize.width - layoutMeasurement.width - passed;
  return left < layoutMeasurement.width / 2;
}

/** Results in one row, which tells when its end comes near. */
export const CardRow = ({ children, onEndReached }: CardRowProps) => (
  <ScrollView
    horizontal
    {...cardRow}
    keyboardShouldPersistTaps="handled"
    scrollEventThrottle={100}
    onScroll={({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
      if (isNearEnd(nativeEvent)) onEndReached();
    }}
  >
    {children}
  </ScrollView>
);
