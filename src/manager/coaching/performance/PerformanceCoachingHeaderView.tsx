import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { kpiResultText } from '../../../core/display/roundedValues';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppButton } from '../../../ui/AppButton';
import { AppDropdown } from '../../../ui/AppDropdown';
import { AppText, TextType } from '../../../ui/AppText';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { useLoad } from '../../../ui/lists/useLoad';
import { UserProfileImage } from '../../../ui/pictures/UserProfileImage';
import { linesFor } from '../../../ui/textScale';
import type { CoachedPerson, KpiSummary } from '../coachedPerson';
import { readReasons } from '../readCoaching';
import { DropdownBox } from './DropdownBox';

interface PerformanceCoachingHeaderViewProps {
  navigation: Navigation;
  reporteeItem: CoachedPerson;
  kpiMetricSummaryItem: KpiSummary | null;
  /** Id of the coaching reason, not an index. */
  activeCoachingTypeIndex: number;
  setActiveCoachingTypeIndex: (coachingReasonId: number) => void;
}

/** Who is coached and why, with a button to earlier coachings. */
export function PerformanceCoachingHeaderView(props: PerformanceCoachingHeaderViewProps) {
  const { navigation, reporteeItem, kpiMetricSummaryItem } = props;
  const { activeCoachingTypeIndex, setActiveCoachingTypeIndex } = props;
  const { userImageUrl } = reporteeItem;
  // When opened from the analytics, `userName` is only the login name.
  const userName = reporteeItem.userFullName || reporteeItem.userName;
  const list = useRef<ModalBoxHandle>(null);
  const { data: reasons = [], loadingState } = useLoad({
    key: ['coachingReasons'],
    load: readReasons,
  });
  const isLoading = loadingState === LoadingState.FETCHING;
  const active = reasons.findIndex(({ coachingReasonId }) => coachingReasonId === activeCoachingTypeIndex);

  const firstId = reasons[0]?.coachingReasonId;
  useEffect(() => {
    // If the organisation doesn't have the preset reason, take its first one.
    if (firstId !== undefined && active < 0) setActiveCoachingTypeIndex(firstId);
  }, [firstId, active, setActiveCoachingTypeIndex]);

  const { coach, metrics } = CurrentLanguage.Language;
  const score = kpiMetricSummaryItem?.metricScore;
  return (
    <View style={styles.header}>
      <View style={styles.person}>
        <UserProfileImage name={userName} profileImage={userImageUrl} size={72} />
        {score ? (
          <AppText type={TextType.SNORMAL} trimSpaces={false} style={styles.dark}>
            {`${metrics.kpi} : `}
            <AppText type={TextType.SEMIBOLD} style={styles.dark}>
              {kpiResultText(score)}
            </AppText>
          </AppText>
        ) : null}
      </View>
      <View style={styles.details}>
        <AppText
          type={TextType.LSEMIBOLD}
          numberOfLines={linesFor(1)}
          accessibilityRole="header"
          style={styles.dark}
        >
          {userName}
        </AppText>
        {(isLoading || reasons.length > 0) && (
          <>
            <AppText type={TextType.SNORMAL} numberOfLines={linesFor(1)}>
              {coach.needsToBeCoachedOn}
            </AppText>
            <DropdownBox
              text={reasons[active]?.coachingReasonValue ?? ''}
              label={coach.needsToBeCoachedOn}
              disabled={isLoading}
              onPress={() => list.current?.open()}
              testID="coaching-reason"
            />
            <AppDropdown
              modalRef={list}
              data={reasons}
              displayValueKey="coachingReasonValue"
              idValueKey="coachingReasonId"
              activeIndex={active}
              onItemSelect={({ coachingReasonId }) => {
                list.current?.close();
                setActiveCoachingTypeIndex(coachingReasonId);
              }}
            />
          </>
        )}
        <AppButton
          buttonNeutral
          title={coach.coachingHistory}
          textType={TextType.SSEMIBOLD}
          onPress={() => navigateToScreen(navigation, RouteNames.COACHING_HISTORY_VIEW, { reporteeItem })}
          containerStyle={styles.history}
          textStyle={styles.historyText}
          testID="coaching-history"
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  header: { flexDirection: 'row', gap: 16, paddingHorizontal: 24, paddingTop: 16, paddingBottom: 8 },
  person: { alignItems: 'center', gap: 8 },
  details: { flex: 1, gap: 8 },
  dark: { color: Theme.BLACK },
  history: {
    height: 36,
    borderWidth: 1,
    borderColor: Theme.PRIMARYCOLOR,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  historyText: { color: Theme.PRIMARYCOLOR },
});
