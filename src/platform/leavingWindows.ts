import { Platform } from 'react-native';

/** How long iOS goes on closing a window that is no longer drawn, in milliseconds. It opens none before. */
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
    // At first, too: a window that closes by the same press says so only once it is drawn anew.
    do await new Promise((resolve) => setTimeout(resolve, WINDOW_CLOSES));
    while (leaving.size > 0);
  },

  /**
   * A page of the system opens over the window in front. If that one is fading out on an iPhone, only the page
   * closes in the end, and the window stays over the app, unseen, and takes every tap.
   */
  async haveGone(): Promise<void> {
    if (Platform.OS !== 'ios') return;
    await leavingWindows.haveClosed();
    // A window that closes from now on would stay, too, unseen.
    // Seen with react-native 0.88.
    setBeneathPage(true);
  },

  /** Whether a page of the system may lie over the app on an iPhone. The window beneath has to stay open then. */
  areBeneathPage: () => isBeneathPage,

  /** Notifies an open window of each such page that opens over it, and once none can be there any more. */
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
