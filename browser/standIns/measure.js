/**
 * Where an element is within its parent. The values are read at once, but passed on later: a callback may
 * change the page, and the browser would have to lay it out again for each further element.
 */
export function measure(element, tell) {
  const { parentNode: parent, offsetParent, offsetWidth, offsetHeight, offsetLeft, offsetTop } = element;
  if (!parent) return;
  const isWithin = offsetParent === parent;
  const x = offsetLeft + (isWithin ? parent.clientLeft - parent.scrollLeft : -parent.offsetLeft);
  const y = offsetTop + (isWithin ? parent.clientTop - parent.scrollTop : -parent.offsetTop);
  setTimeout(() => {
    if (element.isConnected) tell(x, y, offsetWidth, offsetHeight);
  });
}
