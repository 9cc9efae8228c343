import { type ComponentRef, type RefObject, useEffect } from 'react';
import type { View } from 'react-native';
import { deviceInfo } from '../platform/device';

/**
 * What a browser does with touches by itself. The detector forgets its own setting whenever its gesture changes,
 * so it is set again after every drawing.
 */
export function useTouchAction(
  target: RefObject<ComponentRef<typeof View> | null>,
  touchAction: 'none' | 'pan-x' | 'pan-y' | 'pan-up' | 'pan-down',
) {
  useEffect(() => {
    const element = target.current as unknown as HTMLElement | null;
    if (deviceInfo.isBrowser && element?.style) element.style.touchAction = touchAction;
  });
}
