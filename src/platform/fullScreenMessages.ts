const FULL = 'korval:full-screen-on';
const LEFT = 'korval:full-screen-off';

/**
 * Opens the address in an invisible frame: if the document went there itself and the app answered late,
 * Android would leave the video for that address.
 */
const askForAddress = `var frame = document.createElement('iframe');
    frame.style.display = 'none';
    frame.src = state;
    document.body.appendChild(frame);`;

/**
 * Runs in a page: notifies the app when something in it enters or leaves Android's full screen. The document
 * around a framed page can't send messages, but Android asks the app about each address of an unknown kind.
 */
export const fullScreenScript = (isFramed: boolean) => `(function () {
  if (window.korvalFullScreen) return;
  window.korvalFullScreen = true;
  function tell() {
    var state = document.fullscreenElement ? '${FULL}' : '${LEFT}';
    ${isFramed ? askForAddress : 'window.ReactNativeWebView.postMessage(state);'}
  }
  document.addEventListener('fullscreenchange', tell);
  // A video may have begun before the page was loaded, or have ended with the page before. A framed page has
  // none before it.
  ${isFramed ? 'if (document.fullscreenElement) ' : ''}tell();
})()`;

/** Whether the message or address reports full screen on or off; undefined for any other. */
export const readFullScreenMessage = (message: string): boolean | undefined =>
  message === FULL || message === LEFT ? message === FULL : undefined;
