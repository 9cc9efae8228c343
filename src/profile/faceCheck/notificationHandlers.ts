import { AppEvents } from '../../core/events/AppEvents';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import type { NotificationHandler } from '../../shell/registry';

const navigateToProfileViewForProctoredCapture = opensScreen('MY_PROFILE_VIEW', () => ({
  canBeginFaceCaptureDirectly: true,
}));
const openProfile = opensScreen('MY_PROFILE_VIEW');
/** The event makes a profile that is already open load the photo's new status. */
const navigateToProfileViewForProctored: NotificationHandler = (...notice) => {
  AppEvents.fire('faceVerification:reviewed');
  openProfile(...notice);
};

export const notificationHandlers = {
  [notificationEventTypes.FACE_CAPTURE_REQUESTED]: navigateToProfileViewForProctoredCapture,
  [notificationEventTypes.FACE_CAPTURE_REVIEWED]: navigateToProfileViewForProctored,
};
