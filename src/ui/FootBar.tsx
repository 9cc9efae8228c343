import { View, type ViewProps } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { useFootBar } from './footBars';
import { useFootInset } from './useFootInset';

interface FootBarProps extends Omit<ViewProps, 'onLayout'> {
  /** Only its place counts: ground and room are those of what it holds. */
  isBare?: boolean;
  /** False while it is out of sight without its screen being so. */
  isShown?: boolean;
}

/** What a page asks for, always in sight at its foot. Notices stand above it. */
export function FootBar({ isBare = false, isShown, style, ...props }: FootBarProps) {
  const inset = useFootInset();
  return (
    <View
      {...useFootBar(isShown)}
      {...props}
      style={isBare ? style : [styles.bar, { paddingBottom: inset + 12 }, style]}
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
