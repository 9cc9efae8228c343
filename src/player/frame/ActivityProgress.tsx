import { useEffect, useRef } from 'react';
import { Animated, type DimensionValue, useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { motionDuration } from '../../ui/motion';
import { progressProps } from '../../ui/progressProps';

interface BarLook {
  unfilledColor?: string;
  height?: number;
  borderRadius?: number;
  /** Replaces the width that is calculated from the screen. */
  width?: DimensionValue;
}

interface ActivityProgressProps extends BarLook {
  /** In per cent, one value for each item. */
  progressValues: number[];
  currentIndex?: number;
  color?: string;
}

/** With more items, the bars would be too small to see: a single one shows the average. */
const MAX_BARS = 10;
const GAP = 3;

function Bar({ share, color, ...look }: BarLook & { share: number; color: string }) {
  const { height = 2, borderRadius = 10, unfilledColor = CurrentTheme.Theme.GREY3 } = look;
  const filled = useRef(new Animated.Value(share)).current;
  useEffect(() => {
    if (motionDuration(1) === 0) filled.setValue(share);
    else Animated.spring(filled, { toValue: share, useNativeDriver: false }).start();
    return () => filled.stopAnimation();
  }, [share, filled]);
  const width = filled.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'], extrapolate: 'clamp' });
  return (
    <View
      {...progressProps(share)}
      style={[styles.bar, { width: look.width, height, borderRadius, backgroundColor: unfilledColor }]}
    >
      <Animated.View style={{ width, height, borderRadius, backgroundColor: color }} />
    </View>
  );
}

/** The progress of an activity's items: a thin bar for each, or a single bar if there are many. */
export function ActivityProgress(props: ActivityProgressProps) {
  const { progressValues, currentIndex = 0, color = CurrentTheme.Theme.WHITE, ...look } = props;
  const screen = useWindowDimensions().width;
  const count = progressValues.length;
  if (count > MAX_BARS) {
    const mean = progressValues.reduce((sum, value) => sum + value, 0) / count;
    return <Bar width={Math.trunc(screen) - 5} {...look} share={mean / 100} color={color} />;
  }
  return (
    <View style={styles.bars}>
      {progressValues.map((value, index) => (
        <Bar
          key={index}
          width={screen / count - GAP}
          {...look}
          share={value / 100}
          color={index === currentIndex ? CurrentTheme.Theme.SUCCESS : color}
        />
      ))}
    </View>
  );
}

const styles = AppStyleSheet.create({
  bars: { flexDirection: 'row', gap: GAP },
  bar: { overflow: 'hidden' },
});
