import { showSnackbar } from '../../core/notices';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { ReporteeAnalyticsTopTilesView } from './ReporteeAnalyticsTopTilesView';

const navigation = fakeNavigation({ navigate: (text: string) => showSnackbar({ text }) });

const AnalyticsPieces = () => (
  <ReporteeAnalyticsTopTilesView
    managerTypeId={1}
    navigation={navigation}
    participationDetails={{
      registeredUserCount: 50,
      activeInLast30DaysUserCount: 30,
      neverLoggedInUserCount: 5,
      averageParticipationPercentage: 66.5,
    }}
    averageCompletion={{
      direct: { moduleCompletionPercentage: 99.5, assesmentPassPercentage: 82.4 },
    }}
  />
);

export const analyticsPieces: GallerySection = { title: 'People analytics', Content: AnalyticsPieces };
