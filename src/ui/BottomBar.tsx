import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { useBottomBar } from './bottomBars';
import { useBottomPadding } from './bottomPadding';

interface BottomBarProps extends Omit<ViewProps, 'onLayout'> {
  /** Draws no padding, border or background, because the content has its own. */
  isBare?: boolean;
  /**
   * For a bare bar at the very end of its page: it grows by what the device covers there, such as the home
   * indicator.
   */
  isLast?: boolean;
  /** False while the bar is hidden although its screen is visible. */
  isShown?: boolean;
}

/** Adds `room` below the content. A fixed height grows by it, so that the content keeps its own height. */
function above(room: number, style: StyleProp<ViewStyle>): ViewStyle {
  const { height, minHeight, padding, paddingVertical, paddingBottom } = StyleSheet.flatten(style) ?? {};
  const grown = (measure: ViewStyle['height']) => (typeof measure === 'number' ? measure + room : measure);
  return {
    height: grown(height),
    minHeight: grown(minHeight),
    paddingBottom: grown(paddingBottom ?? paddingVertical ?? padding ?? 0) as number,
  };
}

/** The bar with a page's main buttons, always visible at its bottom. Snackbars appear above it. */
export function BottomBar({ isBare = false, isLast = false, isShown, style, ...props }: BottomBarProps) {
  const room = useBottomPadding();
  const bare = isLast && room > 0 ? [style, above(room, style)] : style;
  return (
    <View
      {...useBottomBar(isShown)}
      {...props}
      style={isBare ? bare : [styles.bar, { paddingBottom: room + 12 }, style]}
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  bar: {
    gap: 12,
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopWidth: 1,
    borderColor: Theme.PALEGREY,
    backgroundColor: Theme.WHITE,
  },
});
