import type { ReactNode } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { hasLargeTexts, linesFor, textScale } from '../../ui/textScale';
import { useToday } from '../../ui/useToday';
import { AssessmentRequestStatus } from './AssessmentRequestStatus';
import type { AssessmentRequest } from './requests';
import { getAssessmentRequestDate } from './SkillAssessmentRequestHelper';

interface SkillAssessmentRequestRowItemProps {
  data: AssessmentRequest;
  /** Not called for completed requests. */
  onPress: (request: AssessmentRequest) => void;
}

function getTag(status: AssessmentRequestStatus) {
  const { common, module } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  switch (status) {
    case AssessmentRequestStatus.COMPLETED:
      return { text: common.completedText, ground: Theme.COMPLETED_TAG, color: Theme.COMPLETED_TEXT };
    case AssessmentRequestStatus.IN_PROGRESS:
      return { text: module.inProgress, ground: Theme.IN_PROGRESS_TAG, color: Theme.IN_PROGRESS_TEXT };
    default:
      return { text: module.notStartedText, ground: Theme.NOT_STARTED_TAG, color: Theme.BLACK };
  }
}

const Column = ({ label, children }: { label: string; children: ReactNode }) => (
  <View style={styles.column}>
    <AppText type={TextType.XSNORMAL} numberOfLines={linesFor(1)} style={styles.label}>
      {label}
    </AppText>
    {children}
  </View>
);

/** A request: the reportee's name, its status and its date. */
export function SkillAssessmentRequestRowItem({ data, onPress }: SkillAssessmentRequestRowItemProps) {
  useToday();
  const { common, filter, notification } = CurrentLanguage.Language;
  const tag = getTag(data.status);
  const { date, isRecent } = getAssessmentRequestDate(data.requestedOn);
  return (
    <Touchable
      onPress={() => onPress(data)}
      disabled={data.status === AssessmentRequestStatus.COMPLETED}
      style={styles.card}
      testID="skill-assessment-row-item"
    >
      <Column label={data.reporteeDisplayName && notification.reporteeText}>
        <AppText type={TextType.SSEMIBOLD} numberOfLines={linesFor(2)} style={styles.text}>
          {data.reporteeDisplayName}
        </AppText>
      </Column>
      <Column label={filter.status}>
        <View style={[styles.tag, { backgroundColor: tag.ground }]}>
          <AppText type={TextType.XSSEMIBOLD} numberOfLines={linesFor(2)} style={{ color: tag.color }}>
            {tag.text}
          </AppText>
        </View>
      </Column>
      <Column label={isRecent ? common.requested : common.requestedOn}>
        <AppText type={TextType.SSEMIBOLD} style={styles.text}>
          {date}
        </AppText>
      </Column>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    ...raisedCard,
    // With large text, three columns would be too narrow.
    flexDirection: hasLargeTexts() ? 'column' : 'row',
    gap: 10,
    marginVertical: 6,
    padding: 12,
    borderRadius: 8,
  },
  column: { flex: hasLargeTexts() ? undefined : 1, gap: 6 },
  label: { color: Theme.LIGHTGREY3 },
  text: { color: Theme.TEXTCOLOR },
  tag: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    paddingHorizontal: 8 / textScale(),
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.BORDER2,
  },
});
