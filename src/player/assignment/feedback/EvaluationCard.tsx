import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { FileAttachment } from '../../../media/FileAttachment';
import { AppText, TextType } from '../../../ui/AppText';
import { Touchable } from '../../../ui/Touchable';
import { gradeText } from '../../frame/points';
import type { Evaluation } from '../AssignmentQuestionResponse';
import { AttachmentSection } from '../question/AttachmentSection';

interface EvaluationCardProps {
  evaluation: Partial<Evaluation>;
  /** Counts the evaluations from 1. */
  number: number;
  maxPoint: unknown;
  /** Files that this evaluator has added. */
  attachments: FileAttachment[];
  navigation: Navigation;
  /** Left out if the assignment has no grades. */
  onShowScores?: () => void;
}

/** One evaluator's feedback on an answer. */
export function EvaluationCard(props: EvaluationCardProps) {
  const { evaluation, attachments, onShowScores } = props;
  const { assignment } = CurrentLanguage.Language.activity;
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <View style={styles.headings}>
          <AppText type={TextType.SEMIBOLD} accessibilityRole="header">
            {fillTerms(assignment.feedbackEvaluationHeading, { index: props.number })}
          </AppText>
          <AppText type={TextType.SNORMAL} style={styles.label}>
            {`${assignment.comments}:`}
          </AppText>
        </View>
        {onShowScores && (
          <Touchable onPress={onShowScores} style={styles.grade} testID={`evaluation-${props.number}`}>
            <AppText type={TextType.SSEMIBOLD} style={styles.link}>
              {assignment.viewGrades}
            </AppText>
            <View style={styles.chip}>
              <AppText type={TextType.SSEMIBOLD} style={styles.chipText}>
                {gradeText(evaluation.grade, props.maxPoint)}
              </AppText>
            </View>
          </Touchable>
        )}
      </View>
      <AppText style={styles.comment}>{evaluation.comment || '-'}</AppText>
      {attachments.length > 0 && (
        <View style={styles.files}>
          <AttachmentSection
            heading={assignment.trainerFeedbackAttachmentHeading}
            attachments={attachments}
            navigation={props.navigation}
          />
        </View>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 8, backgroundColor: Theme.WHITE },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  headings: { flexGrow: 1, gap: 4 },
  label: { color: Theme.TEXTCOLORTWO },
  grade: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  link: { color: Theme.PRIMARYCOLOR },
  chip: {
    minHeight: 30,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 15,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  chipText: { color: Theme.WHITE, writingDirection: 'ltr' },
  comment: {
    padding: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER,
    color: Theme.TEXTCOLOR,
  },
  files: { padding: 12, borderRadius: 8, backgroundColor: Theme.PALEGREYTHREE },
});
