import { type Ref, useImperativeHandle, useRef } from 'react';
import { AppModalBox, type ModalBoxHandle, type ModalBoxProps } from '../../ui/dialogs/AppModalBox';

interface PopupBoxProps extends Omit<ModalBoxProps, 'ref'> {
  forwardedRef: Ref<ModalBoxHandle>;
  /**
   * Called when the user closes the box without its buttons, for example with the back button. Not called
   * when the parent closes it.
   */
  onDismiss?: () => void;
}

/** A modal box that notifies its parent when the user dismisses it. */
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
