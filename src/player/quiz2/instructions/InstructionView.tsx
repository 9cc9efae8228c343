import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { readingColumn } from '../../../ui/columns';
import { SVGView } from '../../../ui/pictures/SVGView';
import { AnimatedButton, AnimatedButtonType } from '../controls/AnimatedButton';
import { BackButton } from '../controls/BackButton';
import { QuizV2CommonStyles } from '../theme/QuizV2CommonStyles';
import { ThemeButtons } from '../theme/ThemeButtons';
import { useTheme } from '../theme/ThemeProvider';
import { Instructions } from './Instructions';

interface InstructionViewProps {
  onBack: () => void;
  onStart: () => void;
  isStarting: boolean;
}

/** The page before the quiz. */
export function InstructionView({ onBack, onStart, isStarting }: InstructionViewProps) {
  const { colors } = useTheme();
  const { areYouReady, startQuiz } = CurrentLanguage.Language.quizRevamp;
  return (
    <View style={styles.screen}>
      <BackButton uniqueKey={1706595514252} onPress={onBack} containerStyle={styles.back} />
      <View style={styles.title}>
        <SVGView source={SvgAssets.leftStarGroup} />
        <AppText
          type={TextType.XLBOLD}
          accessibilityRole="header"
          headingLevel={1}
          style={{ color: colors.textColor }}
        >
          {areYouReady}
        </AppText>
        <SVGView source={SvgAssets.rightStarGroup} />
      </View>
      <View style={[styles.card, QuizV2CommonStyles(colors).shadow, { backgroundColor: colors.background }]}>
        <Instructions containerStyle={styles.instructions} />
      </View>
      <View style={styles.foot}>
        <ThemeButtons />
        <AnimatedButton
          type={AnimatedButtonType.Primary}
          title={startQuiz}
          onPress={onStart}
          isLoading={isStarting}
          spinnerColor={colors.buttonText}
          testID="themed-quiz-start"
        />
      </View>
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, gap: 16, padding: 16 },
  back: { marginStart: 0, marginTop: 0 },
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  card: { ...readingColumn, flexShrink: 1, padding: 16, borderRadius: 16 },
  instructions: { flexShrink: 1 },
  foot: { ...readingColumn, gap: 16, marginTop: 'auto' },
});
