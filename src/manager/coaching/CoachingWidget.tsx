import type { ReactNode } from 'react';
import { ActivityIndicator, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { GradientBar } from '../GradientBar';
import { MetricsAPIHelper } from '../MetricsAPIHelper';

async function countPeopleToCoach(): Promise<number | null> {
  if (!((await MetricsAPIHelper.getMetricsSummaryCountForUser()) > 0)) return null;
  const { count } = await MetricsAPIHelper.getMetricsSummaryForUser({
    takeCount: 1,
    fetchPriorityCoaching: true,
  });
  return count;
}

interface CoachingWidgetProps {
  navigation: Navigation;
  title?: string;
}

/** Shows managers how many people they have to coach. Hidden for those who have nobody to coach. */
export function CoachingWidget({ navigation, title }: CoachingWidgetProps) {
  const isOlderKpi = !AppHelper.isKpiMetricV2();
  const people = useLoad({ key: ['peopleToCoach'], load: countPeopleToCoach, isEnabled: isOlderKpi });
  useRefreshEvents(['userCoached', 'refreshOutdated'], people.refresh);
  if (!isOlderKpi) return null;

  const { coach, drawer } = CurrentLanguage.Language;
  const count = people.data ?? 0;
  const widget = (content: ReactNode) => (
    <View style={styles.widget}>
      <DashboardWidgetHeaderView
        title={fillTerms(title || drawer.alert.importantUpdate)}
        showCount={false}
        showRightSideButton={false}
        containerStyle={styles.header}
      />
      <GradientBar style={styles.card}>{content}</GradientBar>
    </View>
  );
  return (
    <DataFetchAndDisplayPattern
      {...people}
      refresh={undefined}
      showFetchingMessage={() => widget(<ActivityIndicator size="small" color={Theme.WHITE} />)}
      showEmptyData={() => null}
      showData={() =>
        widget(
          <>
            {count > 0 && (
              <AppText type={TextType.SSEMIBOLD} style={styles.sentence}>
                {fillTerms(Number(count) === 1 ? coach.onePersonToCoach : coach.peopleToCoach, { count })}
              </AppText>
            )}
            <AppButton
              buttonNeutral
              title={fillTerms(coach.coachYourTeam)}
              onPress={() => navigateToScreen(navigation, RouteNames.MY_REPORTEES_VIEW)}
              containerStyle={styles.button}
              textStyle={styles.buttonText}
            />
          </>,
        )
      }
    />
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  widget: { width: '100%', paddingBottom: 10, marginBottom: DASHBOARD_BOTTOM_MARGIN },
  header: { minHeight: 33 },
  card: {
    minHeight: 100,
    marginTop: 5,
    marginHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 5,
    alignItems: 'center',
    justifyContent: 'space-evenly',
  },
  sentence: { color: Theme.WHITE },
  button: {
    width: 250,
    height: 37,
    borderRadius: 20,
    backgroundColor: Theme.WHITE,
    elevation: 0,
    shadowOpacity: 0,
  },
  buttonText: { color: Theme.PRIMARYCOLOR },
});
