import type { VideoHandle } from './video';

export interface PageFullScreen {
  isAvailable: boolean;
  isOn(): boolean;
  /** Both are over once the page has changed, or the browser has refused. Some give the screen to `film` alone. */
  enter(film: Pick<VideoHandle, 'enterFullscreen'> | null): Promise<void>;
  exit(): Promise<void>;
  /** The result ends it. */
  subscribe(listener: () => void): () => void;
}

/** An app on a phone has the whole screen anyway. */
export const pageFullScreen: PageFullScreen = {
  isAvailable: false,
  isOn: () => false,
  enter: async () => {},
  exit: async () => {},
  subscribe: () => () => {},
};
