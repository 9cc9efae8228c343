import { parseJson } from '../core/lib/parseJson';

/** How far a web page is scrolled, in its own pixels. */
export interface PageScroll {
  offset: number;
  /** The height of the visible part. */
  height: number;
  contentHeight: number;
}

const TYPE = 'korval:page-scroll';

/** Makes a web page send its `PageScroll`: once, and whenever it is scrolled or changes its size. */
export const scrollScript = `(function () {
  var isWaiting = false;
  var tell = function () {
    isWaiting = false;
    var page = document.scrollingElement || document.documentElement;
    window.ReactNativeWebView.postMessage(JSON.stringify({
      type: '${TYPE}',
      offset: page.scrollTop,
      height: window.innerHeight,
      contentHeight: page.scrollHeight,
    }));
  };
  var tellSoon = function () {
    if (!isWaiting) requestAnimationFrame(tell);
    isWaiting = true;
  };
  window.addEventListener('scroll', tellSoon, { passive: true });
  window.addEventListener('resize', tellSoon);
  if (window.ResizeObserver) new ResizeObserver(tellSoon).observe(document.body);
  tell();
})()`;

export function readPageScroll(message: string): PageScroll | null {
  if (!message.includes(TYPE)) return null;
  const { type, ...scroll } = parseJson(message) ?? {};
  return type === TYPE ? (scroll as PageScroll) : null;
}
