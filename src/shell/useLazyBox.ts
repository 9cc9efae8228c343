import { useCallback, useRef, useState } from 'react';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';

/** For a box whose code loads when it is first opened. Render the box while `isNeeded` is true. */
export function useLazyBox() {
  const [isNeeded, setIsNeeded] = useState(false);
  const box = useRef<ModalBoxHandle | null>(null);
  const isAwaited = useRef(false);

  const ref = useCallback((handle: ModalBoxHandle | null) => {
    box.current = handle;
    if (!handle || !isAwaited.current) return;
    isAwaited.current = false;
    handle.open();
  }, []);
  const open = useCallback(() => {
    if (box.current) {
      box.current.open();
      return;
    }
    isAwaited.current = true;
    setIsNeeded(true);
  }, []);
  const close = useCallback(() => box.current?.close(), []);

  return { isNeeded, ref, open, close };
}
