import { createContext, useContext } from 'react';
import { View, type ViewProps } from 'react-native';
import { useFootInset } from './useFootInset';

/**
 * Whether something around a page, such as the main tabs, already keeps it clear of the system's bar at the
 * foot.
 */
export const FootIsClear = createContext(false);

/** A page that already ends above the system's bar, by its own style or by what follows it. */
export const ClearPage = ({ isClear = true, ...props }: ViewProps & { isClear?: boolean }) => (
  <FootIsClear value={isClear}>
    <View {...props} />
  </FootIsClear>
);

/** How much a page has to leave free at its foot for the system's bar. */
export function useFootRoom(): number {
  const inset = useFootInset();
  return useContext(FootIsClear) ? 0 : inset;
}
