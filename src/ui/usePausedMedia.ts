import { type RefObject, useEffect } from 'react';
import type { WebViewHandle } from '../platform/webView';
import { useLatest } from './useLatest';

// Looks again each second: a course may open its next page by itself, and a frame may load late.
const pauseScript = `(function () {
  if (window.korvalPaused) return;
  var look = 0;
  // What was paused, and at which look it was last found playing.
  var paused = (window.korvalPaused = new Map());
  var pause = function (page) {
    page.querySelectorAll('audio, video').forEach(function (media) {
      if (media.webkitDisplayingFullscreen) media.webkitExitFullscreen();
      // People in a meeting still hear one another.
      var isMeeting = media.srcObject && media.srcObject.getTracks;
      if (media.paused || isMeeting) return;
      media.pause();
      paused.set(media, look);
    });
    page.querySelectorAll('iframe, frame').forEach(function (frame) {
      if (frame.contentDocument) pause(frame.contentDocument);
    });
  };
  // On phones, a full-screen video covers the whole app.
  if (document.fullscreenElement) document.exitFullscreen();
  pause(document);
  window.korvalPausing = setInterval(function () {
    look++;
    pause(document);
  }, 1000);
})()`;

// If a course has opened its next pages by itself, the voices of all of them would speak at once. So only
// what it began last continues, beside sounds that loop, such as music, and muted videos. A short signal
// doesn't replace what was paused before it.
const resumeScript = `(function () {
  clearInterval(window.korvalPausing);
  // What the page has removed again takes no place, either.
  var paused = window.korvalPaused || new Map();
  var left = Array.from(paused.keys()).filter(function (media) { return media.isConnected; });
  var isSignal = function (media) { return media.duration < 3; };
  var isVoice = function (media) { return !media.loop && !media.muted; };
  left.forEach(function (media) {
    var isReplaced = isVoice(media) && left.some(function (other) {
      return paused.get(other) > paused.get(media) && isVoice(other) && (isSignal(media) || !isSignal(other));
    });
    if (!isReplaced) media.play().catch(function () {});
  });
  window.korvalPaused = undefined;
})()`;

/**
 * Pauses what a web page plays, including in frames of its site, and resumes it later. The returned function
 * does the same in a page that has only just loaded.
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
