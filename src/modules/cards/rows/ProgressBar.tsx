import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { progressProps } from '../../../ui/progressProps';

function colorOf(percentage: number): string {
  const { SUCCESS, WARNING, ALERT } = CurrentTheme.Theme;
  if (percentage >= 80) return SUCCESS;
  return percentage >= 50 ? WARNING : ALERT;
}

interface ProgressBarProps {
  percentage: number;
  style?: StyleProp<ViewStyle>;
}

/** The learner's progress in a module, along the bottom of its card. */
export const ProgressBar = ({ percentage, style }: ProgressBarProps) => (
  <View style={[styles.track, style]} {...progressProps(percentage / 100)}>
    <View
      style={[
        styles.done,
        percentage > 98 && styles.whole,
        { width: `${percentage}%`, backgroundColor: colorOf(percentage) },
      ]}
    />
  </View>
);

const HEIGHT = 5;

const styles = AppStyleSheet.create({
  track: { height: HEIGHT, backgroundColor: CurrentTheme.Theme.PALEGREY },
  done: { height: HEIGHT, borderRadius: HEIGHT },
  whole: { borderTopStartRadius: 0, borderTopEndRadius: 0 },
});
