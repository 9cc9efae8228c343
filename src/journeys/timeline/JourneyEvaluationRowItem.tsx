import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { PeopleEvaluationHelper } from '../../manager/PeopleEvaluationHelper';
import { EvaluationType } from '../../models/evaluationKinds';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { raisedCard } from '../../ui/raisedCard';
import { useNow } from '../../ui/useNow';
import {
  getEvaluationCategoriesStatus,
  getEvaluationCompletionStatus,
  isExpiredSurvey,
  type TimelineItem,
} from '../journeyRules';
import { EvaluationCompletionStatus } from '../journeyTypes';
import { JourneyDateItemComponent } from './JourneyDateItemComponent';
import { JourneyEvaluationItemSecondRow } from './JourneyEvaluationItemSecondRow';
import { JourneyRowItemLeftColumn } from './JourneyRowItemLeftColumn';
import { JourneyTimelineConstants as Sizes } from './JourneyTimelineConstants';
import { LockedCover } from './LockedCover';

interface JourneyEvaluationRowItemProps {
  item: TimelineItem;
  isFirst: boolean;
  isLocked: boolean;
  isDripJourney: boolean;
}

function Head({ item }: { item: TimelineItem }) {
  const { evaluationCategory, evaluationType, evaluationName } = item;
  const { getEvaluationCategoryIconColor, getEvaluationCategoryWithoutBgIcon } = PeopleEvaluationHelper;
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const ground = getEvaluationCategoryIconColor(evaluationCategory, evaluationType) ?? PRIMARYCOLOR;
  return (
    <View style={[styles.head, { backgroundColor: ground }]}>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={getEvaluationCategoryWithoutBgIcon(evaluationCategory, evaluationType)}
        size={32}
        tintColor={WHITE}
      />
      <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.name}>
        {evaluationName}
      </AppText>
    </View>
  );
}

/** Takes the place of the button. */
function ExpiredMessage() {
  const { common, journey } = CurrentLanguage.Language;
  return (
    <View style={styles.over}>
      <AppText type={TextType.SSEMIBOLD} style={styles.expired}>
        {common.expiredText}
      </AppText>
      <View style={styles.info}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.info1}
          size={14}
          tintColor={CurrentTheme.Theme.WHITE}
        />
        <AppText type={TextType.SNORMAL} style={styles.white}>
          {journey.surveyExpired}
        </AppText>
      </View>
    </View>
  );
}

/** Feedback or a survey that the journey asks for. */
export const JourneyEvaluationRowItem = memo(function JourneyEvaluationRowItem(
  props: JourneyEvaluationRowItemProps,
) {
  const { item, isFirst, isLocked, isDripJourney } = props;
  const isSurvey = item.evaluationType === EvaluationType.GENERAL_FEEDBACK;
  const status = getEvaluationCompletionStatus(item.userCompletion, isSurvey);
  const isCompleted = status === EvaluationCompletionStatus.COMPLETED;
  const isInProgress = status === EvaluationCompletionStatus.IN_PROGRESS;
  const isExpired = useNow(() => isExpiredSurvey(item));
  const above = isFirst ? Sizes.MODULE_ROW_MARGIN_TOP_FIRST_ITEM : Sizes.MODULE_ROW_MARGIN_TOP_NOT_FIRST_ITEM;
  const markerRoom = isDripJourney ? Sizes.DATE_ITEM_HEIGHT : Sizes.FEEDBACK_FIRST_ROW_HEIGHT;
  const body = isSurvey
    ? Sizes.SURVEY_HEIGHT
    : isInProgress && !isLocked
      ? Sizes.FEEDBACK_HEIGHT
      : Sizes.FEEDBACK_HEIGHT_LOCKED;
  return (
    <View style={styles.row}>
      <JourneyRowItemLeftColumn
        isCompleted={isCompleted}
        isInProgress={isInProgress}
        markerAt={above + markerRoom / 2}
      />
      <View style={[styles.content, { paddingTop: above }]}>
        {isDripJourney && <JourneyDateItemComponent date={item.launchDate} month={item.launchMonth} />}
        <View style={[styles.card, { minHeight: body + Sizes.FEEDBACK_SECOND_ROW_HEIGHT }]}>
          <View style={styles.clip}>
            <Head item={item} />
            {isExpired && !isLocked ? (
              <ExpiredMessage />
            ) : (
              <JourneyEvaluationItemSecondRow
                item={item}
                isLocked={isLocked}
                isCompleted={isCompleted}
                isInProgress={isInProgress}
                isStandaloneSurvey={isSurvey}
                isExpired={isExpired}
                evaluationCategoriesStatus={getEvaluationCategoriesStatus(item.userCompletion)}
              />
            )}
          </View>
          {isLocked && <LockedCover />}
        </View>
      </View>
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row' },
  content: { flex: 1 },
  card: raisedCard,
  clip: { flexGrow: 1, borderRadius: raisedCard.borderRadius, overflow: 'hidden' },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: Sizes.FEEDBACK_FIRST_ROW_HEIGHT,
    padding: 10,
  },
  name: { flex: 1, color: Theme.WHITE },
  white: { color: Theme.WHITE },
  over: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 8,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  expired: {
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 14,
    overflow: 'hidden',
    color: Theme.WHITE,
    backgroundColor: Theme.ALERT,
  },
  info: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12 },
});
