import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { getEnrolledBatchIds } from '../../../models/classroom/getEnrolledBatchIds';
import type { AccessError } from '../../../models/module/LearnerModule';
import type { BatchInfo } from '../../../models/module/ModuleFields';
import { navigateToModuleDetailsView } from '../../../shell/navigation/NavigationHelper';
import { useOnNotification } from '../../../shell/notifications/useOnNotification';
import type { ScreenProps } from '../../../shell/registry';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useGone } from '../../../ui/lists/useGone';
import { useLoad } from '../../../ui/lists/useLoad';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { ClassroomModuleDetailedView } from './ClassroomModuleDetailedView';
import { getClassroom } from './requests';

const placeholder = () => (
  <PlaceholderWidget
    widgetKey={PlaceholderWidgetKeys.COMPLETED_MODULES}
    numberOfItems={8}
    horizontal={false}
  />
);

/** A classroom module for a learner who has a place in one of its batches. */
export function ClassroomModuleView({ navigation, route }: ScreenProps<'CLASSROOM_MODULE_VIEW'>) {
  const { moduleId, batch } = route.params?.selectedModule ?? {};
  /** The batch for which the screen was opened, once the server has named it, too. */
  const confirmedId = useRef<number>(undefined);
  const load = useLoad({
    key: ['classroom', moduleId, batch?.batchId],
    load: async () => {
      const classroom = await getClassroom(moduleId);
      const { module, isElsewhere } = classroom;
      // Show the batch for which the screen was opened, even if the server names another one. For the same
      // batch, the server's data is newer.
      const isOther = batch && batch.batchId !== module.batchInfo?.batchId;
      if (!isOther) confirmedId.current = batch?.batchId;
      // A trainer may have moved the learner since.
      const isLeft =
        isOther &&
        batch.batchId === confirmedId.current &&
        !getEnrolledBatchIds(module).includes(Number(batch.batchId));
      if (isOther && !isElsewhere && !isLeft) module.batchInfo = batch as BatchInfo;
      return classroom;
    },
  });
  useRefreshEvents(['refreshClassroomActivities', 'refreshModuleActivitiesTabView'], load.refresh);
  useOnNotification('CLASSROOM_MODULE_VIEW', load.refresh);
  // The server's "no" to this learner comes as an ordinary reply, without a status that would show it.
  const refusal = load.error as Partial<AccessError> | null;
  useGone(refusal?.errorCode ? { ...load, data: null } : load);

  const { data } = load;
  const module = data?.module;
  const isElsewhere = data !== undefined && (data.isElsewhere || !data.module.batchInfo);
  useEffect(() => {
    if (module && !isElsewhere) navigation.setParams({ moduleData: module });
  }, [module, isElsewhere, navigation]);

  // Waits until this screen is in front: `goBack` would otherwise close the screen above it.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!module || !isElsewhere || !isFocused) return;
    // The list that opened this screen still shows the learner as a participant, so it has to reload.
    fireRefreshEvents('lostModule');
    navigation.goBack();
    navigateToModuleDetailsView({ moduleData: module, navigationProps: navigation });
  }, [module, isElsewhere, isFocused, navigation]);

  return (
    <View style={styles.page}>
      <StatusBarConfiguration />
      <DataFetchAndDisplayPattern
        {...load}
        showFetchingMessage={placeholder}
        showData={() =>
          isElsewhere ? (
            placeholder()
          ) : (
            <ClassroomModuleDetailedView
              key={moduleId}
              moduleData={data!.module}
              activities={data!.activities}
              navigation={navigation}
              route={route}
            />
          )
        }
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
