/**
 * Embedded pages speak to the app through `window.ReactNativeWebView.postMessage(text)`, which phones put
 * into every page. A browser cannot reach into a page of another origin, so pages that are made for
 * development carry this script: it offers the same function and runs the scripts that the app sends.
 */
export const framePageScript = `(function () {
  if (window.parent === window || window.ReactNativeWebView) return;
  var tell = function (message) { window.parent.postMessage(message, '*'); };
  window.ReactNativeWebView = {
    postMessage: function (data) { tell({ type: 'korval:frame-message', data: String(data) }); },
  };
  window.addEventListener('message', function (event) {
    if (event.source === window.parent && event.data && event.data.type === 'korval:frame-script') {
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
