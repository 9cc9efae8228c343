import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { AttendanceReply } from '../ClassroomBatchApi';

const initialState = {
  showSuccessModal: false,
  showFailureModal: false,
  showSessionExpiredModal: false,
  primaryErrorMessage: '',
  secondaryErrorMessage: '',
  /** The server's reply, for the dialog that reports the success. */
  moduleDetails: null as AttendanceReply | null,
  /** The scanned text, until its result has been read. */
  barCodeData: null as string | null,
  isLoading: false,
};

type AttendanceMarkerState = typeof initialState;

const take = <Name extends keyof AttendanceMarkerState>(
  state: AttendanceMarkerState,
  { payload }: PayloadAction<Pick<AttendanceMarkerState, Name>>,
) => {
  Object.assign(state, payload);
};

/** The progress and the result of one scanned code. */
export const qrCodeAttendanceMarkerSlice = createSlice({
  name: 'qrCodeAttendanceMarkerSlice',
  initialState,
  reducers: {
    toggleSuccessModal: take<'showSuccessModal'>,
    toggleFailureModal: take<'showFailureModal'>,
    toggleSessionExpiredModal: take<'showSessionExpiredModal'>,
    setErrorMessage: take<'primaryErrorMessage' | 'secondaryErrorMessage'>,
    toggleLoadingMask: take<'isLoading'>,
    setModuleDetails: take<'moduleDetails'>,
    setBarCodeData: take<'barCodeData'>,
  },
});
