import { createContext, useContext } from 'react';
import { View, type ViewProps } from 'react-native';
import { useBottomInset } from './useBottomInset';

/**
 * Whether something around a page, such as the main tabs, already keeps it clear of the system's bar at the
 * bottom.
 */
export const HasBottomPadding = createContext(false);

/** A page that already ends above the system's bar, by its own style or by what follows it. */
export const ClearPage = ({ isClear = true, ...props }: ViewProps & { isClear?: boolean }) => (
  <HasBottomPadding value={isClear}>
    <View {...props} />
  </HasBottomPadding>
);

/** How much a page has to leave free at its bottom for the system's bar. */
export function useBottomPadding(): number {
  const inset = useBottomInset();
  return useContext(HasBottomPadding) ? 0 : inset;
}
