import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';

export const kpi: Feature = {
  screens: {
    METRICS_VIEW: { header: stackHeader({ titleParam: 'headerTitle', text: ({ metrics }) => metrics.kpi }) },
  },
};
