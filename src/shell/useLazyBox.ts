import { useCallback, useRef, useState } from 'react';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import type { Load } from './registry';
import { useCodeOnDemand } from './useCodeOnDemand';
import { useForgottenPress } from './useForgottenPress';

/**
 * For a box that is built when it is first opened. Render the box while `isNeeded` is true. Pass `load` if its
 * code loads only then, too.
 */
export function useLazyBox(load?: Load) {
  const [presses, setPresses] = useState(0);
  const code = useCodeOnDemand(load, presses);
  const box = useRef<ModalBoxHandle | null>(null);
  const isAwaited = useRef(false);

  useForgottenPress(presses > 0 && load !== undefined && code === undefined, () => {
    isAwaited.current = false;
    setPresses(0);
  });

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
    setPresses((count) => count + 1);
  }, []);
  const close = useCallback(() => box.current?.close(), []);

  return { isNeeded: presses > 0 && (!load || code !== undefined), ref, open, close };
}
