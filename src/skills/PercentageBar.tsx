import { View } from 'react-native';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { progressProps } from '../ui/progressProps';

interface PercentageBarProps {
  percentage: number;
  width: number;
  backgroundColor: string;
  completedColor: string;
}

const HEIGHT = 50;

/** An upright bar that fills from its top. */
export const PercentageBar = (props: PercentageBarProps) => (
  <View
    {...progressProps(props.percentage / 100)}
    style={[styles.bar, { width: props.width }]}
    testID="unfilled-view"
  >
    <View
      testID="filled-view"
      style={[
        styles.filled,
        {
          height: (props.percentage / 100) * HEIGHT,
          borderColor: props.backgroundColor,
          backgroundColor: props.completedColor,
        },
      ]}
    />
  </View>
);

const styles = AppStyleSheet.create({
  bar: { height: HEIGHT, backgroundColor: 'rgba(0, 0, 0, 0.06)' },
  filled: { borderBottomStartRadius: 5, borderBottomEndRadius: 5 },
});
