import { type Ref, useImperativeHandle, useRef } from 'react';
import type { ModalBoxHandle } from './AppModalBox';

/** The box of a dialog that its owner opens and closes through `ref`. */
export function useOwnBox(ref: Ref<ModalBoxHandle> | undefined) {
  const box = useRef<ModalBoxHandle>(null);
  useImperativeHandle(
    ref,
    () => ({ open: () => box.current?.open(), close: () => box.current?.close() }),
    [],
  );
  return box;
}
