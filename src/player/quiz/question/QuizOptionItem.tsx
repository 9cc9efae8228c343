import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../../core/theme/ColorHelper';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { curateAssetsInRichText } from '../../../models/quiz/curateAssetsInRichText';
import type { MultipleChoiceQuestion } from '../../../models/quiz/MultipleChoiceQuestion';
import type { ParticipantAnswerData } from '../../../models/quiz/QuizQuestionAnswer';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { optionLetter } from './optionLetter';
import { QuizRichText } from './QuizRichText';

interface QuizOptionItemProps {
  questionObject: MultipleChoiceQuestion;
  participantMultiAnswers: ParticipantAnswerData;
  /** The option's position, from 0. */
  optionNo: number;
  /** The learner has chosen this option. */
  isAnswer: boolean;
  isRevealing: boolean;
  /** When the answer is revealed, marks only chosen options as right or wrong. */
  isRevealCorrectnessOfOption?: boolean;
  /** The learner may choose several. */
  isOneOfSeveral?: boolean;
  /** Gets the option's number, from 1. */
  changeAnswer: (optionNumber: number) => void;
  showOptionImage: (src: string) => void;
}

type Look = 'plain' | 'selected' | 'correct' | 'wrong';

export function lookOf(option: Omit<QuizOptionItemProps, 'changeAnswer' | 'showOptionImage'>): Look {
  const { questionObject, participantMultiAnswers, optionNo, isRevealing } = option;
  if (!isRevealing) return option.isAnswer ? 'selected' : 'plain';
  const number = optionNo + 1;
  const isChosen = participantMultiAnswers.answers.includes(number);
  const isRight = questionObject.isCorrectAnswer(number);
  if (!isChosen && (option.isRevealCorrectnessOfOption || !isRight)) return 'plain';
  return isRight ? 'correct' : 'wrong';
}

function Letter({ look, optionNo }: { look: Look; optionNo: number }) {
  const { Theme } = CurrentTheme;
  const { correct, wrong } = CurrentLanguage.Language.activity.quiz;
  if (look === 'correct' || look === 'wrong') {
    const isCorrect = look === 'correct';
    return (
      <AppImage
        fontIcon
        renderOnlyIcon
        source={isCorrect ? ImageAssets.correctSVG : ImageAssets.wrongSVG}
        size={20}
        tintColor={isCorrect ? Theme.SUCCESS : Theme.ALERT}
        accessibilityLabel={isCorrect ? correct : wrong}
      />
    );
  }
  const isSelected = look === 'selected';
  return (
    <View style={[styles.disc, isSelected && styles.selectedDisc]}>
      <AppText type={TextType.XSSEMIBOLD} style={{ color: isSelected ? Theme.WHITE : Theme.BLACK }}>
        {optionLetter(optionNo + 1)}
      </AppText>
    </View>
  );
}

/** One of the answers to choose from. */
export const QuizOptionItem = memo(function QuizOptionItem(props: QuizOptionItemProps) {
  const { questionObject, optionNo, isRevealing, changeAnswer, showOptionImage } = props;
  const look = lookOf(props);
  const text = questionObject.options[optionNo].itemText;
  return (
    <Touchable
      onPress={() => changeAnswer(optionNo + 1)}
      disabled={isRevealing}
      accessibilityRole={props.isOneOfSeveral ? 'checkbox' : 'radio'}
      aria-checked={props.isAnswer}
      style={[styles.option, styles[look]]}
      testID={`quiz-option-${optionNo + 1}`}
    >
      <Letter look={look} optionNo={optionNo} />
      <View style={styles.text}>
        {AppHelper.isRichText(text) ? (
          <QuizRichText
            html={curateAssetsInRichText(text)}
            textStyle={textStyles[look]}
            pictureStyle={[styles.picture, look === 'selected' && styles.selectedPicture]}
            onExpand={showOptionImage}
          />
        ) : (
          <AppText style={textStyles[look]}>{text}</AppText>
        )}
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;
const tinted = (color: string, alpha: number) => ({
  borderColor: color,
  backgroundColor: ColorHelper(color).alpha(alpha).css(),
});

const styles = AppStyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 44,
    marginBottom: 10,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderWidth: AppStyleSheet.hairlineWidth,
    borderRadius: 8,
  },
  plain: { borderColor: Theme.BORDER, backgroundColor: Theme.WHITE },
  selected: tinted(Theme.PRIMARYCOLOR, 0.2),
  correct: tinted(Theme.SUCCESS, 0.1),
  wrong: tinted(Theme.ALERT, 0.1),
  disc: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: Theme.BORDER2,
  },
  selectedDisc: { borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.PRIMARYCOLOR },
  text: { flex: 1 },
  picture: { width: 140, maxWidth: '100%', height: 180, borderRadius: 0, borderColor: Theme.GREY },
  selectedPicture: { borderColor: Theme.PRIMARYCOLOR },
});

const textStyles = AppStyleSheet.create({
  plain: { color: Theme.TEXTCOLOR },
  selected: { color: Theme.PRIMARYCOLOR },
  correct: { color: Theme.SUCCESS },
  wrong: { color: Theme.ALERT },
});
