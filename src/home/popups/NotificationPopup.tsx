import { type Ref, useImperativeHandle, useRef } from 'react';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { EnrolledReporteesModal } from './EnrolledReporteesModal';
import { InvalidNotificationModal } from './InvalidNotificationModal';
import { forgetLaunchNotification, type NotificationNotice } from './launchNotification';

interface NotificationPopupProps {
  forwardedRef: Ref<ModalBoxHandle>;
  notice: NotificationNotice;
  onClose: () => void;
}

/**
 * The pop-up for a notification. If the notification started the app, it is forgotten once the pop-up has
 * opened.
 */
export function NotificationPopup({ forwardedRef, notice, onClose }: NotificationPopupProps) {
  const box = useRef<ModalBoxHandle>(null);
  useImperativeHandle(
    forwardedRef,
    () => ({
      open() {
        if (notice.isFromStorage) forgetLaunchNotification();
        box.current?.open();
      },
      close: () => box.current?.close(),
    }),
    [notice],
  );
  return notice.isInvalid ? (
    <InvalidNotificationModal forwardedRef={box} onClose={onClose} />
  ) : (
    <EnrolledReporteesModal forwardedRef={box} eventData={notice} onClose={onClose} />
  );
}
