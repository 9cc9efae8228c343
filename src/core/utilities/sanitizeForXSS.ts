const HANDLERS = [
  ['afterprint', 'beforeprint', 'beforeunload', 'error', 'hashchange', 'load', 'message', 'offline'],
  ['online', 'pagehide', 'pageshow', 'popstate', 'resize', 'storage', 'unload', 'blur', 'change'],
  ['contextmenu', 'focus', 'input', 'invalid', 'reset', 'search', 'select', 'submit', 'keydown'],
  ['keypress', 'keyup', 'click', 'dblclick', 'mousedown', 'mousemove', 'mouseout', 'mouseover'],
  ['mouseup', 'mousewheel', 'wheel', 'drag', 'dragend', 'dragenter', 'dragleave', 'dragover'],
  ['dragstart', 'drop', 'scroll', 'copy', 'cut', 'paste', 'abort', 'canplay', 'canplaythrough'],
  ['cuechange', 'durationchange', 'emptied', 'ended', 'loadeddata', 'loadedmetadata', 'loadstart'],
  ['pause', 'play', 'playing', 'progress', 'ratechange', 'seeked', 'seeking', 'stalled', 'suspend'],
  ['timeupdate', 'volumechange', 'waiting', 'toggle'],
].flat();

// One pass from the left, so that the "onchange" inside "ondurationchange" stays part of its word.
const HANDLER = new RegExp(`on(${HANDLERS.join('|')})`, 'gi');

/**
 * Behind the last ">" no tag ends. Whoever looked for its end there would look through all the rest again for each
 * "<", which takes minutes in a text that is full of them.
 */
function replaceTags(html: string, tag: RegExp, replace: (tag: string) => string): string {
  const end = html.lastIndexOf('>') + 1;
  return html.slice(0, end).replace(tag, replace) + html.slice(end);
}

/**
 * Disarms the markup that older readers of the feed would run. It only knows what it lists: what draws HTML
 * here goes by an allow-list of its own.
 */
export function sanitizeForXSS(html: string): string {
  const disarmed = replaceTags(html, /<script[\s\S]*?>/g, () => ' ')
    .replaceAll('</script>', '')
    .replace(HANDLER, (_, name: string) => `on ${name.toLowerCase()}`);
  return replaceTags(disarmed, /<a\s[^>]*>/gi, (tag) => tag.replace(/javascript:/gi, 'javascript :'));
}
