import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { HtmlView } from '../../../ui/HtmlView';
import { LoadingMask } from '../../../ui/LoadingMask';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useLoad } from '../../../ui/lists/useLoad';
import { SVGView } from '../../../ui/pictures/SVGView';
import { textTypeStyle } from '../../../ui/textStyles';
import { AnimatedButton, AnimatedButtonType } from '../controls/AnimatedButton';
import { getQuizInstructions } from '../requests';
import { useQuizStore } from '../state/QuizV2Provider';
import { useTheme } from '../theme/ThemeProvider';
import { type Instruction, instructionItems } from './instructionItems';

function InstructionItem({ svg, instructionText, isHtml = false }: Instruction) {
  const { textColor, background } = useTheme().colors;
  const color = { color: textColor };
  return (
    <View style={styles.item} testID="instruction-container">
      <SVGView source={svg} testID="instruction-svg" />
      {isHtml ? (
        <HtmlView
          html={instructionText}
          ground={background}
          textStyle={[textTypeStyle(TextType.SNORMAL), color]}
          style={styles.html}
        />
      ) : (
        <AppText type={TextType.SNORMAL} style={[styles.text, color]} testID="instruction-text">
          {instructionText}
        </AppText>
      )}
    </View>
  );
}

function useInstructions() {
  const { quizId, moduleId, quizLanguage } = useQuizStore().state.quizBaseState;
  return useLoad({
    key: ['quiz instructions', quizId],
    load: () => getQuizInstructions(quizId, moduleId, quizLanguage),
  });
}

interface InstructionsProps {
  containerStyle?: StyleProp<ViewStyle>;
  /** False where the list is already in a scroll view. */
  canAddScrollView?: boolean;
}

/** The list of instructions for the quiz. */
export function Instructions({ containerStyle, canAddScrollView = true }: InstructionsProps) {
  const { data, error, isRefreshing, retry } = useInstructions();
  const { colors } = useTheme();
  const { common, quizRevamp } = CurrentLanguage.Language;
  if (!data) {
    if (!error || isRefreshing) {
      return <LoadingMask color={colors.textColor} style={styles.mask} testID="instructions-loading-mask" />;
    }
    return (
      <View style={styles.failure}>
        <AppText type={TextType.SNORMAL} style={{ color: colors.textColor }}>
          {common.alert.somethingWentWrong}
        </AppText>
        <AnimatedButton
          type={AnimatedButtonType.Primary}
          title={common.retryText}
          onPress={retry}
          testID="instructions-retry"
        />
      </View>
    );
  }
  const items = instructionItems(data).map((item) => <InstructionItem key={item.svg} {...item} />);
  return (
    <View style={containerStyle}>
      <View style={styles.heading}>
        <SVGView source={SvgAssets.info} fill={colors.iconColor} />
        <AppText type={TextType.BOLD} accessibilityRole="header" style={{ color: colors.textColor }}>
          {quizRevamp.instructions.title}
        </AppText>
      </View>
      {canAddScrollView ? (
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.items}>
          {items}
        </ScrollView>
      ) : (
        <View style={styles.items}>{items}</View>
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  mask: { flex: 0, width: '100%', height: 100, backgroundColor: 'transparent' },
  failure: { alignItems: 'center', gap: 16, paddingVertical: 16 },
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginBottom: 24,
  },
  items: { gap: 16 },
  item: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingEnd: 24 },
  text: { flexShrink: 1 },
  html: { flex: 1 },
});
