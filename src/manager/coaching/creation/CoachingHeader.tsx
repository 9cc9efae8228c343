import { View } from 'react-native';
import { kpiResultText } from '../../../core/display/roundedValues';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { UserProfileImage } from '../../../ui/pictures/UserProfileImage';
import type { CoachedPerson, KpiSummary } from '../coachedPerson';

interface CoachingHeaderProps {
  reporteeItem: CoachedPerson;
  kpiMetricSummaryItem?: KpiSummary | null;
  primaryMetricName?: string;
}

/** The person who is coached, and the KPI result that is the reason. */
export function CoachingHeader({
  reporteeItem,
  kpiMetricSummaryItem,
  primaryMetricName,
}: CoachingHeaderProps) {
  const { userName, userImageUrl } = reporteeItem;
  return (
    <View style={styles.header}>
      <UserProfileImage name={userName} profileImage={userImageUrl} size={40} />
      <View style={styles.texts}>
        <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
          {fillTerms(CurrentLanguage.Language.coach.coachingOf, { name: userName })}
        </AppText>
        {primaryMetricName ? (
          // One text, which keeps the name before its result in either direction
          <AppText type={TextType.SMEDIUM} style={styles.score}>
            {`${primaryMetricName}: ${kpiResultText(kpiMetricSummaryItem?.metricScore ?? '-')}`}
          </AppText>
        ) : null}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderBottomWidth: 1,
    borderColor: Theme.BORDER4,
  },
  texts: { flex: 1, gap: 6 },
  title: { color: Theme.BLACK },
  score: {
    alignSelf: 'flex-start',
    paddingVertical: 5,
    paddingHorizontal: 10,
    borderRadius: 14,
    overflow: 'hidden',
    color: Theme.BLACK,
    backgroundColor: '#C1EFA5',
  },
});
