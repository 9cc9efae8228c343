import type { StyleProp, TextStyle } from 'react-native';
import { isolated } from '../../core/languages/fillTerms';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText } from '../../ui/AppText';

interface MetricNameProps {
  metric: { metricName?: string | null; metricUnit?: string | null };
  style?: StyleProp<TextStyle>;
  numberOfLines?: number;
}

export const MetricName = ({ metric: { metricName, metricUnit }, ...text }: MetricNameProps) => (
  <AppText {...text}>
    {metricUnit ? `${isolated(metricName ?? '')} ` : metricName}
    {Boolean(metricUnit) && (
      <AppText style={{ color: CurrentTheme.Theme.GREY10 }}>{`(${metricUnit})`}</AppText>
    )}
  </AppText>
);
