import { View } from 'react-native';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { dateText } from '../../../models/dateText';
import { EvaluationType } from '../../../models/evaluationKinds';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { SkillAssessmentStatus } from '../../../skills/SkillAssessmentStatus';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { UserProfileImage } from '../../../ui/pictures/UserProfileImage';
import { raisedCard } from '../../../ui/raisedCard';
import { Touchable } from '../../../ui/Touchable';
import { PeopleEvaluationHelper } from '../../PeopleEvaluationHelper';

export interface Feedback {
  evaluationId: number;
  evaluationRunId: number;
  evaluationName: string;
  evaluationCategory: number;
  evaluationRunName: string;
  /** 0 not begun, 1 begun. */
  completedStatus: number;
  evaluationEndDate?: string | null;
  /** The people whom the feedback is about. */
  evaluateeDetails?: {
    evaluateeUserId: number;
    evaluateeUserName: string;
    evaluateeProfilePic?: string | null;
  }[];
  /** One of `SkillAssessmentStatus`. */
  evaluationStatus: number;
}

const AVATAR = 30;
const MAX_AVATARS = 3;

function People(props: Pick<Feedback, 'evaluateeDetails'>) {
  const evaluateeDetails = props.evaluateeDetails ?? [];
  const more = evaluateeDetails.length - MAX_AVATARS;
  return (
    <View style={styles.people}>
      {evaluateeDetails
        .slice(0, MAX_AVATARS)
        .map(({ evaluateeUserId, evaluateeUserName, evaluateeProfilePic }, index) => (
          <UserProfileImage
            key={evaluateeUserId}
            name={evaluateeUserName}
            accessibilityLabel={evaluateeUserName}
            profileImage={evaluateeProfilePic && SimpleFileHelper.getThumbnailUrl(evaluateeProfilePic)}
            size={AVATAR}
            textType={TextType.XSBOLD}
            avatarColor={PeopleEvaluationHelper.getAvatarColor(index)}
            ctrStyle={index > 0 && styles.overlapping}
          />
        ))}
      {more > 0 && (
        <AppText type={TextType.XSNORMAL} style={styles.more}>
          {fillTerms(CurrentLanguage.Language.peopleEvaluation.morePeople, { count: more })}
        </AppText>
      )}
    </View>
  );
}

function DueText({ evaluationEndDate }: Pick<Feedback, 'evaluationEndDate'>) {
  const { dueWithDate, noDueDate } = CurrentLanguage.Language.peopleEvaluation;
  const dueDate = dateText(evaluationEndDate, 'MMM Do, YYYY');
  return (
    <AppText type={TextType.XSNORMAL} style={dueDate ? styles.due : styles.noDue}>
      {dueDate ? fillTerms(dueWithDate, { dueDate }) : noDueDate}
    </AppText>
  );
}

interface FeedbackListItemProps {
  evaluation: Feedback;
  navigation: Navigation;
}

/** One feedback, still to give or completed. */
export function FeedbackListItem({ evaluation, navigation }: FeedbackListItemProps) {
  const { evaluationId, evaluationRunId, evaluationCategory, evaluationName, completedStatus } = evaluation;
  const { common } = CurrentLanguage.Language;
  const title = [common.startNow, common.continueText][completedStatus] ?? '';
  const open = () =>
    navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
      evaluationId,
      evaluationRunId,
      evaluationCategory,
      evaluationName,
      postMessageType: 'evaluation-data-response',
      onClose: () => fireRefreshEvents('leftEvaluation'),
    });
  const color = PeopleEvaluationHelper.getEvaluationCategoryIconColor(
    evaluationCategory,
    EvaluationType['360_DEGREE_FEEDBACK'],
  );
  return (
    <View style={styles.card}>
      <View style={[styles.stripe, { backgroundColor: color }]} />
      <View style={styles.content}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={1} style={styles.name}>
          {evaluationName}
        </AppText>
        <View style={styles.line}>
          <People {...evaluation} />
          <DueText {...evaluation} />
        </View>
        <View style={styles.line}>
          <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.run}>
            {evaluation.evaluationRunName}
          </AppText>
          {evaluation.evaluationStatus === SkillAssessmentStatus.COMPLETED ? (
            <AppText type={TextType.SSEMIBOLD} style={styles.done}>
              {common.completedText}
            </AppText>
          ) : (
            <Touchable
              accessibilityLabel={`${title} ${evaluationName}`.trim()}
              onPress={open}
              testID={`feedback-${evaluationRunId}`}
              style={styles.button}
            >
              <AppText type={TextType.SSEMIBOLD} style={styles.buttonText}>
                {title}
              </AppText>
              <AppImage
                fontIcon
                renderOnlyIcon
                directionSense
                source={ImageAssets.rightArrowSVG}
                size={15}
                tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
              />
            </Touchable>
          )}
        </View>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, flexDirection: 'row', marginVertical: 6, marginHorizontal: 16 },
  stripe: { width: 4, borderTopStartRadius: 10, borderBottomStartRadius: 10 },
  content: { flex: 1, gap: 10, padding: 14, paddingBottom: 8 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  people: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  overlapping: { marginStart: -10 },
  more: { marginStart: 6, color: Theme.TEXTCOLORTWO },
  name: { color: Theme.TEXTCOLOR },
  due: { color: Theme.TEXTCOLORFIVE },
  noDue: { color: Theme.GREY13 },
  run: { flex: 1, color: Theme.TEXTCOLORTWO },
  done: { paddingVertical: 8, color: Theme.COMPLETED_TEXT },
  button: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 36 },
  buttonText: { color: Theme.PRIMARYCOLOR },
});
