import { type ComponentRef, type RefObject, useEffect, useEffectEvent } from 'react';
import type { View } from 'react-native';
import { deviceInfo } from '../platform/device';

/** Listens for an event that only browsers have, so that `onEvent` can call `preventDefault`. */
export function useBrowserEvent<Name extends 'wheel' | 'dragstart' | 'compositionupdate' | 'compositionend'>(
  target: RefObject<ComponentRef<typeof View> | null>,
  name: Name,
  onEvent: (event: HTMLElementEventMap[Name]) => void,
) {
  const handleEvent = useEffectEvent(onEvent);
  useEffect(() => {
    const element = target.current as unknown as HTMLElement | null;
    if (!deviceInfo.isBrowser || !element) return;
    const listen = (event: HTMLElementEventMap[Name]) => handleEvent(event);
    element.addEventListener(name, listen, { passive: false });
    return () => element.removeEventListener(name, listen);
  }, [target, name]);
}
