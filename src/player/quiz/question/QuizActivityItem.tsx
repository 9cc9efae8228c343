import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { MultipleChoiceQuestion } from '../../../models/quiz/MultipleChoiceQuestion';
import type { ParticipantAnswerData } from '../../../models/quiz/QuizQuestionAnswer';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { readingColumn } from '../../../ui/columns';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { DynamicHeightModalView } from '../../../ui/dialogs/DynamicHeightModalView';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useLater } from '../../../ui/useLater';
import { useLatest } from '../../../ui/useLatest';
import { useCardScroller } from '../../carousel/useCardScroller';
import { questionName } from '../../questionName';
import { QuizActivityQuestionItem } from './QuizActivityQuestionItem';
import { QuizAnswerStatusMessageView } from './QuizAnswerStatusMessageView';
import { QuizCardButton, type QuizCardButtonProps } from './QuizCardButton';
import { hasExplanation, QuizExplanation } from './QuizExplanation';
import { type QuizImageHandle, QuizImageModal } from './QuizImageModal';
import { QuizOptionItem } from './QuizOptionItem';

export interface QuizActivityItemProps extends QuizCardButtonProps {
  sectionName?: string;
  /** Plain or rich text. */
  questionText: string;
  questionObject: MultipleChoiceQuestion;
  participantMultiAnswers: ParticipantAnswerData;
  /** The learner has chosen all right options and no other. */
  isRight?: boolean;
  /** Offers the explanation once the answer is revealed. */
  shouldRevelExplanation?: boolean;
  questionExplanationText?: string;
  /** When the answer is revealed, marks only chosen options as right or wrong. */
  isRevealCorrectnessOfOption?: boolean;
  multiSelectOptionEnabled?: boolean;
  /** Only the card on show scrolls. */
  isCurrentQuestion?: boolean;
  /** The question belongs to a video, not to a quiz. */
  isFromVideoActivity?: boolean;
  /** Options are numbered from 1. */
  selectionChange: (optionNumber: number, questionIdentifier: number) => void;
  onPressQuestionList?: () => void;
}

/** Time for the sheet to close, in milliseconds: phones can't open another box before that. */
const SHEET_CLOSES = 350;

/** One question of a quiz as a card, with a single button below it. */
export function QuizActivityItem(props: QuizActivityItemProps) {
  const { questionIdentifier, questionObject, participantMultiAnswers, isRevealing = false } = props;
  const { questionExplanationText: explanation, isFromVideoActivity = false } = props;
  const sheet = useRef<ModalBoxHandle>(null);
  const picture = useRef<QuizImageHandle>(null);
  const scroller = useCardScroller();
  const later = useLater();

  // Give the options the same functions at every render, so that they re-render only when they change.
  const latest = useLatest(props);
  const changeAnswer = useRef((optionNumber: number) =>
    latest.current.selectionChange(optionNumber, latest.current.questionIdentifier),
  ).current;
  const showFullScreenImage = useRef((src: string) => picture.current?.open(src)).current;
  const showExplanationImage = (src: string) => {
    sheet.current?.close();
    later(() => showFullScreenImage(src), SHEET_CLOSES);
  };

  const { quiz } = CurrentLanguage.Language.activity;
  const hasMoreThanOneAnswer = questionObject.getCorrectAnswers().length > 1;
  return (
    <View style={styles.card}>
      <ScrollView
        bounces={false}
        {...scroller}
        scrollEnabled={props.isCurrentQuestion ?? true}
        contentContainerStyle={styles.content}
      >
        {Boolean(props.sectionName?.trim()) && (
          <AppText type={TextType.XSMEDIUM} style={styles.section}>
            {props.sectionName}
          </AppText>
        )}
        {!isFromVideoActivity && (
          <View style={styles.heading}>
            <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.number}>
              {fillTerms(quiz.questionNumber, {
                index: questionIdentifier + 1,
                total: props.totalNoOfQuestions,
              })}
            </AppText>
            {!props.allowOnlyForwardNavigation && (
              <AppImage
                fontIcon
                source={ImageAssets.bulletList}
                size={18}
                tintColor={CurrentTheme.Theme.MODAL_BACKDROP_COLOR}
                accessibilityLabel={quiz.totalNoOfQuestions}
                onPress={props.onPressQuestionList}
                touchBounds={{ top: 20, bottom: 20, left: 20, right: 20 }}
                testID="quiz-question-list"
              />
            )}
          </View>
        )}
        {hasMoreThanOneAnswer && (
          <AppText type={TextType.SNORMAL} style={styles.note}>
            {isRevealing ? quiz.questionMoreAnswersRevealing : quiz.questionHasMoreAnswers}
          </AppText>
        )}
        <QuizActivityQuestionItem
          questionText={props.questionText}
          onShowFullScreenImage={showFullScreenImage}
        />
        <View
          role={hasMoreThanOneAnswer ? 'group' : 'radiogroup'}
          accessibilityLabel={questionName(props.questionText)}
          style={styles.options}
        >
          {questionObject.options.map((option, optionNo) => (
            <QuizOptionItem
              key={option.tr_optionId ?? optionNo}
              questionObject={questionObject}
              participantMultiAnswers={participantMultiAnswers}
              optionNo={optionNo}
              isAnswer={participantMultiAnswers.answers.includes(optionNo + 1)}
              isRevealing={isRevealing}
              isRevealCorrectnessOfOption={props.isRevealCorrectnessOfOption}
              isOneOfSeveral={hasMoreThanOneAnswer && props.multiSelectOptionEnabled}
              changeAnswer={changeAnswer}
              showOptionImage={showFullScreenImage}
            />
          ))}
        </View>
        <QuizAnswerStatusMessageView
          participantMultiAnswers={participantMultiAnswers}
          isRevealing={isRevealing}
          isRight={props.isRight ?? false}
        />
        {isRevealing && props.shouldRevelExplanation && hasExplanation(explanation) && (
          <>
            <AppButton
              buttonNeutral
              title={quiz.viewExplanation}
              textType={TextType.SEMIBOLD}
              onPress={() => sheet.current?.open()}
              containerStyle={styles.explain}
              textStyle={styles.explainText}
              testID="quiz-explanation"
            />
            <DynamicHeightModalView forwardedRef={sheet} modalProps={{ backdropOpacity: 0.3 }}>
              <QuizExplanation text={explanation} onShowFullScreenImage={showExplanationImage} />
            </DynamicHeightModalView>
          </>
        )}
        <QuizImageModal ref={picture} />
      </ScrollView>
      <QuizCardButton {...props} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { flex: 1, borderRadius: 5, overflow: 'hidden', backgroundColor: Theme.WHITE },
  content: { ...readingColumn, flexGrow: 1, padding: 16, paddingTop: 20 },
  section: { marginBottom: 4, color: Theme.TEXTCOLORTWO },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 12 },
  number: { flex: 1, color: Theme.PRIMARYCOLOR },
  note: { marginBottom: 12, color: Theme.TEXTCOLORTWO },
  options: { marginTop: 20 },
  explain: {
    alignSelf: 'center',
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  explainText: { color: Theme.PRIMARYCOLOR },
});
