import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { BarStyle, StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { useInsets } from '../../../ui/useInsets';
import { useSidePadding } from '../../../ui/useSidePadding';
import { useTheme } from '../theme/ThemeProvider';

/** The background behind all views of the quiz. */
export function QuizLayout({ children }: { children?: ReactNode }) {
  const { colors, isDark } = useTheme();
  const { top, bottom } = useInsets();
  const insets = { paddingTop: top, paddingBottom: bottom, ...useSidePadding() };
  return (
    <LinearGradient
      colors={colors.backgroundGradient}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[styles.ground, isDark && styles.dark]}
      testID="quiz-layout"
    >
      <StatusBarConfiguration translucent barStyle={isDark ? BarStyle.LIGHT : BarStyle.DARK} />
      <View style={[styles.content, insets]}>{children}</View>
    </LinearGradient>
  );
}

const styles = AppStyleSheet.create({
  ground: { flex: 1 },
  // The dark gradient is slightly transparent, so that some of this white shines through.
  dark: { backgroundColor: '#ffffff' },
  content: { flex: 1 },
});
