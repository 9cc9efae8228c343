import { useEffect, useRef } from 'react';
import { CommonHelper } from '../../../ui/CommonHelper';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';

/** The handle of a box that follows another one, which has to close first. */
export function useResultBox(isShown: boolean) {
  const box = useRef<ModalBoxHandle>(null);
  useEffect(() => {
    if (isShown) return CommonHelper.toggleModalWithTimeout(() => box.current?.open());
    box.current?.close();
  }, [isShown]);
  return box;
}
