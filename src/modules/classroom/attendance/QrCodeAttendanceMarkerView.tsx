import { type Ref, useEffect, useRef } from 'react';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { BarCodeScanner } from '../../../media/camera/BarCodeScanner';
import { CommonHelper } from '../../../ui/CommonHelper';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { LoadingMask } from '../../../ui/LoadingMask';
import { AttendanceMarkedFailModal } from './AttendanceMarkedFailModal';
import { AttendanceMarkedSuccessfullyModal } from './AttendanceMarkedSuccessfullyModal';
import { useAttendanceMarker } from './useAttendanceMarker';
import { useResultBox } from './useResultBox';

interface QrCodeAttendanceMarkerViewProps {
  /** The handle of the scanner, which the parent opens and closes. */
  modalRef: Ref<ModalBoxHandle>;
  onClose: () => void;
  /** Called when the learner wants to scan again. */
  onOpen: (sessionId: number) => void;
  onAttendanceMarkedSuccessfully?: () => void;
  /**
   * The batch and the session that the code has to name, if `shouldCheckBatch` and `shouldCheckSession` are
   * set.
   */
  selectedBatchId?: number;
  selectedSessionId?: number;
  shouldCheckBatch?: boolean;
  shouldCheckSession?: boolean;
}

/** Marks the learner as present at a class by scanning the code that is shown there. */
export function QrCodeAttendanceMarkerView(props: QrCodeAttendanceMarkerViewProps) {
  const { modalRef, onClose, onOpen, onAttendanceMarkedSuccessfully, selectedSessionId = 0 } = props;
  const { selectedBatchId = 0, shouldCheckBatch = false, shouldCheckSession = false } = props;
  const marker = useAttendanceMarker({
    selectedBatchId,
    selectedSessionId,
    shouldCheckBatch,
    shouldCheckSession,
  });
  const mask = useResultBox(marker.isLoading);
  const cancel = useRef<(() => void) | undefined>(undefined);
  useEffect(() => () => cancel.current?.(), []);

  const { primaryErrorMessage, secondaryErrorMessage } = marker;
  const failure = { primaryErrorMessage, secondaryErrorMessage, onPressClose: marker.finish };
  return (
    <>
      <AppModalBox ref={mask} backdropOpacity={0.8} style={styles.mask}>
        <LoadingMask style={styles.mask} />
      </AppModalBox>
      <AppModalBox
        ref={modalRef}
        position="bottom"
        backButtonClose
        // Otherwise, the parent isn't notified when Back closes the scanner.
        onClosed={onClose}
        backdropColor={CurrentTheme.Theme.BLACK}
        backdropOpacity={1}
        style={styles.scanner}
      >
        <BarCodeScanner
          onBarCodeRead={(text) => {
            onClose();
            marker.read(text);
          }}
          onBarCodeClose={onClose}
        />
      </AppModalBox>
      <AttendanceMarkedSuccessfullyModal
        showSuccessModal={marker.showSuccessModal}
        moduleDetails={marker.moduleDetails}
        onPressClose={() => {
          marker.finish();
          onAttendanceMarkedSuccessfully?.();
        }}
      />
      <AttendanceMarkedFailModal
        {...failure}
        showFailureModal={marker.showFailureModal}
        onPressScanAgain={() => {
          marker.finish();
          cancel.current = CommonHelper.toggleModalWithTimeout(() => onOpen(selectedSessionId));
        }}
      />
      <AttendanceMarkedFailModal
        {...failure}
        isSessionExpired
        showFailureModal={marker.showSessionExpiredModal}
      />
    </>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  mask: { flex: 0, padding: 20, backgroundColor: Theme.TRANSPARENT, shadowOpacity: 0, elevation: 0 },
  scanner: { width: '100%', height: '100%', backgroundColor: Theme.BLACK, borderRadius: 0 },
});
