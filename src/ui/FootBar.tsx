import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { useFootBar } from './footBars';
import { useFootRoom } from './footRoom';

interface FootBarProps extends Omit<ViewProps, 'onLayout'> {
  /** Only its place counts: ground and room are those of what it holds. */
  isBare?: boolean;
  /** Bare, but the last thing on its page: it grows by what the device covers there. */
  isLast?: boolean;
  /** False while it is out of sight without its screen being so. */
  isShown?: boolean;
}

/** A measure of its own stays that of its content. */
function above(room: number, style: StyleProp<ViewStyle>): ViewStyle {
  const { height, minHeight, padding, paddingVertical, paddingBottom } = StyleSheet.flatten(style) ?? {};
  const grown = (measure: ViewStyle['height']) => (typeof measure === 'number' ? measure + room : measure);
  return {
    height: grown(height),
    minHeight: grown(minHeight),
    paddingBottom: grown(paddingBottom ?? paddingVertical ?? padding ?? 0) as number,
  };
}

/** What a page asks for, always in sight at its foot. Notices stand above it. */
export function FootBar({ isBare = false, isLast = false, isShown, style, ...props }: FootBarProps) {
  const room = useFootRoom();
  const bare = isLast && room > 0 ? [style, above(room, style)] : style;
  return (
    <View
      {...useFootBar(isShown)}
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
