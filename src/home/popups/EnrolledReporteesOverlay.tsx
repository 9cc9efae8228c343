import { useEffect, useRef } from 'react';
import { AppEvents } from '../../core/events/AppEvents';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { htmlToText } from '../../ui/html/htmlToText';
import { afterInteractions } from '../../ui/interactions';
import { EnrolledReporteesModal, type EnrolledReporteesModalProps } from './EnrolledReporteesModal';

interface EnrolledReporteesOverlayProps {
  /** Its title may contain HTML. */
  data: EnrolledReporteesModalProps['eventData'];
  /** Called when the pop-up has faded out. */
  onClose: () => void;
}

/**
 * Shows the new reportees over any screen, after a notification was tapped. Waits until no other pop-up is
 * open.
 */
export function EnrolledReporteesOverlay({ data, onClose }: EnrolledReporteesOverlayProps) {
  const box = useRef<ModalBoxHandle>(null);
  useEffect(() => {
    // Only now: a pop-up of the home may have come back while the code of this one was loading.
    AppEvents.fire('homeviewmodals:stepAside');
    return afterInteractions(() => box.current?.open());
  }, []);
  return (
    <EnrolledReporteesModal
      forwardedRef={box}
      eventData={data && { ...data, title: htmlToText(data.title ?? '') }}
      backButtonClose={false}
      onClose={() => box.current?.close()}
      onClosed={onClose}
    />
  );
}
