const FULL = 'korval:full-screen on';
const LEFT = 'korval:full-screen off';

/** Tells the app when something of a page, or of a page within it, fills Android's screen, and when it does no longer. */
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

/** Nothing for any other message. */
export const tellsOfFullScreen = (message: string): boolean | undefined =>
  message === FULL || message === LEFT ? message === FULL : undefined;
