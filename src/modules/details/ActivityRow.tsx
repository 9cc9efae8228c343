import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { Activity } from '../../models/activity/Activity';
import { dateText } from '../../models/dateText';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { hasLargeTexts, linesFor } from '../../ui/textScale';
import { type ActivityProgress, type ListedActivity, progressOfActivity } from './moduleActivities';

interface ActivityRowProps {
  listed: ListedActivity;
  isClassroom: boolean;
  isLast: boolean;
  /** Without it, the row can't be pressed. */
  onPress?: () => void;
}

const ICON = 24;
const PADDING = 12;

function Detail({ icon, text }: { icon: string; text: string }) {
  return (
    <View style={styles.detail}>
      <AppImage fontIcon renderOnlyIcon source={icon} size={13} tintColor={CurrentTheme.Theme.TEXTCOLORTWO} />
      <AppText type={TextType.STATENORMAL} numberOfLines={1} style={styles.detailText}>
        {text}
      </AppText>
    </View>
  );
}

function Details({ activity }: { activity: Activity }) {
  const { volumeDisplay, unit } = activity.getActivityTypeDisplayMeta();
  const minutes = activity.getAssessedDuration();
  const { artifact } = CurrentLanguage.Language;
  return (
    <View style={styles.details}>
      <Detail icon={ImageAssets.documentSlideSVG} text={`${volumeDisplay} ${unit}`} />
      {minutes !== 0 && (
        <Detail
          icon={ImageAssets.timeSVG}
          text={`${minutes} ${minutes === 1 ? artifact.minText : artifact.minsText}`}
        />
      )}
    </View>
  );
}

function StatusChip({ isCompleted, isInProgress }: ActivityProgress) {
  const { common, module } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const [text, backgroundColor, color] = isCompleted
    ? [common.completedText, Theme.COMPLETED_TAG, Theme.COMPLETED_TEXT]
    : isInProgress
      ? [module.inProgress, Theme.IN_PROGRESS_TAG, Theme.IN_PROGRESS_TEXT]
      : [module.notStartedText, Theme.NOT_STARTED_TAG, Theme.BLACK];
  return (
    <View style={[styles.chip, { backgroundColor }]}>
      <AppText type={TextType.STATESEMIBOLD} numberOfLines={1} style={{ color }}>
        {text}
      </AppText>
    </View>
  );
}

/** An activity of a module: its type, size and duration, and the learner's progress. */
export function ActivityRow({ listed, isClassroom, isLast, onPress }: ActivityRowProps) {
  const { activity, variants } = listed;
  const progress = progressOfActivity(listed, isClassroom);
  const date = dateText(progress.completionDate, 'Do MMM, YY');
  const isRaised = Boolean(onPress) || !isClassroom;
  const content = (
    <>
      <AppImage
        fontIcon
        renderOnlyIcon
        source={activity.getActivitySVGTypeIcons()}
        size={ICON}
        tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
      />
      <View style={styles.texts}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={linesFor(2)} style={styles.name}>
          {activity.name}
        </AppText>
        <Details activity={activity} />
        {isClassroom && variants.length > 1 && (
          <AppText type={TextType.STATENORMAL} style={styles.detailText}>
            {fillTerms(CurrentLanguage.Language.module.langSelectionAvailability, {
              langCount: variants.length,
            })}
          </AppText>
        )}
        {date !== '' && (
          <AppText type={TextType.STATENORMAL} style={styles.completedOn}>
            {fillTerms(CurrentLanguage.Language.module.completedOnText, { date })}
          </AppText>
        )}
      </View>
      <StatusChip {...progress} />
    </>
  );
  const box = [
    styles.row,
    isRaised && [CommonStyles.shadowView, styles.raised],
    isClassroom && progress.isCompleted && styles.completed,
  ];
  return (
    <>
      {onPress ? (
        <Touchable onPress={onPress} style={box}>
          {content}
        </Touchable>
      ) : (
        <View style={box}>{content}</View>
      )}
      {!isLast && <View style={isRaised ? styles.connector : styles.hairline} />}
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    // With large texts, the progress no longer fits beside them and wraps.
    flexWrap: hasLargeTexts() ? 'wrap' : 'nowrap',
    alignItems: 'center',
    gap: 12,
    minHeight: 68,
    padding: PADDING,
  },
  raised: { borderRadius: 8, backgroundColor: Theme.WHITE, elevation: 2 },
  completed: { borderWidth: 1, borderRadius: 8, borderColor: Theme.SUCCESS },
  connector: { width: 2, height: 12, marginStart: PADDING + ICON / 2, backgroundColor: Theme.SILVER },
  hairline: { height: AppStyleSheet.hairlineWidth, backgroundColor: Theme.SILVER },
  texts: { flex: 1, minWidth: hasLargeTexts() ? '60%' : 0, gap: 2 },
  name: { color: Theme.TEXTCOLOR },
  details: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  detail: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  detailText: { color: Theme.TEXTCOLORTWO },
  completedOn: { color: Theme.SUCCESS },
  chip: { minWidth: 92, alignItems: 'center', paddingVertical: 4, paddingHorizontal: 6, borderRadius: 12 },
});
