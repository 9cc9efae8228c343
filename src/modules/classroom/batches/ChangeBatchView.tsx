import type { Navigation } from '../../../core/Navigation';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import type { ScreenProps } from '../../../shell/registry';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { ModuleBatchesTabView } from './ModuleBatchesTabView';
import { useBatchChange } from './useBatchChange';

function Batches({ moduleData, navigation }: { moduleData: LearnerModule; navigation: Navigation }) {
  const host = useBatchChange(moduleData, navigation);
  return <ModuleBatchesTabView {...host} navigation={navigation} />;
}

/** Where a learner chooses another batch of a classroom module. */
export function ChangeBatchView({ navigation, route }: ScreenProps<'CHANGE_BATCH_VIEW'>) {
  const moduleData = route.params?.moduleData;
  // The module is missing after a reload of the page in a browser.
  if (!moduleData?.moduleId) return <AppEmptyDataView />;
  return <Batches moduleData={moduleData} navigation={navigation} />;
}
