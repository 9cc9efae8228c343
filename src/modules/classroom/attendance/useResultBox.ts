import { useEffect, useRef } from 'react';
import { CommonHelper } from '../../../ui/CommonHelper';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';

/**
 * The handle of a dialog that follows another one: it opens after a pause in which the other one can close.
 */
export function useResultBox(isShown: boolean) {
  const box = useRef<ModalBoxHandle>(null);
  useEffect(() => {
    if (isShown) return CommonHelper.toggleModalWithTimeout(() => box.current?.open());
    box.current?.close();
  }, [isShown]);
  return box;
}
