import { useEffect } from 'react';
import { View } from 'react-native';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../../shell/registry';
import type { ParamsOf } from '../../../shell/routes';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../../ui/lists/useLoad';
import { StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { CoachingForm } from './CoachingForm';
import { loadCoaching } from './loadCoaching';

const nobody = { userId: 0, userName: '' };

/** Here a manager writes a coaching about KPI results, or changes a saved one. */
export function CoachingCreationView({ navigation, route }: ScreenProps<'COACHING_CREATION_VIEW'>) {
  const params: Partial<ParamsOf<'COACHING_CREATION_VIEW'>> = route.params ?? {};
  const { reporteeItem = nobody, metricType, mappingId } = params;
  const coachingId = Number(params.coachingId) || 0;
  useEffect(() => {
    navigation.setParams({ handleBack: () => navigation.goBack() });
  }, [navigation]);

  const question = {
    coachingId,
    metricIds: (metricType ?? []).map(({ metricId }) => metricId),
    mappingId,
    learnerId: reporteeItem.userId,
    isNewSearchEnabled: Boolean(ApplicationSettingsHelper.isLumettaSearchEnabled),
  };
  // Load a saved coaching before showing the form: an update sends it whole, and deletes what is missing.
  const loaded = useLoad({ key: ['coachingToWrite', question], load: () => loadCoaching(question) });
  return (
    <View style={styles.screen}>
      <StatusBarConfiguration />
      <DataFetchAndDisplayPattern
        {...loaded}
        refresh={undefined}
        showData={() =>
          loaded.data && (
            <CoachingForm
              navigation={navigation}
              reporteeItem={reporteeItem}
              kpiMetricSummaryItem={params.kpiMetricSummaryItem}
              primaryMetricName={params.primaryMetricName}
              metricType={metricType}
              isUpdate={coachingId > 0 && Boolean(params.userDetail?.coachingId)}
              loaded={loaded.data}
            />
          )
        }
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.WHITE },
});
