import { type ComponentRef, type Ref, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { afterPress } from '../../../ui/afterPress';
import { readingColumn } from '../../../ui/columns';
import { FormScroll, type ScrollHandle } from '../../../ui/FormScroll';
import { textTypeStyle } from '../../../ui/textStyles';
import { useCardScroller } from '../../carousel/useCardScroller';
import { BlockText } from '../BlockText';
import { RubricGradingModal } from '../feedback/RubricGradingModal';
import type { AssignmentWork } from '../useAssignment';
import { AnswerView } from './AnswerView';
import { AssignmentCardButton } from './AssignmentCardButton';
import { AttachmentSection } from './AttachmentSection';
import { GradingHeader } from './GradingHeader';

export interface AssignmentQuestionItemProps {
  cardRef?: Ref<ComponentRef<typeof View>>;
  work: AssignmentWork;
  index: number;
  /** Whether this question is in view. */
  isCurrent: boolean;
  isAllResponseAdded: boolean;
  navigation: Navigation;
  onNavigateToNextQuestion: () => void;
}

/** One question of an assignment, with its files, the learner's answer and the feedback. */
export function AssignmentQuestionItem(props: AssignmentQuestionItemProps) {
  const { work, index, navigation, isCurrent } = props;
  const { assignment, isNotSubmitted } = work;
  const question = assignment.assignmentQuestions[index];
  const hasCriteria =
    isNotSubmitted && assignment.isGradingAllowed() && !question.hasThisQuestionGradedByEvaluators();
  // The criteria open by themselves once, together with the first question.
  const [areCriteriaOpen, setAreCriteriaOpen] = useState(hasCriteria && isCurrent);
  const [isTyping, setIsTyping] = useState(false);
  const scroller = useRef<ScrollHandle>(null);
  const cardScroller = useCardScroller();
  const answerY = useRef(0);
  const { height } = useWindowDimensions();

  const { activity } = CurrentLanguage.Language;
  const number = index + 1;
  return (
    <View ref={props.cardRef} tabIndex={-1} style={styles.card}>
      <FormScroll
        ref={scroller}
        bounces={false}
        {...cardScroller}
        scrollEnabled={isCurrent}
        contentContainerStyle={[styles.content, isTyping && { paddingBottom: height / 2 }]}
      >
        <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.number}>
          {fillTerms(activity.quiz.questionNumber, {
            index: number,
            total: assignment.assignmentQuestions.length,
          })}
        </AppText>
        {hasCriteria && (
          <GradingHeader
            maxPoint={assignment.grades[index].maxPoint}
            onShowCriteria={() => setAreCriteriaOpen(true)}
          />
        )}
        <BlockText document={question.questionRawText} textStyle={styles.question} />
        <AttachmentSection
          heading={activity.questionAttachments}
          attachments={question.questionAttachments}
          navigation={navigation}
        />
        <AttachmentSection
          heading={activity.commonAttachments}
          attachments={assignment.assignmentAttachments}
          navigation={navigation}
        />
        <View
          onLayout={({ nativeEvent }) => {
            answerY.current = nativeEvent.layout.y;
          }}
        >
          <AnswerView
            work={work}
            index={index}
            navigation={navigation}
            onFocus={() => {
              setIsTyping(true);
              // Scroll in the next frame: then the card has the extra room below.
              requestAnimationFrame(() => scroller.current?.scrollTo({ y: answerY.current, animated: true }));
            }}
            onBlur={() => afterPress(() => setIsTyping(false))}
          />
        </View>
      </FormScroll>
      <AssignmentCardButton {...props} />
      {areCriteriaOpen && (
        <RubricGradingModal
          isOpen
          questionId={question.questionId}
          showYourScore={false}
          title={fillTerms(activity.assignment.gradingCriteriaQuestion, { index: number })}
          onClose={() => setAreCriteriaOpen(false)}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    flex: 1,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: Theme.WHITE,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  content: { ...readingColumn, flexGrow: 1, gap: 16, padding: 16, paddingTop: 20 },
  number: { color: Theme.PRIMARYCOLOR },
  question: { ...textTypeStyle(TextType.BOLD), color: Theme.TEXTCOLORFIVE },
});
