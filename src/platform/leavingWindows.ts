import { Platform } from 'react-native';

/** Milliseconds that iOS takes to close a window that is no longer drawn. Until then, it opens no other. */
export const WINDOW_CLOSES = 50;

const leaving = new Set<symbol>();
let isBeneathPage = false;
const listeners = new Set<(isBeneath: boolean) => void>();

function setBeneathPage(isBeneath: boolean) {
  isBeneathPage = isBeneath;
  for (const notify of [...listeners]) notify(isBeneath);
}

export const leavingWindows = {
  /** Called when a window of the app begins to fade out. Call the result once it is no longer drawn. */
  add(): () => void {
    const own = Symbol();
    leaving.add(own);
    return () => void setTimeout(() => leaving.delete(own), WINDOW_CLOSES);
  },

  /** Waits until iOS has closed the windows that are fading out. */
  async haveClosed(): Promise<void> {
    // Wait at least once: a window that the same press closes reports this only when it is next drawn.
    do await new Promise((resolve) => setTimeout(resolve, WINDOW_CLOSES));
    while (leaving.size > 0);
  },

  /**
   * Call this before a page of the system opens over the app. Over a window that is fading out, iPhones would
   * close only the page in the end: the window would stay, invisible, and take every tap.
   */
  async haveGone(): Promise<void> {
    if (Platform.OS !== 'ios') return;
    await leavingWindows.haveClosed();
    // A window that closes from now on would stay, too: open ones have to wait.
    // Seen with react-native 0.88.
    setBeneathPage(true);
  },

  /**
   * Whether a page of the system may cover the app on an iPhone. The window beneath then has to stay open.
   */
  areBeneathPage: () => isBeneathPage,

  /** Notifies an open window when such a page opens over it, and when none can be there any more. */
  subscribe(listener: (isBeneath: boolean) => void): () => void {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },

  /**
   * Called at each touch in the app, and at VoiceOver's gesture that closes a box: neither reaches the app beneath
   * such a page.
   */
  onTouch() {
    setBeneathPage(false);
  },
};
