import type { PageFullScreen } from './pageFullScreen';

export const pageFullScreen: PageFullScreen = {
  isAvailable: true,
  isOn: () => Boolean(document.fullscreenElement),
  enter: async () => document.documentElement.requestFullscreen?.().catch(() => undefined),
  exit: async () => {
    if (document.fullscreenElement) await document.exitFullscreen().catch(() => undefined);
  },
  subscribe: (listener) => {
    document.addEventListener('fullscreenchange', listener);
    return () => document.removeEventListener('fullscreenchange', listener);
  },
};
