import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../../../core/showFailure';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppButton } from '../../../ui/AppButton';
import { TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { readingColumn } from '../../../ui/columns';
import { AppImage } from '../../../ui/pictures/AppImage';
import { useInView } from '../../../ui/useInView';
import { gradeText } from '../../frame/points';
import type { AssignmentQuestionItemProps } from './AssignmentQuestionItem';

/** The button below a question: goes to the next one, hands in, or opens the feedback. */
export function AssignmentCardButton(props: AssignmentQuestionItemProps) {
  const { work, index } = props;
  const { assignment, answers, isNotSubmitted } = work;
  const question = assignment.assignmentQuestions[index];
  const [isSubmitting, setIsSubmitting] = useState(false);
  const { activity, common } = CurrentLanguage.Language;

  const submit = async () => {
    const lacksFile = answers.some(
      ({ responseAttachments }, at) =>
        assignment.grades[at].isAttachmentMandatory && responseAttachments.length === 0,
    );
    if (lacksFile) {
      showFailureBriefly(activity.attachmentIsMandatory);
      return;
    }
    setIsSubmitting(true);
    await work.saveParticipantResponse(true);
    setIsSubmitting(false);
  };

  const { maxPoint } = assignment.grades[index];
  const openFeedback = () =>
    navigateToScreen(props.navigation, RouteNames.ASSIGNMENT_FEEDBACK_VIEW, {
      gradeReceived: question.gradeReceived ?? {},
      questionId: question.questionId,
      maxPoint,
      feedbackAttachments: question.feedbackAttachments,
      allowGrading: assignment.isGradingAllowed(),
    });

  const isLast = index === assignment.assignmentQuestions.length - 1;
  const { viewYourGradings, viewComments } = activity.assignment;
  const grade = `${viewYourGradings} ${gradeText(question.gradeReceived?.averageGrade, maxPoint)}`;
  const button = isNotSubmitted
    ? isLast
      ? { title: common.submit, onPress: submit, disabled: !props.isAllResponseAdded || isSubmitting }
      : { title: common.next, onPress: props.onNavigateToNextQuestion }
    : { title: assignment.isGradingAllowed() ? grade : viewComments, onPress: openFeedback };

  return (
    <BottomBar isBare isShown={useInView()} style={styles.foot}>
      {isNotSubmitted || question.hasThisQuestionGradedByEvaluators() ? (
        <AppButton
          buttonNeutral
          touchableStyle={readingColumn}
          textType={TextType.SEMIBOLD}
          showSpinner={isSubmitting}
          spinnerColor={CurrentTheme.Theme.PRIMARYCOLOR}
          testID="assignment-go-on"
          {...button}
        />
      ) : (
        <View style={styles.submitted} accessible accessibilityLabel={activity.submittedYourResponse}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.tickSVG2}
            size={28}
            tintColor={CurrentTheme.Theme.WHITE}
          />
        </View>
      )}
    </BottomBar>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  foot: { padding: 12, borderTopWidth: AppStyleSheet.hairlineWidth, borderColor: Theme.BORDER },
  submitted: {
    alignSelf: 'center',
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Theme.SUCCESS,
  },
});
