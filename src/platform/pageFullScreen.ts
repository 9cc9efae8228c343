import type { VideoHandle } from './video';

export interface PageFullScreen {
  isAvailable: boolean;
  isOn(): boolean;
  /**
   * Resolves, like `exit`, when the change is over or the browser has refused it. Some browsers can show only
   * `video` in full screen, not the page.
   */
  enter(video: Pick<VideoHandle, 'enterFullscreen'> | null): Promise<void>;
  exit(): Promise<void>;
  /** Calls the listener when full screen starts or ends. Returns a function that unsubscribes. */
  subscribe(listener: () => void): () => void;
}

/** On phones, the app already has the whole screen. */
export const pageFullScreen: PageFullScreen = {
  isAvailable: false,
  isOn: () => false,
  enter: async () => {},
  exit: async () => {},
  subscribe: () => () => {},
};
