import { type RefObject, useEffect, useInsertionEffect, useRef, useState } from 'react';
import { setInert } from '../setInert';
import { useLatest } from '../useLatest';
import { freeFocus, rememberFocus } from './returnFocus';

interface LayerFocusOptions {
  /** True from the opening until the layer has gone, even while it is away. */
  isOpen: boolean;
  isMounted: boolean;
  /** False while the layer fades out. */
  isVisible: boolean;
  isAway?: boolean;
  focusControl?: boolean;
}

/** Where a layer gets the keyboard's focus from, and how it returns it. Returns props for its box. */
export function useLayerFocus(box: RefObject<unknown>, options: LayerFocusOptions) {
  const { isOpen, isMounted, isVisible, focusControl = false } = options;
  const latest = useLatest(options);

  // An insertion effect runs before a field in the box takes the focus by `autoFocus`.
  const giveBack = useRef(() => {});
  useInsertionEffect(() => {
    if (isOpen) giveBack.current = rememberFocus();
  }, [isOpen]);

  // The box itself can have the focus only while it opens. After that, the Tab key skips it.
  const [isEntered, setIsEntered] = useState(focusControl);

  // While the box fades out, its buttons are still visible, but must not work a second time.
  useEffect(() => {
    setInert(box.current, !isVisible);
  }, [isVisible, box]);

  useEffect(() => {
    if (!isMounted) return;
    return () => {
      // While the layer is away, what had the focus before is covered, too.
      if (!latest.current.isAway) giveBack.current();
      setIsEntered(latest.current.focusControl ?? false);
    };
  }, [isMounted]);
  const isFading = isMounted && !isVisible;
  useEffect(() => (isFading ? freeFocus(box.current) : undefined), [isFading, box]);

  return { tabIndex: isEntered ? undefined : -1, onBlur: () => setIsEntered(true) } as const;
}
