import { LinearGradient } from 'expo-linear-gradient';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { HtmlView } from '../../../ui/HtmlView';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useTheme } from '../theme/ThemeProvider';

const FRAME = ['#54A9C0', '#5E66F4', '#6F34F5', '#6D32F5', '#6D32F5', '#68D1EA'] as const;

export function ExplanationBox({ explanation }: { explanation: string }) {
  const { colors, isDark } = useTheme();
  const { secondaryBorderColor } = colors;
  return (
    <LinearGradient
      colors={isDark ? [...FRAME, secondaryBorderColor, secondaryBorderColor] : FRAME}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.frame}
    >
      <ScrollView
        style={[styles.box, { backgroundColor: colors.background }]}
        contentContainerStyle={styles.content}
        testID="quiz-explanation"
      >
        <HtmlView
          html={explanation || CurrentLanguage.Language.quizRevamp.noExplanation}
          ground={colors.background}
          textStyle={{ color: colors.textColor }}
        />
      </ScrollView>
    </LinearGradient>
  );
}

const styles = AppStyleSheet.create({
  frame: { maxHeight: '40%', padding: 1, borderRadius: 9 },
  box: { flexGrow: 0, borderRadius: 8 },
  content: { padding: 12 },
});
