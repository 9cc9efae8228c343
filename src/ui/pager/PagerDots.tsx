import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';

export interface PagerDotsProps {
  index: number;
  total: number;
  isHorizontal: boolean;
  dotColor?: string;
  activeDotColor?: string;
  /** For pages side by side: how far the dots are above the pager's bottom. */
  dotsBottom?: number;
  /** Replace the usual dots. */
  dot?: ReactNode;
  activeDot?: ReactNode;
}

/** One dot for each page of a pager, and none for a single page. */
export function PagerDots({ index, total, isHorizontal, ...look }: PagerDotsProps) {
  if (total < 2) return null;
  const dot = look.dot ?? <View style={[styles.dot, { backgroundColor: look.dotColor }]} />;
  const activeDot = look.activeDot ?? (
    <View style={[styles.dot, styles.active, { backgroundColor: look.activeDotColor }]} />
  );
  return (
    <View
      style={[styles.dots, isHorizontal ? [styles.below, { bottom: look.dotsBottom ?? 25 }] : styles.beside]}
      accessible
      accessibilityRole="image"
      accessibilityLabel={`${index + 1} / ${total}`}
    >
      {Array.from({ length: total }, (_, page) => (
        <View key={page}>{page === index ? activeDot : dot}</View>
      ))}
    </View>
  );
}

const styles = AppStyleSheet.create({
  dots: { position: 'absolute', flexWrap: 'wrap', justifyContent: 'center', pointerEvents: 'none' },
  below: { flexDirection: 'row', start: 0, end: 0 },
  beside: { end: 10, top: 0, bottom: 0 },
  dot: {
    width: 9,
    height: 9,
    margin: 3,
    borderRadius: 5,
    // The border keeps a dot visible on a page of the same colour.
    borderWidth: 1,
    borderColor: CurrentTheme.Theme.ICON_BACKGROUND_COLOR,
  },
  active: { transform: [{ scale: 1.25 }] },
});
