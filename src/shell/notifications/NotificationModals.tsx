import { useCallback, useRef } from 'react';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import type { ModalBoxHandle } from '../../ui/AppModalBox';
import { loadable } from '../loadable';
import { registry } from '../registry';
import { OJTMenteeCompletedModal } from './OJTMenteeCompletedModal';

const { OJT_COMPLETE, JOURNEY_COMPLETED } = notificationEventTypes;

export const opensModal = ({ eventType }: NotificationEntity) =>
  eventType === OJT_COMPLETE || eventType === JOURNEY_COMPLETED;

interface NotificationModalsProps {
  notification: NotificationEntity;
  navigation: any;
  onClose: () => void;
}

/** The notifications that are a box of their own instead of the way to a screen. Open as soon as it is there. */
export function NotificationModals({ notification, navigation, onClose }: NotificationModalsProps) {
  const box = useRef<ModalBoxHandle | null>(null);
  const attach = useCallback((handle: ModalBoxHandle | null) => {
    box.current = handle;
    handle?.open();
  }, []);
  const close = () => {
    box.current?.close();
    onClose();
  };

  const { eventType, eventData } = notification;
  if (eventType === OJT_COMPLETE) {
    return (
      <OJTMenteeCompletedModal forwardRef={attach} ojt={eventData} onClose={close} navigation={navigation} />
    );
  }
  const load = registry.overlays().journeyCompletionPoints;
  if (!load) return null;
  const JourneyCompletionPoints = loadable<any>(load, { isQuiet: true });
  return <JourneyCompletionPoints forwardRef={attach} journey={eventData} onClose={close} />;
}
