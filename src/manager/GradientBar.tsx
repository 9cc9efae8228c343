import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { CurrentTheme } from '../core/theme/CurrentTheme';

interface GradientBarProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** A paler gradient, for dark text on it. */
  isLight?: boolean;
}

/** The coloured background of the headings of reports. */
export function GradientBar({ children, style, isLight }: GradientBarProps) {
  const { METRICS_REPORT_GRADIENT_COLOR_1, METRICS_REPORT_GRADIENT_COLOR_2 } = CurrentTheme.Theme;
  const strength = isLight ? '33' : '';
  return (
    <LinearGradient
      colors={[
        `${METRICS_REPORT_GRADIENT_COLOR_1}${strength}`,
        `${METRICS_REPORT_GRADIENT_COLOR_2}${strength}`,
      ]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={style}
    >
      {children}
    </LinearGradient>
  );
}
