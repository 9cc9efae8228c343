import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { AttendanceReply } from '../ClassroomBatchApi';

const initialState = {
  showSuccessModal: false,
  showFailureModal: false,
  showSessionExpiredModal: false,
  primaryErrorMessage: '',
  secondaryErrorMessage: '',
  /** The server's answer, for the box that tells of the success. */
  moduleDetails: null as AttendanceReply | null,
  /** The scanned text, for as long as it is being dealt with. */
  barCodeData: null as string | null,
  isLoading: false,
};

export type AttendanceMarkerState = typeof initialState;

const take = <Name extends keyof AttendanceMarkerState>(
  state: AttendanceMarkerState,
  { payload }: PayloadAction<Pick<AttendanceMarkerState, Name>>,
) => {
  Object.assign(state, payload);
};

/** How far the marker has come with one scanned code. */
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
