import { type Ref, useImperativeHandle, useRef } from 'react';
import { AppModalBox, type ModalBoxHandle, type ModalBoxProps } from '../../ui/dialogs/AppModalBox';

interface PopupBoxProps extends Omit<ModalBoxProps, 'ref'> {
  forwardedRef: Ref<ModalBoxHandle>;
  /** The user closed it past its buttons, by the back button and the like. Its owner closing it is not told. */
  onDismiss?: () => void;
}

/** A box whose owner must know when the user has done with it. */
export function PopupBox({ forwardedRef, onDismiss, onClose, ...props }: PopupBoxProps) {
  const box = useRef<ModalBoxHandle>(null);
  const isClosedByOwner = useRef(false);
  useImperativeHandle(
    forwardedRef,
    () => ({
      open() {
        isClosedByOwner.current = false;
        box.current?.open();
      },
      close() {
        isClosedByOwner.current = true;
        box.current?.close();
      },
    }),
    [],
  );
  const handleClose = () => {
    onClose?.();
    if (!isClosedByOwner.current) onDismiss?.();
  };
  return <AppModalBox {...props} ref={box} onClose={handleClose} />;
}
