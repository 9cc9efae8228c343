/**
 * Where an element lies within its parent. It is read at once, while the page is laid out, and told later: read
 * later, each element would find the page changed by the one before it, and have it laid out anew.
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
