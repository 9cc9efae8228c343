import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';

export interface CoachingMetric {
  metricId: number;
  metricName?: string;
}

/** The KPIs that the coaching is about. */
export const CoachingMetricTypes = ({ metricType = [] }: { metricType?: CoachingMetric[] }) => (
  <View style={styles.metrics}>
    <AppText type={TextType.SEMIBOLD} style={styles.title}>
      {CurrentLanguage.Language.coach.creation.metricsListTitle}
    </AppText>
    <View style={styles.tags}>
      {metricType.map(
        ({ metricId, metricName }) =>
          metricName && (
            <AppText key={metricId} type={TextType.SNORMAL} style={styles.tag}>
              {metricName}
            </AppText>
          ),
      )}
    </View>
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  metrics: { gap: 8 },
  title: { color: Theme.BLACK },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tag: {
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.BORDER5,
    color: Theme.TEXTCOLOR,
    backgroundColor: 'rgba(0, 0, 0, 0.05)',
  },
});
