import { type ComponentRef, type RefObject, useEffect, useEffectEvent } from 'react';
import type { View } from 'react-native';
import { deviceInfo } from '../platform/device';

/** Hears the mouse wheel and the trackpad of a browser, early enough to keep the page behind still. */
export function useWheel(
  target: RefObject<ComponentRef<typeof View> | null>,
  onWheel: (event: WheelEvent) => void,
) {
  const hear = useEffectEvent(onWheel);
  useEffect(() => {
    const element = target.current as unknown as HTMLElement | null;
    if (!deviceInfo.isBrowser || !element) return;
    const listen = (event: WheelEvent) => hear(event);
    element.addEventListener('wheel', listen, { passive: false });
    return () => element.removeEventListener('wheel', listen);
  }, [target]);
}
