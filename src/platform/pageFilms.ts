const FULL = 'korval:full-screen on';
const LEFT = 'korval:full-screen off';

/** Tells the app when something of a page, or of a page within it, fills Android's screen, and when it does no longer. */
export const fullScreenScript = `(function () {
  if (window.korvalFullScreen) return;
  window.korvalFullScreen = true;
  document.addEventListener('fullscreenchange', function () {
    window.ReactNativeWebView.postMessage(document.fullscreenElement ? '${FULL}' : '${LEFT}');
  });
})()`;

/** Nothing for any other message. */
export const tellsOfFullScreen = (message: string): boolean | undefined =>
  message === FULL || message === LEFT ? message === FULL : undefined;
