import { useEffect, useState } from 'react';
import { RefreshControl, type RefreshControlProps } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';

/** How long a refresh may take to begin after the pull, in milliseconds. */
const START_TIME = 300;

/**
 * Pull to refresh for any scroll view: `refreshControl={<AppRefreshControl refreshing onRefresh />}`. On
 * iPhones, the spinner shows only after a pull: to show it, they move the list, wherever it is scrolled to.
 */
export function AppRefreshControl({ refreshing, onRefresh, ...props }: RefreshControlProps) {
  const { ACCENTCOLOR } = CurrentTheme.Theme;
  const [isPulled, setPulled] = useState(false);
  useEffect(() => {
    if (!isPulled || refreshing) return;
    const timer = setTimeout(() => setPulled(false), START_TIME);
    return () => clearTimeout(timer);
  }, [isPulled, refreshing]);
  return (
    <RefreshControl
      colors={[ACCENTCOLOR]}
      tintColor={ACCENTCOLOR}
      {...props}
      refreshing={PlatformHelper.isiOS() ? isPulled : refreshing}
      onRefresh={() => {
        setPulled(true);
        void onRefresh?.();
      }}
    />
  );
}
