const FULL = 'korval:full-screen on';
const LEFT = 'korval:full-screen off';

/** Runs in a page: tells the app when something in it enters or leaves Android's full screen. */
export const fullScreenScript = `(function () {
  if (window.korvalFullScreen) return;
  window.korvalFullScreen = true;
  function tell() {
    window.ReactNativeWebView.postMessage(document.fullscreenElement ? '${FULL}' : '${LEFT}');
  }
  document.addEventListener('fullscreenchange', tell);
  // A film may have begun before the page was loaded, or have ended with the page before.
  tell();
})()`;

/** Whether the message reports full screen on or off; undefined for any other message. */
export const tellsOfFullScreen = (message: string): boolean | undefined =>
  message === FULL || message === LEFT ? message === FULL : undefined;
