import type { PageFullScreen } from './pageFullScreen';

export const pageFullScreen: PageFullScreen = {
  isAvailable: true,
  isOn: () => Boolean(document.fullscreenElement),
  enter: async (video) => {
    const page = document.documentElement;
    if (page.requestFullscreen) await page.requestFullscreen().catch(() => undefined);
    // Browsers on iPhones show only videos in full screen, not pages.
    else video?.enterFullscreen();
  },
  exit: async () => {
    if (document.fullscreenElement) await document.exitFullscreen().catch(() => undefined);
  },
  subscribe: (listener) => {
    document.addEventListener('fullscreenchange', listener);
    return () => document.removeEventListener('fullscreenchange', listener);
  },
};
