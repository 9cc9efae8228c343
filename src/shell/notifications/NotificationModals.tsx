import { useEffect } from 'react';
import type { Navigation } from '../../core/Navigation';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { loadable } from '../loadable';
import { registry } from '../registry';
import { useLazyBox } from '../useLazyBox';
import { OJTMenteeCompletedModal } from './OJTMenteeCompletedModal';

const { OJT_COMPLETE, JOURNEY_COMPLETED } = notificationEventTypes;

export const opensModal = ({ eventType }: NotificationEntity) =>
  eventType === OJT_COMPLETE || eventType === JOURNEY_COMPLETED;

interface NotificationModalsProps {
  notification: NotificationEntity;
  navigation: Navigation;
  onClose: () => void;
}

/** Notifications that open a box instead of a screen. The box opens as soon as its code has loaded. */
export function NotificationModals({ notification, navigation, onClose }: NotificationModalsProps) {
  const { eventType, eventData } = notification;
  const load = eventType === OJT_COMPLETE ? undefined : registry.overlays().journeyCompletionPoints;
  const box = useLazyBox(load);
  useEffect(box.open, []);
  const close = () => {
    box.close();
    onClose();
  };

  if (eventType === OJT_COMPLETE) {
    return (
      <OJTMenteeCompletedModal forwardRef={box.ref} ojt={eventData} onClose={close} navigation={navigation} />
    );
  }
  if (!load || !box.isNeeded) return null;
  const JourneyCompletionPoints = loadable<any>(load, { isQuiet: true });
  return <JourneyCompletionPoints forwardRef={box.ref} journey={eventData} onClose={close} />;
}
