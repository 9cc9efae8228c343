/**
 * Embedded pages speak to the app through `window.ReactNativeWebView.postMessage(text)`, which phones put
 * into every page. A browser cannot reach into a page of another origin, so pages that the app opens carry this
 * script: it offers the same function, in a frame or a window of the app. It runs the scripts that the app sends
 * only in a frame: a page can choose who may frame it, but any site can open it in a window. There, it
 * sets `isKorval` itself, which the app's scripts set in a frame.
 */
export const framePageScript = `(function () {
  var isFramed = window.parent !== window;
  var app = isFramed ? window.parent : window.opener;
  if (!app || window.ReactNativeWebView) return;
  var tell = function (message) { app.postMessage(message, '*'); };
  window.ReactNativeWebView = {
    postMessage: function (data) { tell({ type: 'korval:frame-message', data: String(data) }); },
  };
  if (!isFramed) window.isKorval = true;
  window.addEventListener('message', function (event) {
    if (isFramed && event.source === app && event.data && event.data.type === 'korval:frame-script') {
      (0, eval)(event.data.script);
    }
  });
  var tellPlace = function () {
    tell({ type: 'korval:frame-place', url: window.location.href, title: document.title });
  };
  window.addEventListener('load', tellPlace);
  window.addEventListener('popstate', tellPlace);
  window.addEventListener('hashchange', tellPlace);
})();`;
