import { createContext, useContext } from 'react';
import { View, type ViewProps } from 'react-native';
import type { Edge } from 'react-native-safe-area-context';
import { useBottomInset } from './useBottomInset';
import { useInsets } from './useInsets';

/**
 * Whether something around a page, such as the main tabs, already keeps it clear of the system's bar at the
 * bottom.
 */
export const HasBottomPadding = createContext(false);

/** A page that already ends above the system's bar, by its own style or by what follows it. */
export const ClearPage = ({ isClear = true, ...props }: ViewProps & { isClear?: boolean }) => (
  <HasBottomPadding value={useContext(HasBottomPadding) || isClear}>
    <View {...props} />
  </HasBottomPadding>
);

/** How much a page has to leave free at its bottom for the system's bar. */
export function useBottomPadding(): number {
  const inset = useBottomInset();
  return useContext(HasBottomPadding) ? 0 : inset;
}

/** As `useInsets`, for a page: without the system's bar at the bottom if the page is clear of it. */
export function usePageInsets() {
  const insets = useInsets();
  return useContext(HasBottomPadding) ? { ...insets, bottom: 0 } : insets;
}

const sides: Edge[] = ['left', 'right'];
const sidesAndBottom: Edge[] = [...sides, 'bottom'];

/** The `edges` of a `SafeAreaView` around a page below a header. */
export const useEdgesBelowHeader = () => (useContext(HasBottomPadding) ? sides : sidesAndBottom);

/**
 * Continues a page's own colour in the room that Android leaves for its bar below the page, which is white
 * otherwise.
 */
export function ColorBelowPage({ color }: { color: string }) {
  const { bottom: height } = useInsets();
  if (!useContext(HasBottomPadding)) return null;
  return (
    <View
      style={{ position: 'absolute', bottom: -height, start: 0, end: 0, height, backgroundColor: color }}
    />
  );
}
