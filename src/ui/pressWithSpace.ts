import { deviceInfo } from '../platform/device';

interface KeyPress {
  key?: string;
  preventDefault(): void;
}

/** In a browser, only buttons answer the space bar by themselves; check boxes and the like get this as props. */
export const pressWithSpace = (onPress: () => void): object =>
  deviceInfo.isBrowser
    ? {
        onKeyDown(event: KeyPress) {
          if (event.key !== ' ') return;
          event.preventDefault();
          onPress();
        },
      }
    : {};
