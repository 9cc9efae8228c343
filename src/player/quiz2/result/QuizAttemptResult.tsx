import { useState } from 'react';
import { LayoutAnimation, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { AppText, TextType } from '../../../ui/AppText';
import { Touchable } from '../../../ui/Touchable';
import { TurningArrow } from '../controls/TurningArrow';
import type { AttemptSummary } from '../records';
import { useTheme } from '../theme/ThemeProvider';

interface QuizAttemptResultProps {
  summaryResult: AttemptSummary[];
  onOpen: () => void;
  onClose: () => void;
}

/** A button that shows and hides the results of all attempts. */
export function QuizAttemptResult({ summaryResult, onOpen, onClose }: QuizAttemptResultProps) {
  const [isOpen, setOpen] = useState(false);
  const { colors } = useTheme();
  const color = { color: colors.textColor };
  const { result } = CurrentLanguage.Language.quizRevamp;

  const onPressSeeAllDetails = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setOpen(!isOpen);
    if (isOpen) onClose();
    else onOpen();
  };
  return (
    <>
      <Touchable
        touchableNeutral
        onPress={onPressSeeAllDetails}
        aria-expanded={isOpen}
        style={styles.toggle}
        testID="themed-quiz-attempts"
      >
        <AppText type={TextType.SNORMAL} style={color}>
          {result.seeAllDetails}
        </AppText>
        <TurningArrow isUp={isOpen} />
      </Touchable>
      {isOpen &&
        summaryResult.map((attempt, index) => (
          <View key={index} style={[styles.row, { backgroundColor: colors.scoreCardBackground }]}>
            <View style={[styles.name, { backgroundColor: colors.scoreCardItem }]}>
              <AppText type={TextType.XSNORMAL} style={color}>
                {`${result.attempt} : ${index + 1}`}
              </AppText>
            </View>
            {[
              [result.percentage, `${attempt.scoreRate ?? 0}%`],
              [result.totalScore, attempt.score ?? 0],
              [result.right, attempt.correctCount ?? 0],
              [result.wrong, attempt.incorrectCount ?? 0],
            ].map(([caption, value]) => (
              <View key={caption} style={styles.cell}>
                <AppText
                  type={TextType.XXSNORMAL}
                  numberOfLines={1}
                  style={{ color: colors.secondaryTextColor }}
                >
                  {caption}
                </AppText>
                <AppText type={TextType.SSEMIBOLD} style={color}>
                  {String(value)}
                </AppText>
              </View>
            ))}
          </View>
        ))}
    </>
  );
}

const styles = AppStyleSheet.create({
  toggle: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    height: 56,
    overflow: 'hidden',
    borderRadius: 8,
  },
  name: { height: 56, justifyContent: 'center', paddingHorizontal: 10 },
  cell: { flex: 1, alignItems: 'center', paddingHorizontal: 2 },
});
