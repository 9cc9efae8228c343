import type { SignInPage } from './signInPage';

const INTERVAL = 200;

/** Null if the browser blocks the window. */
export function openPopup(url: string) {
  const popup = window.open(url, '_blank', 'popup,width=480,height=680');
  // After a reload, the app would no longer notice what people do there.
  window.addEventListener('pagehide', () => popup?.close(), { once: true });
  return popup;
}

/** Calls `onClosed` once the popup has been closed. Returns a function that closes it without that call. */
export function watchPopup(popup: Window, onClosed: () => void) {
  const timer = setInterval(() => {
    if (!popup.closed) return;
    clearInterval(timer);
    onClosed();
  }, INTERVAL);
  return () => {
    clearInterval(timer);
    popup.close();
  };
}

/** The popup's address, or null while it shows another site: browsers hide such addresses. */
function addressOf(popup: Window): string | null {
  try {
    return popup.location.href;
  } catch {
    return null;
  }
}

let endLast = () => {};

export const signInPage: SignInPage = {
  returnUrl: () => new URL('/signed-in.html', window.location.href).href,
  open: (url, returnUrl) =>
    new Promise((resolve, reject) => {
      endLast();
      const popup = openPopup(url);
      if (!popup) {
        reject(new Error('The browser opened no window'));
        return;
      }
      const answers = new BroadcastChannel('korval-signed-in');
      const end = (address: string | null) => {
        clearInterval(timer);
        answers.close();
        popup.close();
        resolve(address);
      };
      // If the app is open twice, the answer may be meant for the other window.
      const state = new URL(url).searchParams.get('state') ?? '';
      answers.onmessage = ({ data }) => {
        if (String(data).includes(state)) end(data);
      };
      const timer = setInterval(() => {
        const address = addressOf(popup);
        if (address?.startsWith(returnUrl)) end(address);
        // Pages of Google and Microsoft may cut their window off, which then seems closed. The answer still comes.
        else if (popup.closed) clearInterval(timer);
      }, INTERVAL);
      endLast = () => end(null);
    }),
};
