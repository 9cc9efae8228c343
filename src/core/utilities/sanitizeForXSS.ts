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

// Searches for all names at once: one by one, "onchange" would also be found inside "ondurationchange".
const NAME = `on(${HANDLERS.join('|')})`;
/** Matches a pasted picture as a whole, because its letters may contain one of these names by chance. */
const HANDLER = new RegExp(`data:image/[\\w.+-]+;base64,[a-z\\d+/\\r\\n]*(?:\\s*=)?|${NAME}`, 'gi');
/** A text that only looks like a picture can end in a handler, such as "onclick=". */
const LAST_HANDLER = new RegExp(`${NAME}(?=\\s*=$)`, 'i');

const disarm = (found: string, name?: string): string =>
  name ? `on ${name.toLowerCase()}` : found.replace(LAST_HANDLER, disarm);

/**
 * Searches only up to the last ">", because no tag ends after it. There, each "<" would make the search run
 * through the whole rest again, which takes minutes in a text full of them.
 */
function replaceTags(html: string, tag: RegExp, replace: (tag: string) => string): string {
  const end = html.lastIndexOf('>') + 1;
  return html.slice(0, end).replace(tag, replace) + html.slice(end);
}

/**
 * Disarms markup that older readers of the feed would run. It only knows the names listed above: this app
 * itself draws HTML by an allow-list.
 */
export function sanitizeForXSS(html: string): string {
  const disarmed = replaceTags(html, /<script[\s\S]*?>/g, () => ' ')
    .replaceAll('</script>', '')
    .replace(HANDLER, disarm);
  return replaceTags(disarmed, /<a\s[^>]*>/gi, (tag) => tag.replace(/javascript:/gi, 'javascript :'));
}
