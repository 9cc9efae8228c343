import { type ComponentRef, type RefObject, useEffect } from 'react';
import type { View } from 'react-native';
import { deviceInfo } from '../platform/device';

/**
 * Sets which touches the browser handles itself (CSS `touch-action`). `GestureDetector` resets it whenever
 * its gesture changes, so this sets it again after every render.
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
