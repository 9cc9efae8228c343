import { memo } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { HtmlView } from '../../../ui/HtmlView';
import { AnimatedTouchable } from '../controls/AnimatedTouchable';
import { VerdictMark } from '../controls/VerdictMark';
import type { AnswerRecord } from '../records';
import { useQuizSettings } from '../state/QuizV2Provider';
import { useTheme } from '../theme/ThemeProvider';
import { ImageWithShimmer } from './ImageWithShimmer';
import { optionColors } from './optionColors';

interface QuizQuestionOptionProps {
  option: AnswerRecord;
  onSelect: (optionNumber: number) => void;
  isSelected: boolean;
  isMultiChoice: boolean;
  canShowAnswer?: boolean;
  isDisable: boolean;
}

const PICTURE_HEIGHT = 170;

export const QuizQuestionOption = memo(function QuizQuestionOption(props: QuizQuestionOptionProps) {
  const { option, onSelect, isSelected, canShowAnswer = false } = props;
  const { colors, isDark } = useTheme();
  const { isRevealType } = useQuizSettings();
  const { width } = useWindowDimensions();
  const look = optionColors(option, { isSelected, canShowAnswer, isRevealType }, colors, isDark);
  return (
    <AnimatedTouchable
      onPress={() => onSelect(option.optionNumber)}
      disabled={props.isDisable}
      accessibilityRole={props.isMultiChoice ? 'checkbox' : 'radio'}
      aria-checked={isSelected}
      testID={`themed-quiz-option-${option.optionNumber}`}
      containerStyle={[styles.row, { backgroundColor: look.ground, borderColor: look.border }]}
      style={styles.content}
    >
      <View style={styles.line}>
        <View style={styles.text}>
          <HtmlView html={option.text} ground={look.ground} textStyle={{ color: look.text }} />
        </View>
        {look.isRight !== undefined && <VerdictMark isRight={look.isRight} color={look.text} />}
      </View>
      {option.imageUrl && (
        <ImageWithShimmer
          imageUrl={option.imageUrl}
          shimmerWidth={width}
          shimmerHeight={PICTURE_HEIGHT}
          containerStyle={styles.picture}
          imageStyle={{ height: PICTURE_HEIGHT }}
        />
      )}
    </AnimatedTouchable>
  );
});

const styles = AppStyleSheet.create({
  row: { marginBottom: 8, borderWidth: 1, borderRadius: 7 },
  content: { paddingHorizontal: 16, paddingVertical: 12 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  text: { flex: 1 },
  picture: { marginTop: 8 },
});
