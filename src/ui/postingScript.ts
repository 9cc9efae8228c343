import { PlatformHelper } from '../core/device/PlatformHelper';

/**
 * Many pages listen for texts at the document on Android, and at the window elsewhere. Those that listen at
 * both must not receive a text twice.
 */
const postToAndroid = (text: string) => `(function (text) {
  var isRead = false;
  var event = new MessageEvent('message');
  Object.defineProperty(event, 'data', { get: function () {
    // Listeners that capture at the window, often a library's, come first, but are to hear what the window gets.
    if (event.eventPhase === Event.CAPTURING_PHASE) return null;
    isRead = true;
    return text;
  } });
  document.dispatchEvent(event);
  if (!isRead) window.postMessage(text, '*');
})(${JSON.stringify(text)})`;

/**
 * A script that posts to the page it runs in, if that page has the target origin. The page itself has to
 * check this: the view may have changed to another one while the script was on its way.
 */
export function postingScript(data: string | object, targetOrigin: string | null): string {
  const post =
    typeof data === 'string' && PlatformHelper.isAndroidApp()
      ? postToAndroid(data)
      : `window.postMessage(${JSON.stringify(data)}, '*')`;
  return targetOrigin === '*'
    ? post
    : `if (window.location.origin === ${JSON.stringify(targetOrigin)}) ${post}`;
}
