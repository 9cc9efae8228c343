/** Keeps the page as wide as the screen, and from being zoomed. */
export const viewportScript = `(function () {
  var meta = document.createElement('meta');
  meta.name = 'viewport';
  meta.content = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no';
  document.head.appendChild(meta);
})()`;

/** Tells the page by an event of its window; `detail` goes to whatever page is shown. */
export const windowEventScript = (name: string, detail: object) =>
  `window.dispatchEvent(new CustomEvent(${JSON.stringify(name)}, { detail: ${JSON.stringify(detail)} }))`;
