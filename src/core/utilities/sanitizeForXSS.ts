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
 * Disarms the markup that older readers of the feed would run. It only knows what it lists: what draws HTML
 * here goes by an allow-list of its own.
 */
export const sanitizeForXSS = (html: string): string =>
  html
    .replace(/<script[\s\S]*?>/g, ' ')
    .replaceAll('</script>', '')
    .replace(HANDLER, (_, name: string) => `on ${name.toLowerCase()}`)
    .replace(/<a\s+[^>]*>/gi, (tag) => tag.replace(/javascript:/gi, 'javascript :'));
