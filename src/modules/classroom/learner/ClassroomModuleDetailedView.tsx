import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { openCertificate } from '../../../profile/openCertificate';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../../shell/navigation/ownScreen';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { LoadingMask } from '../../../ui/LoadingMask';
import { StatusBarConfiguration } from '../../../ui/StatusBarConfiguration';
import { useNow } from '../../../ui/useNow';
import { AppShareView } from '../../AppShareView';
import { useShare } from '../../details/useShare';
import { openModuleEndSurvey } from '../../moduleEndSurvey';
import { QrCodeAttendanceMarkerView } from '../attendance/QrCodeAttendanceMarkerView';
import { type AttachmentListHandle, AttachmentListModalView } from './AttachmentListModalView';
import { ClassroomDetailedTabNavigator } from './ClassroomDetailedTabNavigator';
import {
  type ClassroomModuleDetailsContext,
  ClassroomModuleDetailsViewContext,
} from './ClassroomModuleDetailsViewContext';
import { CertificateBanner, SurveyPanel } from './ClassroomNotices';
import { canScanBatch } from './canScanBatch';
import { canShowCertificate } from './canShowCertificate';
import type { LearnerActivity } from './LearnerActivity';
import { useLeaveBatch } from './useLeaveBatch';
import { useOwnBatch } from './useOwnBatch';
import { visibleActivities } from './visibleActivities';

interface ClassroomModuleDetailedViewProps extends ScreenProps<'CLASSROOM_MODULE_VIEW'> {
  moduleData: LearnerModule;
  activities: LearnerActivity[];
}

/** The learner's batch of a classroom module: what is still to do, its tabs and the scanner for its codes. */
export function ClassroomModuleDetailedView(props: ClassroomModuleDetailedViewProps) {
  const { moduleData, activities, navigation, route } = props;
  const { moduleId } = moduleData;
  const batchId = moduleData.batchInfo?.batchId ?? 0;
  const own = useOwnBatch(moduleData, activities);
  const batch = own.batches.find((one) => one.batchId === batchId);

  const attachments = useRef<AttachmentListHandle>(null);
  const scanner = useRef<ModalBoxHandle>(null);
  const [isScanning, setScanning] = useState(false);
  const [sessionId, setSessionId] = useState(0);
  const [showSpinner, setSpinner] = useState(false);

  const openScannerModal = (id = 0) => {
    setSessionId(id);
    setScanning(true);
    scanner.current?.open();
  };
  const closeScannerModal = () => {
    setScanning(false);
    scanner.current?.close();
  };
  const showBarcodeScanner = useNow(() => canScanBatch(batch));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the scanner stays the same
  useEffect(() => {
    navigation.setParams({ showBarcodeScanner, onPressBarcodeScanner: () => openScannerModal() });
  }, [showBarcodeScanner, navigation]);

  const { sheet, shareConfig } = useShare(moduleData, navigation);

  const { isLeaving, unEnrollLearnerConfirmation } = useLeaveBatch(moduleData, () => {
    route.params?.onGoBack?.(true);
    closeOwnScreen(navigation);
  });
  const showCertificate = async () => {
    setSpinner(true);
    await openCertificate(moduleId);
    setSpinner(false);
  };
  const openSurvey = () => {
    if (!moduleData.evaluationId) return;
    openModuleEndSurvey(navigation, moduleData, () => {
      own.forgetSurvey();
      fireRefreshEvents('answeredClassSurvey');
    });
  };

  const isSurveyShown =
    own.hasSurvey &&
    moduleData.isClassRoomModuleCompleted() &&
    moduleData.isUserPresentInModule() &&
    moduleData.audienceMeta !== '' &&
    !moduleData.isSurveyTaken();
  const context: ClassroomModuleDetailsContext = {
    moduleData,
    activities: visibleActivities(moduleData, activities),
    batchParticipants: own.participants,
    batchInstructors: own.instructors,
    peopleLoad: own.peopleLoad,
    batches: own.batches,
    batchLoad: own.batchLoad,
    selectedSession: sessionId,
    showSpinner,
    openQRCodeScanner: openScannerModal,
    navigateToChangeBatch: () => {
      navigation.goBack();
      navigateToScreen(navigation, RouteNames.CHANGE_BATCH_VIEW, { moduleData });
    },
    unEnrollLearnerConfirmation,
    openAttachmentModal: () => attachments.current?.openModal(),
  };
  return (
    <View style={styles.page}>
      {isScanning && <StatusBarConfiguration hide />}
      {isSurveyShown && <SurveyPanel onPress={openSurvey} />}
      {canShowCertificate(moduleData, own.hasSurvey) && (
        <CertificateBanner isBusy={showSpinner} onPress={() => void showCertificate()} />
      )}
      <ClassroomModuleDetailsViewContext.Provider value={context}>
        <ClassroomDetailedTabNavigator />
      </ClassroomModuleDetailsViewContext.Provider>
      {isLeaving && <LoadingMask text={CurrentLanguage.Language.module.unEnrolling} style={styles.leaving} />}
      <AttachmentListModalView ref={attachments} moduleId={moduleId} batchId={batchId} />
      {ApplicationSettingsHelper.enableShareUrl && shareConfig && (
        <AppShareView forwardedRef={sheet} navigation={navigation} shareConfig={shareConfig} />
      )}
      <QrCodeAttendanceMarkerView
        modalRef={scanner}
        onClose={closeScannerModal}
        onOpen={openScannerModal}
        onAttendanceMarkedSuccessfully={() => setSessionId(0)}
        selectedBatchId={batchId}
        selectedSessionId={sessionId}
        shouldCheckSession={sessionId > 0}
        shouldCheckBatch
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  leaving: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    zIndex: 2,
    backgroundColor: CurrentTheme.Theme.LOADER_BG,
  },
});
