import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';

const navigateToProfileViewForProctoredCapture = opensScreen('MY_PROFILE_VIEW', () => ({
  canBeginFaceCaptureDirectly: true,
}));
const navigateToProfileViewForProctored = opensScreen('MY_PROFILE_VIEW');

export const notificationHandlers = {
  [notificationEventTypes.FACE_CAPTURE_REQUESTED]: navigateToProfileViewForProctoredCapture,
  [notificationEventTypes.FACE_CAPTURE_REVIEWED]: navigateToProfileViewForProctored,
};
