import { View } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppText, TextType } from '../ui/AppText';
import { ProgressCircle } from '../ui/ProgressCircle';
import { textTypeStyle } from '../ui/textStyles';

interface PercentageRingProps {
  /** 0 to 100 */
  value: number;
  label: string;
  size?: number;
  /** Puts the label beside the ring instead of below it. */
  isLabelBeside?: boolean;
}

/** A percentage as a ring, whose colour says whether the value is good. */
export const PercentageRing = ({ value, label, size = 60, isLabelBeside = false }: PercentageRingProps) => (
  <View
    accessible
    aria-label={`${label} ${Math.round(value)}%`}
    style={isLabelBeside ? styles.row : styles.column}
  >
    <ProgressCircle
      showsText
      size={size}
      thickness={6}
      strokeCap="round"
      color={AppHelper.getProgressBarColor(value)}
      unfilledColor={CurrentTheme.Theme.SILVER}
      progress={value / 100}
      formatText={() => `${Math.round(value)}%`}
      textStyle={[textTypeStyle(TextType.SSEMIBOLD), styles.text]}
    />
    <AppText type={TextType.SSEMIBOLD} numberOfLines={2} style={isLabelBeside ? styles.beside : styles.text}>
      {label}
    </AppText>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  column: { alignItems: 'center', gap: 4 },
  row: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { color: Theme.BLACK },
  beside: { flexShrink: 1, color: Theme.BLACK },
});
