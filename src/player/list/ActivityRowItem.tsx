import { memo, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { ActivityTypes } from '../../core/activityTypes';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { Activity } from '../../models/activity/Activity';
import { AppText, TextType } from '../../ui/AppText';
import { BetaTag } from '../../ui/BetaTag';
import { AppImage } from '../../ui/pictures/AppImage';
import { useIsOnline } from '../../ui/useIsOnline';
import { useLatest } from '../../ui/useLatest';
import { PlayerPane } from '../module/playerPanes';
import { AutoStartBar, type AutoStartBarHandle } from './AutoStartBar';
import { MandatoryActivityTag } from './MandatoryActivityTag';

export interface ActivityRowItemProps {
  activity: Activity;
  /** The player's current page. The bar starts when this changes to the list. */
  swiperViewIndex: number;
  isCompleted: boolean;
  isInProgress: boolean;
  canLearnerAccessActivity?: boolean;
  /** Whether activities of this type work offline. */
  isActivityAvailableOffline?: boolean;
  /** Whether this activity is open. */
  isActiveActivity?: boolean;
  /** Whether this activity may start by itself. A bar shows the time left. */
  canTriggerLoadAnimation?: boolean;
  isFromCompletionScreen?: boolean;
  stopAnimation?: boolean;
  /** In milliseconds. */
  animationDuration?: number;
  onAnimationComplete?: () => void;
}

function useAutoStart(props: ActivityRowItemProps) {
  const bar = useRef<AutoStartBarHandle>(null);
  const before = useRef<ActivityRowItemProps | null>(null);
  const latest = useLatest(props);
  const { canTriggerLoadAnimation, swiperViewIndex, stopAnimation, animationDuration } = props;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only these changes start and stop the bar
  useEffect(() => {
    const last = before.current;
    before.current = latest.current;
    // The connection was lost while the bar was running.
    if (last?.canTriggerLoadAnimation && !canTriggerLoadAnimation) bar.current?.stop();
    if (!last || !canTriggerLoadAnimation) return;
    const start = () =>
      bar.current?.start(animationDuration ?? 10_000, () => latest.current.onAnimationComplete?.());
    if (props.isFromCompletionScreen) start();
    else if (stopAnimation) {
      if (!last.stopAnimation) bar.current?.stop();
    } else if (
      swiperViewIndex === PlayerPane.ACTIVITYLIST &&
      last.swiperViewIndex !== PlayerPane.ACTIVITYLIST
    )
      start();
  }, [canTriggerLoadAnimation, swiperViewIndex, stopAnimation, animationDuration]);
  return bar;
}

function StatusTag({
  isCompleted,
  isInProgress,
}: Pick<ActivityRowItemProps, 'isCompleted' | 'isInProgress'>) {
  const { common, module } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  const [text, color, backgroundColor] = isCompleted
    ? [common.completedText, Theme.COMPLETED_TEXT, Theme.COMPLETED_TAG]
    : isInProgress
      ? [module.inProgress, Theme.IN_PROGRESS_TEXT, Theme.IN_PROGRESS_TAG]
      : [module.notStartedText, Theme.BLACK, Theme.NOT_STARTED_TAG];
  return (
    <View style={[styles.status, { backgroundColor, borderColor: backgroundColor }]}>
      <AppText type={TextType.STATENORMAL} numberOfLines={1} style={{ color }}>
        {text}
      </AppText>
    </View>
  );
}

function Fact({ icon, text, color }: { icon: string; text: string; color: string }) {
  return (
    <View style={styles.fact}>
      <AppImage fontIcon renderOnlyIcon source={icon} size={12} tintColor={color} />
      <AppText type={TextType.STATEMEDIUM} numberOfLines={1} style={{ color }}>
        {text}
      </AppText>
    </View>
  );
}

/** An activity as a card with its type, duration and status. The list around it handles presses. */
export const ActivityRowItem = memo(function ActivityRowItem(props: ActivityRowItemProps) {
  const { activity, canLearnerAccessActivity = true, isActivityAvailableOffline = false } = props;
  const bar = useAutoStart(props);
  const { Theme } = CurrentTheme;
  const isAvailable = useIsOnline() || isActivityAvailableOffline;
  const isOpen = canLearnerAccessActivity && isAvailable;
  const color = isOpen ? Theme.TEXTCOLOR : Theme.GREY;
  const { volumeDisplay, unit, estimatedTime } = activity.getActivityTypeDisplayMeta();
  const clock = activity.activityId % 2 === 0 ? ImageAssets.timeSVG : ImageAssets.time2SVG;

  return (
    <View
      style={[
        CommonStyles.shadowView,
        styles.card,
        props.isActiveActivity && styles.active,
        !isOpen && styles.flat,
      ]}
    >
      <View style={styles.kind}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={activity.getActivitySVGTypeIcons()}
          size={28}
          tintColor={color}
        />
        {!activity.isMandatory && (
          <AppText type={TextType.XXSNORMAL} numberOfLines={1} style={[styles.optional, { color }]}>
            {CurrentLanguage.Language.activity.optional}
          </AppText>
        )}
      </View>
      <View style={styles.main}>
        <AppText type={TextType.MEDIUM} oddSize numberOfLines={2} style={{ color }}>
          {activity.name}
        </AppText>
        {activity.isMandatory && <MandatoryActivityTag />}
        <View style={styles.foot}>
          <View style={styles.facts}>
            <Fact icon={ImageAssets.docSVG} text={`${volumeDisplay} ${unit}`} color={color} />
            {estimatedTime > 0 && <Fact icon={clock} text={`${estimatedTime}:00`} color={color} />}
          </View>
          {canLearnerAccessActivity && <StatusTag {...props} />}
        </View>
      </View>
      {!canLearnerAccessActivity && (
        <View style={styles.lock}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.lockSVG}
            size={20}
            tintColor={color}
            accessibilityLabel={CurrentLanguage.Language.common.lockedText}
          />
        </View>
      )}
      {activity.activityType === ActivityTypes.NEW_OBJECTIVE_QUIZ && <BetaTag containerStyle={styles.beta} />}
      <AutoStartBar ref={bar} />
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    flexDirection: 'row',
    minHeight: 88,
    borderWidth: 1,
    borderColor: Theme.WHITE,
    borderRadius: 10,
    elevation: 2,
    backgroundColor: Theme.WHITE,
  },
  active: { borderColor: Theme.PRIMARYCOLOR, elevation: 8 },
  flat: { borderColor: Theme.GREY6, elevation: 0, shadowOpacity: 0, backgroundColor: Theme.GREY6 },
  kind: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    width: 64,
    paddingHorizontal: 4,
    // Round the corners here: if the card clipped its content, it would lose its shadow.
    borderTopStartRadius: 9,
    borderBottomStartRadius: 9,
    backgroundColor: Theme.GREY6,
  },
  optional: { textAlign: 'center' },
  main: { flex: 1, justifyContent: 'space-between', gap: 6, padding: 10 },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 8,
    rowGap: 4,
  },
  facts: { flexGrow: 1, maxWidth: '100%', flexDirection: 'row', flexWrap: 'wrap', columnGap: 12 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  status: { paddingHorizontal: 10, paddingVertical: 2, borderWidth: 1, borderRadius: 12 },
  lock: { alignItems: 'center', justifyContent: 'center', width: 44 },
  beta: { position: 'absolute', top: 4, start: 4 },
});
