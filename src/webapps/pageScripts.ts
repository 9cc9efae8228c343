/** Makes the page as wide as the screen, and keeps people from zooming it. */
export const viewportScript = `(function () {
  var meta = document.createElement('meta');
  meta.name = 'viewport';
  meta.content = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no';
  document.head.appendChild(meta);
})()`;

/**
 * Fires an event on the page's window. Whatever page is shown can read `detail`, so put nothing secret into
 * it.
 */
export const windowEventScript = (name: string, detail: object) =>
  `window.dispatchEvent(new CustomEvent(${JSON.stringify(name)}, { detail: ${JSON.stringify(detail)} }))`;
