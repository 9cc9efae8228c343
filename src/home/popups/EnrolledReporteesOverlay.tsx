import { useEffect, useRef } from 'react';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { afterInteractions } from '../../ui/interactions';
import { EnrolledReporteesModal, type EnrolledReporteesModalProps } from './EnrolledReporteesModal';

interface EnrolledReporteesOverlayProps {
  data: EnrolledReporteesModalProps['eventData'];
  /** It was read and has gone. */
  onClose: () => void;
}

/** The new reportees over any screen, for a notification that was tapped. Comes after a box that is open. */
export function EnrolledReporteesOverlay({ data, onClose }: EnrolledReporteesOverlayProps) {
  const box = useRef<ModalBoxHandle>(null);
  useEffect(() => afterInteractions(() => box.current?.open()), []);
  return (
    <EnrolledReporteesModal
      forwardedRef={box}
      eventData={data}
      backButtonClose={false}
      onClose={() => box.current?.close()}
      onClosed={onClose}
    />
  );
}
