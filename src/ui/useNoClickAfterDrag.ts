import { type ComponentRef, type RefObject, useEffect } from 'react';
import type { View } from 'react-native';
import { deviceInfo } from '../platform/device';

/**
 * For content that is dragged inside `view`: when a drag with the mouse ends, browsers also report a click on
 * what is below the mouse. Clicks after a movement of at least `distance` are ignored.
 */
export function useNoClickAfterDrag(view: RefObject<ComponentRef<typeof View> | null>, distance: number) {
  useEffect(() => {
    const element = view.current as unknown as HTMLElement | null;
    if (!deviceInfo.isBrowser || !element) return;
    let start = { pageX: 0, pageY: 0 };
    let isDragged = false;
    const press = ({ pageX, pageY }: MouseEvent) => {
      start = { pageX, pageY };
      isDragged = false;
    };
    const move = ({ pageX, pageY, buttons }: MouseEvent) => {
      if (buttons > 0 && Math.hypot(pageX - start.pageX, pageY - start.pageY) >= distance) isDragged = true;
    };
    const click = (event: MouseEvent) => {
      // A click by keyboard has `detail` 0, and belongs to no drag.
      if (isDragged && event.detail > 0) event.stopPropagation();
    };
    const listeners = { mousedown: press, mousemove: move, click };
    const entries = Object.entries(listeners) as [keyof typeof listeners, (event: MouseEvent) => void][];
    for (const [name, listener] of entries) element.addEventListener(name, listener, true);
    return () => {
      for (const [name, listener] of entries) element.removeEventListener(name, listener, true);
    };
  }, [view, distance]);
}
