import { type RefObject, useEffect } from 'react';
import type { WebViewHandle } from '../platform/webView';
import { useLatest } from './useLatest';

// Looks again each second: a course may go on to its next page by itself, and a frame may load late.
const pauseScript = `(function () {
  if (window.korvalPaused) return;
  var paused = (window.korvalPaused = []);
  var pause = function (page) {
    page.querySelectorAll('audio, video').forEach(function (media) {
      if (media.webkitDisplayingFullscreen) media.webkitExitFullscreen();
      // People in a meeting go on hearing one another.
      var isMeeting = media.srcObject && media.srcObject.getTracks;
      if (media.paused || isMeeting) return;
      media.pause();
      if (paused.indexOf(media) < 0) paused.push(media);
    });
    page.querySelectorAll('iframe, frame').forEach(function (frame) {
      if (frame.contentDocument) pause(frame.contentDocument);
    });
  };
  // On phones, a film in full screen lies over the whole app.
  if (document.fullscreenElement) document.exitFullscreen();
  pause(document);
  window.korvalPausing = setInterval(pause, 1000, document);
})()`;

const resumeScript = `(function () {
  clearInterval(window.korvalPausing);
  (window.korvalPaused || []).forEach(function (media) {
    if (media.isConnected) media.play().catch(function () {});
  });
  window.korvalPaused = undefined;
})()`;

/**
 * Pauses what a web page plays, also in frames of its site, and later lets it go on. The returned function does the
 * same in a page that has only just loaded.
 */
export function usePausedMedia(view: RefObject<WebViewHandle | null>, isPaused: boolean) {
  const latest = useLatest(isPaused);
  useEffect(() => {
    if (!isPaused) return;
    view.current?.injectJavaScript(pauseScript);
    return () => view.current?.injectJavaScript(resumeScript);
  }, [isPaused, view]);
  return () => {
    if (latest.current) view.current?.injectJavaScript(pauseScript);
  };
}
