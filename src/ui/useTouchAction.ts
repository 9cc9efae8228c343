import { type ComponentRef, type RefObject, useEffect, useEffectEvent } from 'react';
import type { View } from 'react-native';
import { deviceInfo } from '../platform/device';

/** Safari and Firefox don't know `pan-up` and `pan-down`: there, `pan-y` and a listener do the same. */
const knowsOneWay = () => CSS.supports('touch-action', 'pan-up');

/**
 * Sets which touches the browser handles itself (CSS `touch-action`). `GestureDetector` resets it whenever
 * its gesture changes, so this sets it again after every render.
 */
export function useTouchAction(
  target: RefObject<ComponentRef<typeof View> | null>,
  touchAction: 'auto' | 'none' | 'pan-x' | 'pan-y' | 'pan-up' | 'pan-down',
) {
  useEffect(() => {
    const element = target.current as unknown as HTMLElement | null;
    if (!deviceInfo.isBrowser || !element?.style) return;
    const isOneWay = touchAction === 'pan-up' || touchAction === 'pan-down';
    element.style.touchAction = isOneWay && !knowsOneWay() ? 'pan-y' : touchAction;
  });

  /** Whether `pan-up` or `pan-down` would keep this move from the browser. */
  const isKept = useEffectEvent((fingers: number, x: number, y: number) => {
    if (touchAction !== 'pan-up' && touchAction !== 'pan-down') return false;
    return fingers > 1 || Math.abs(x) > Math.abs(y) || (touchAction === 'pan-up' ? y < 0 : y > 0);
  });
  useEffect(() => {
    const element = target.current as unknown as HTMLElement | null;
    // Only where it is needed: a browser waits for this listener before it scrolls.
    if (!deviceInfo.isBrowser || !element || knowsOneWay()) return;
    let start = { clientX: 0, clientY: 0 };
    const begin = ({ touches }: TouchEvent) => {
      start = touches[0];
    };
    const move = (event: TouchEvent) => {
      const [{ clientX, clientY }, ...others] = event.touches;
      if (isKept(1 + others.length, clientX - start.clientX, clientY - start.clientY)) event.preventDefault();
    };
    element.addEventListener('touchstart', begin, { passive: true });
    element.addEventListener('touchmove', move, { passive: false });
    return () => {
      element.removeEventListener('touchstart', begin);
      element.removeEventListener('touchmove', move);
    };
  }, [target]);
}
