import { useReducer, useRef } from 'react';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readRecord } from '../../../core/lib/readValues';
import { GeoFencingHelper } from '../../../core/location/GeoFencingHelper';
import { isRefusedReply } from '../../../core/requests/throwIfRefused';
import { logFailure } from '../../../models/logFailure';
import { useIsMounted } from '../../../ui/useIsMounted';
import { type AttendanceCode, type AttendanceReply, ClassroomBatchApi } from '../ClassroomBatchApi';
import { isNearVenue } from '../isNearVenue';
import { qrCodeAttendanceMarkerSlice } from './qrCodeAttendanceMarkerSlice';

/** Why the server does not mark somebody as present. */
export const AttendanceQrErrorCodes = {
  INVALID_AUDIENCE_IN_BATCH: 1,
  INVALID_BATCH_SESSION: 2,
  BATCH_OR_SESSION_NOT_STARTED: 3,
  BATCH_OR_SESSION_EXPIRED: 4,
  INVALID_LOCATION: 5,
} as const;

interface AttendanceMarkerOptions {
  selectedBatchId: number;
  selectedSessionId: number;
  shouldCheckBatch: boolean;
  shouldCheckSession: boolean;
}

const { reducer, getInitialState, actions } = qrCodeAttendanceMarkerSlice;

/** Processes one scanned code at a time: checks it, marks the learner as present and reports the result. */
export function useAttendanceMarker(options: AttendanceMarkerOptions) {
  const [state, dispatch] = useReducer(reducer, undefined, getInitialState);
  const isBusy = useRef(false);
  const isMounted = useIsMounted();

  const showResult = (primaryErrorMessage: string, secondaryErrorMessage: string, isExpired = false) => {
    dispatch(actions.setErrorMessage({ primaryErrorMessage, secondaryErrorMessage }));
    dispatch(actions.toggleLoadingMask({ isLoading: false }));
    if (isExpired) dispatch(actions.toggleSessionExpiredModal({ showSessionExpiredModal: true }));
    else dispatch(actions.toggleFailureModal({ showFailureModal: true }));
  };
  const showInvalidCode = () => {
    const { invalidQrCode, invalidQrCodeToDo } = CurrentLanguage.Language.module;
    showResult(invalidQrCode, invalidQrCodeToDo);
  };

  /**
   * If the server refuses the learner's location, the app compares it with the venue itself, using the
   * organisation's radius.
   */
  const checkPlace = async (code: AttendanceCode, { location }: AttendanceReply, isLastWord: boolean) => {
    const { module, classroom } = CurrentLanguage.Language;
    const position = await GeoFencingHelper.getPosition().catch(() => undefined);
    if (!position) showResult(classroom.positionNotFound, classroom.positionNotFoundToDo);
    else if (isLastWord || !isNearVenue(position.coords, location)) {
      showResult(module.invalidLocation, module.invalidLocationToDo);
    } else await submit(code, false);
  };

  const submit = async (code: AttendanceCode, checkLocation = true): Promise<void> => {
    const { module, classroom } = CurrentLanguage.Language;
    let answer: AttendanceReply;
    try {
      answer = await ClassroomBatchApi.updateAttandanceFromDashboardScanner(code, checkLocation);
    } catch (failure) {
      logFailure('QrCodeAttendanceMarkerView', failure);
      showResult(classroom.attendanceNotMarked, classroom.attendanceNotMarkedToDo);
      return;
    }
    if (!answer.errorCode && !isRefusedReply(answer)) {
      fireRefreshEvents('markedAttendance');
      dispatch(actions.toggleLoadingMask({ isLoading: false }));
      dispatch(actions.setErrorMessage({ primaryErrorMessage: '', secondaryErrorMessage: '' }));
      dispatch(actions.setModuleDetails({ moduleDetails: answer }));
      dispatch(actions.toggleSuccessModal({ showSuccessModal: true }));
      return;
    }
    switch (answer.errorCode) {
      case AttendanceQrErrorCodes.INVALID_AUDIENCE_IN_BATCH:
      case AttendanceQrErrorCodes.INVALID_BATCH_SESSION:
        showInvalidCode();
        break;
      case AttendanceQrErrorCodes.BATCH_OR_SESSION_NOT_STARTED:
        showResult(module.batchSessionNotStarted, module.batchSessionNotStartedToDo);
        break;
      case AttendanceQrErrorCodes.BATCH_OR_SESSION_EXPIRED:
        showResult(module.qrCodeExpired, module.contactTrainer, true);
        break;
      case AttendanceQrErrorCodes.INVALID_LOCATION:
        if (isMounted.current) await checkPlace(code, answer, !checkLocation);
        break;
      default:
        showResult(classroom.attendanceNotMarked, classroom.attendanceNotMarkedToDo);
    }
  };

  const isExpected = ({ moduleId, batchId = 0, sessionId = 0 }: AttendanceCode) =>
    Boolean(moduleId && batchId) &&
    (!options.shouldCheckBatch || batchId === options.selectedBatchId) &&
    (!options.shouldCheckSession || sessionId === options.selectedSessionId);

  return {
    ...state,
    read: (barCodeData: string) => {
      // The scanner keeps reading codes until it has closed.
      if (isBusy.current) return;
      isBusy.current = true;
      dispatch(actions.setBarCodeData({ barCodeData }));
      const code: AttendanceCode = readRecord(barCodeData);
      if (!isExpected(code)) {
        showInvalidCode();
        return;
      }
      dispatch(actions.toggleLoadingMask({ isLoading: true }));
      void submit(code);
    },
    /** Closes the result, so that the next code can be scanned. */
    finish: () => {
      isBusy.current = false;
      dispatch(actions.setBarCodeData({ barCodeData: null }));
      dispatch(actions.toggleSuccessModal({ showSuccessModal: false }));
      dispatch(actions.toggleFailureModal({ showFailureModal: false }));
      dispatch(actions.toggleSessionExpiredModal({ showSessionExpiredModal: false }));
    },
  };
}
